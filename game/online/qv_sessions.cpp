/*
 * Keeps the list of fights, fed from two kinds of backend data that end in the same `Add`.
 * `AddOrRefresh` does the work there, with `m_ids` to tell known fights from new ones, and the new
 * ones go into `m_recent` as well. Both lists share the same objects, so a later refresh shows in
 * either.
 */
#include "game/online/qv_sessions.h"

namespace QV_Async {

template <class Source>
int QV_Sessions::Add(const std::string& sessionId, const Source& source, int atIndex) {
  const size_t at = atIndex < 0 ? sessionList.size() : static_cast<size_t>(atIndex);
  const Place place = AddOrRefresh(sessionList, m_ids, sessionId, source, kAllAreWelcome, at);
  // Made even when the call brings nothing new, so an empty list differs from none at all.
  if (!m_recent) m_recent.emplace();
  if (place.isNew) m_recent->push_back(sessionList[static_cast<size_t>(place.index)]);
  return place.index;
}

int QV_Sessions::AddSession(const Fenwright::SharedSession& session, int atIndex) {
  return session ? Add(session->sess_id, session, atIndex) : -1;
}
int QV_Sessions::AddSession(const Fenwright::FNHistoryRecord& record, int atIndex) {
  return Add(record.sess_id, record, atIndex);
}

std::shared_ptr<QV_Session> QV_Sessions::GetSession(const std::string& sessionId) const {
  return sessionId.empty() ? nullptr : FindById(sessionList, sessionId);
}

void QV_Sessions::ClearRecentSessionList() {
  if (m_recent) m_recent->clear();
}

void QV_Sessions::CheckForRevengeTaken() {
  for (const auto& revenge : sessionList) {
    if (!revenge->IsRevengeTaken()) continue;
    // The id may be empty or name a fight that isn't in the list; then nothing is marked.
    if (const std::shared_ptr<QV_Session> avenged = GetSession(revenge->revengeSessionId)) {
      avenged->from->state = avenged->to->state = QV_Session::QV_Session_State::RevengeTakenAgainst;
    }
  }
}

void QV_Sessions::Clear() {
  for (const auto& session : sessionList) session->Clear();
  sessionList.clear();
  // Ids left here would make `AddOrRefresh` refuse the same fights later.
  m_ids.clear();
  m_recent.reset();
}

void QV_Sessions::Describe(Members& m) {
  m("type", type)("userName", userName);
  m.ReadOnly("count", [&] { return count(); });
  m("sessionList", sessionList);
  m.ReadOnly("RecentSessions", [&] { return m_recent; });
}

}  // namespace QV_Async
