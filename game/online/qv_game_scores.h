#pragma once
#include "game/backend/leagues/leaderboards.h"
#include "game/online/picture_record.h"
#include "game/online/qv_profile_scores.h"

namespace QV_Async {

/// A player's row on a leaderboard.
class QV_GameScore : public TaggedRecord<QV_GameScore>, public PictureRecord {
 public:
  static constexpr const char* kType = "QV_Async.QV_GameScore";
  int64_t timestamp = 0;  ///< when the row was made, by the backend's clock
  std::string type = kType;
  std::string userName;
  QV_AsyncMultiplayer::QV_Username_Type uType{};
  std::string firstName, lastName, email;
  std::string name;  ///< to show
  std::string id;    ///< of the board
  double score = 0;
  int64_t rank = 0;
  int64_t bestRank = 0;
  std::optional<int64_t> delta;  ///< how far he has moved; nothing for who never played
  int64_t rankFriends = 0;       ///< among friends
  int64_t totalEntries = -1;     ///< of the board; -1 while not known
  std::string picUrl;
  std::shared_ptr<QV_ProfileScores> profileScores;  ///< when they are known

  bool DidPlayed() const { return delta.has_value(); }

  using TaggedRecord::Create;
  static std::shared_ptr<QV_GameScore> Create(const Fenwright::LBEntry& entry, int64_t totalEntries);

  /// Whose row this is, always the same record. Null without a user name.
  std::shared_ptr<QV_User> GetUser();
  /// Asks the backend for them; the answer comes to `UpdateProfileScores`.
  void GetProfileScores();
  /// Takes them if they are of this player and this board.
  void UpdateProfileScores(const std::shared_ptr<QV_ProfileScores>& pScores, const std::string& lb_id);

  void Describe(Members& m);

 protected:
  std::string PictureKey() const override { return userName; }
  std::string PictureUrl() const override { return picUrl; }

 private:
  std::shared_ptr<QV_User> m_user;
};

/// A page of a leaderboard, as the backend has sent it.
class QV_GameScores {
 public:
  using Rows = std::vector<std::shared_ptr<QV_GameScore>>;

  std::string type = "QV_Async.QV_GameScores";
  std::string gameType;
  std::string id;  ///< of the board
  std::shared_ptr<QV_GameScore> you;
  Rows global, friends, nearBy;
  int64_t totalEntries = -1;  ///< of the whole board; -1 while not known
  int64_t timestamp = QV_AsyncMultiplayer::TimeInSeconds();

  void PopulateYou(const Fenwright::LBEntry& own, int64_t totalEntries);
  /// Appends the rows of a reply to one of the lists.
  void Populate(Rows& list, const Fenwright::SharedLeaderboard& lb);
  void UpdateProfileScores(const std::shared_ptr<QV_ProfileScores>& profileScores, const std::string& lb_id);
  void Clear();
};

}  // namespace QV_Async
