// The fights that the player has sent and received.
#include "game/online/qv_player.h"
#include "game/online/qv_sessions.h"

using namespace QV_Async;

void QV_AsyncMultiplayer::OnHistoryRetrievedEvent(const SharedUser& user,
                                                  const std::vector<Fenwright::FNHistoryRecord>& records, int64_t,
                                                  const std::string& tag) {
  Log("OnHistoryRetrievedEvent  tag " + tag);
  if (isPlayerValid() && IsNamed(*user, CurrentPlayer->userName)) {
    std::shared_ptr<QV_Sessions>& fights = CurrentPlayer->sessions;
    if (!fights) fights = std::make_shared<QV_Sessions>();
    for (const Fenwright::FNHistoryRecord& record : records) {
      const int place = fights->AddSession(record, -1);
      if (place >= 0) fights->sessionList[static_cast<size_t>(place)]->LoadOppnPicture();
    }
    fights->CheckForRevengeTaken();
  }
  OnSuccess(tag);
  if (!isPlayerValid() || !CurrentPlayer->sessions) return;
  const std::shared_ptr<QV_Sessions> fights = CurrentPlayer->sessions;
  OnGetSessionsSuccessEvent(fights, fights->RecentSessions().value_or(QV_Sessions::List()), tag);
}
