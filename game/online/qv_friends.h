#pragma once
#include "game/backend/social/social_graph.h"
#include "game/online/contact.h"

namespace QV_Async {

/// A friend of the player, from this game or from a social network.
class QV_Friend : public Record<QV_Friend>, public Contact {
 public:
  std::string type = "QV_Async.QV_Friend";
  QV_AsyncMultiplayer::QV_Friend_Status status = QV_AsyncMultiplayer::QV_Friend_Status::None;

  using Record::Create;
  static std::shared_ptr<QV_Friend> Create(const Fenwright::FNFriend& f);
  void CopyFrom(const Fenwright::FNFriend& f);

  void Describe(Members& m);
};

/// The player's friends. The backend sends them page by page: once `UpdateFriendList` was called, the facade goes on
/// calling it with `None` until a page isn't full.
class QV_Friends : public TaggedRecord<QV_Friends> {
 public:
  using QV_Friend_Status = QV_AsyncMultiplayer::QV_Friend_Status;
  static constexpr const char* kType = "QV_Async.QV_Friends";

  std::string type = kType;
  std::string userName;
  std::vector<std::shared_ptr<QV_Friend>> friendList;  ///< in the order in which they came
  int count() const { return static_cast<int>(friendList.size()); }

  /// Adds a friend, or takes over what is new about him. Answers his place.
  int AddFriend(const Fenwright::FNFriend& f);
  /// Asks for the next page. Another `status` than before starts with the first one; `None` goes on.
  void UpdateFriendList(QV_Friend_Status status);
  void StopAutoUpdate();
  bool IsAutoUpdating() const { return m_isAutoUpdating; }
  int AutoLimit() const { return m_pageSize; }
  /// Nobody fills this list afterwards: there are no pages any more.
  void Clear();

  void Describe(Members& m);

 private:
  int m_next = 0;  // where the next page starts
  bool m_isAutoUpdating = false;
  QV_Friend_Status m_filter = QV_Friend_Status::None;
  int m_pageSize = 10;
};

}  // namespace QV_Async
