// The fights that the player sends and has received.
#include "game/backend/matches/fn_session.h"
#include "game/backend/player/fn_user.h"
#include "game/online/qv_player.h"
#include "game/online/qv_sessions.h"

using namespace QV_Async;
using Fenwright::FNSession;
using Fenwright::SessionResult;
using Result = QV_AsyncMultiplayer::QV_Result_Type;

namespace {

SessionResult ResultOf(const QV_Session& fight) {
  if (fight.result == Result::Tie) return SessionResult::TIE;
  return fight.result == Result::Win ? SessionResult::WIN : SessionResult::LOSS;
}

/// Who has lost against a player who wasn't there to defend himself may take revenge, once.
void SetStates(QV_Session& fight) {
  using enum QV_Session::QV_Session_State;
  const auto own = fight.from->state;
  const auto set = [&](auto from, auto to) {
    fight.from->state = from;
    fight.to->state = to;
  };
  if (fight.result == Result::Tie) return set(CannotTakeRevenge, CannotTakeRevenge);
  if (own == None) return set(CannotTakeRevenge, fight.result == Result::Win ? CanTakeRevenge : CannotTakeRevenge);
  if (own == CanTakeRevenge) set(RevengeTaken, RevengeTaken);
}

/// What goes with a fight, for both players' histories.
OrderedMap<std::string> CustomData(QV_Session& fight) {
  OrderedMap<std::string> data;
  const auto add = [&](const std::string& key, const std::string& value) {
    if (!value.empty()) data[key] = value;
  };
  add("revengeSessionId", fight.revengeSessionId);
  for (const auto& [side, name] : {std::pair(fight.from, std::string("user_")), {fight.to, "oppn_"}}) {
    if (side->gameData) data[name + "gameData"] = side->gameData->ToJson();
    data[name + "profileScores"] = side->NeedProfileScores().ToJson();
    add(name + "customData", side->customData.value_or(""));
  }
  add("leagueName", fight.leagueName);
  add("leagueId", fight.leagueId);
  add("group", fight.group);
  add("customData", fight.customData);
  data["from_state"] = std::to_string(static_cast<int>(fight.from->state));
  data["to_state"] = std::to_string(static_cast<int>(fight.to->state));
  add("winner", fight.winner);
  data["fromPicUrl"] = fight.from->picUrl;
  data["toPicUrl"] = fight.to->picUrl;
  return data;
}

}  // namespace

void QV_AsyncMultiplayer::SendSession(const One<QV_Session>& session, const std::string& tag) {
  const One<QV_Session> sent = session ? session : currentSession;
  if (!sent || sent->to->userName.empty() || sent->result == Result::None || !isPlayerValid()) return;
  QV_Session& fight = *sent;
  fight.from->userName = CurrentPlayer->userName;
  if (fight.from->userName == fight.to->userName || !InitialCheck(tag)) return;

  if (fight.result != Result::Tie) {
    const QV_SessionUserInfo& winner = fight.result == Result::Win ? *fight.from : *fight.to;
    fight.winner = winner.userName;
    fight.winnerName = winner.name;
  }
  SetStates(fight);
  const bool isKnown = opponent && opponent->userName == fight.to->userName;
  const FNSession::Completed report{
      .sender = GetUser(QV_Login_Type::UserName, fight.from->userName),
      .oppn = isKnown ? opponent->GetFNUser() : GetUser(QV_Login_Type::UserName, fight.to->userName),
      .my_score = fight.from->score,
      .oppn_score = fight.to->score,
      .result = ResultOf(fight),
      .league_id = fight.leagueId,
      .custom_attribs = CustomData(fight),
      .generate_notification = true};
  for (const auto& [name, value] : {std::pair("sender", fight.from->userName),
                                    {"oppn", fight.to->userName},
                                    {"my_score", fmt::to_string(report.my_score)},
                                    {"oppn_score", fmt::to_string(report.oppn_score)},
                                    {"result", NameOf(fight.result)},
                                    {"league_id", report.league_id},
                                    {"custom_attribs", QVJsonHelper::Serialize(report.custom_attribs)}}) {
    QV_ExternDeclarations::NativeLog(fmt::format("{} := {}", name, value));
  }
  FNSession::NewCompletedSession(report, tag);
}

void QV_AsyncMultiplayer::OnNewCompletedSessionSentEvent(const std::shared_ptr<FNSession>& session,
                                                         const SharedUser& user, SessionResult, bool,
                                                         const std::string& tag) {
  Log("OnNewCompletedSessionSentEvent  tag " + tag);
  std::shared_ptr<QV_Session> stored;
  int place = -1;
  if (isPlayerValid() && session && IsNamed(*user, CurrentPlayer->userName)) {
    QV_Sessions& fights = *CurrentPlayer->sessions;
    place = fights.AddSession(session, 0);
    fights.CheckForRevengeTaken();
    if (place >= 0) stored = fights.sessionList[static_cast<size_t>(place)];
    if (!user->profile_scores.scores.IsEmpty()) CurrentPlayer->profileScores->CopyFrom(user);
    if (stored) stored->LoadOppnPicture();
  }
  OnSuccess(tag);
  if (isPlayerValid()) OnSendSessionSuccessEvent(stored, place, tag);
}

void QV_AsyncMultiplayer::GetSessions(int limit, const std::string& tag) {
  if (!isPlayerValid() || !currentPlayerUser || !InitialCheck(tag)) return;
  currentPlayerUser->FetchHistory(0, limit, Fenwright::SortOrder::SORT_DESC, tag);
}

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
