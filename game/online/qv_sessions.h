#pragma once
#include "game/online/qv_session.h"

namespace QV_Async {

/// The fights that the player has sent and received, each once, and which of them were avenged. The facade fills it
/// from his history, from messages and from the answers to his own fights.
class QV_Sessions : public TaggedRecord<QV_Sessions> {
 public:
  static constexpr const char* kType = "QV_Async.QV_Sessions";
  using List = std::vector<std::shared_ptr<QV_Session>>;

  std::string type = kType;
  std::string userName;
  List sessionList;
  int count() const { return static_cast<int>(sessionList.size()); }

  /// Adds a fight at that place, or at the end for -1. A known one stays where it is and takes over what is told, which
  /// may bring back old states: call `CheckForRevengeTaken` after all are added. Answers its place, or -1.
  int AddSession(const Fenwright::SharedSession& session, int atIndex);
  int AddSession(const Fenwright::FNHistoryRecord& record, int atIndex);
  /// Null when there is none.
  std::shared_ptr<QV_Session> GetSession(const std::string& sessionId) const;

  /// Those that are new since the game last cleared this list. Nothing before the first.
  const std::optional<List>& RecentSessions() const { return m_recent; }
  void ClearRecentSessionList();
  /// Marks the fights for which revenge was taken.
  void CheckForRevengeTaken();
  void Clear();

  void Describe(Members& m);

 private:
  template <class Source>
  int Add(const std::string& sessionId, const Source& source, int atIndex);

  Ids m_ids;
  std::optional<List> m_recent;
};

}  // namespace QV_Async
