// The leagues that the backend lists, and those that the player has entered.
#include "game/backend/fn_manager.h"
#include "game/backend/leagues/fn_league.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"

using namespace QV_Async;
using Fenwright::FNException;
using Fenwright::FNLeague;
using Fenwright::FNManager;

void QV_AsyncMultiplayer::GetRunningLeagues(const std::string& tag) {
  if (isPlayerValid() && currentPlayerUser && InitialCheck(tag)) FNManager::FetchRunningLeagues(currentPlayerUser, tag);
}

void QV_AsyncMultiplayer::GetFutureLeagues(uint32_t start, uint32_t limit, const std::string& tag) {
  if (!isPlayerValid() || !currentPlayerUser || !InitialCheck(tag)) return;
  FNManager::FetchFutureLeagues(currentPlayerUser, start, limit, tag);
}

// An empty tag is replaced by the league's id, so that this request can be told from others.
// Unlike the lists above it needs no player.
void QV_AsyncMultiplayer::GetLeagueInfo(const std::string& leagueId, const std::string& tag) {
  const std::string& sentTag = tag.empty() ? leagueId : tag;
  if (!leagueId.empty() && InitialCheck(sentTag)) FNManager::FetchLeagueDetails(leagueId, sentTag);
}

void QV_AsyncMultiplayer::SelectLeague(const SharedLeague& league) {
  if (!league || !isPlayerValid()) return;
  currentLeague = league;
  CurrentPlayer->AddExistingLeague(league);
}

// Unlike SelectLeague this sets currentLeague even when there is no valid player, and a null
// currLeague leaves the one of before. An empty list changes nothing.
void QV_AsyncMultiplayer::SelectLeagues(const Many<QV_League>& leagues, const SharedLeague& currLeague) {
  if (leagues.empty()) return;
  if (currLeague) currentLeague = currLeague;
  if (isPlayerValid()) CurrentPlayer->AddExistingLeagues(leagues);
}

void QV_AsyncMultiplayer::SetLeaguesOver(const std::vector<std::string>& leagueIds) {
  if (!leagueIds.empty() && isPlayerValid()) CurrentPlayer->RemoveExistingLeagues(leagueIds);
}
void QV_AsyncMultiplayer::SetLeaguesOver(const Many<QV_League>& leagues) {
  if (!leagues.empty() && isPlayerValid()) CurrentPlayer->RemoveExistingLeagues(leagues);
}

/// Answers those that the player's list has taken.
QV_AsyncMultiplayer::Many<QV_League> QV_AsyncMultiplayer::StoreLeagues(const std::vector<FNLeague>& leagues,
                                                                       QV_LeagueStatus status) {
  Many<QV_League> stored;
  for (const FNLeague& league : leagues) {
    if (!isPlayerValid()) break;  // who hears of a league's new status may log him out
    // Held by a shared_ptr because AddLeague can lead to a logout, and the list is still read
    // after it. A negative place means that the list hasn't taken the league.
    const std::shared_ptr<QV_Leagues> list = CurrentPlayer->leagues;
    const int place = list->AddLeague(league, status);
    if (place >= 0) stored.push_back(list->leagueList[static_cast<size_t>(place)]);
  }
  return stored;
}

void QV_AsyncMultiplayer::OnRunningLeaguesRetrievedEvent(const std::vector<FNLeague>& leagues, const std::string& tag) {
  Log("OnRunningLeaguesRetrievedEvent  tag " + tag);
  TellLeagues(StoreLeagues(leagues, QV_LeagueStatus::Started), tag, QV_LeagueStatus::Started);
}

void QV_AsyncMultiplayer::OnFutureLeaguesRetrievedEvent(const std::vector<FNLeague>& leagues, const std::string& tag) {
  Log("OnFutureLeaguesRetrievedEvent  tag " + tag);
  TellLeagues(StoreLeagues(leagues, QV_LeagueStatus::UpComing), tag, QV_LeagueStatus::UpComing);
}

/// The end of each answer that lists leagues.
void QV_AsyncMultiplayer::TellLeagues(const Many<QV_League>& leagues, const std::string& tag, QV_LeagueStatus kind) {
  // Comes before the check for a player, so the request is ended even if he has logged out
  // meanwhile.
  OnSuccess(tag);
  if (!isPlayerValid()) return;
  const std::shared_ptr<QV_Leagues> all = CurrentPlayer->leagues;
  if (kind == QV_LeagueStatus::UpComing) OnGetFutureLeaguesSuccessEvent(all, leagues, tag);
  if (kind != QV_LeagueStatus::Started) return;
  OnGetRunningLeaguesSuccessEvent(all, leagues, tag);
  // With no list given the search goes through the player's own, and false lets it ask for entered
  // leagues that the list lacks. It runs after the event, so listeners have heard of the leagues
  // before a reward is offered.
  CheckForLeagueRewards({}, false);
}

void QV_AsyncMultiplayer::OnRunningLeaguesRequestFailedEvent(const FNException& exception, const std::string& tag) {
  Log(fmt::format("OnRunningLeaguesRequestFailedEvent {} tag {}", exception.what(), tag));
  OnFaliure(exception, tag);
  OnGetRunningLeaguesFailureEvent(exception.err_code, exception.err_str, tag);
  // The search needs no fresh list: leagues known from before may have ended, and entered ones can
  // be asked for singly.
  CheckForLeagueRewards({}, false);
}

void QV_AsyncMultiplayer::OnFutureLeaguesRequestFailed(const FNException& exception, const std::string& tag) {
  Log(fmt::format("OnFutureLeaguesRequestFailed {} tag {}", exception.what(), tag));
  OnFaliure(exception, tag);
  OnGetFutureLeaguesFailureEvent(exception.err_code, exception.err_str, tag);
}

void QV_AsyncMultiplayer::OnLeagueInfoRetrievedEvent(const FNLeague& told, const std::string& tag) {
  Log("OnLeagueInfoRetrievedEvent  tag " + tag);
  const SharedLeague league = QV_League::Create(told);
  if (!league) {
    // Goes the way of a failure from the backend. The code -20 isn't kNoSuchLeague, so the league
    // stays among the entered ones and a later search can ask again.
    return OnLeagueInfoRequestFailedEvent({-20, "E_SERVER_ERROR", "The league has no start"}, tag);
  }
  league->UpdateStatus();
  // Must happen before the search below: the league may be missing from the player's list, and
  // then TakeCheckedRow can find it only in leaguesInfo when the row comes.
  leaguesInfo.push_back(league);
  OnSuccess(tag);
  if (!isPlayerValid()) return;
  OnGetLeagueInfoSuccessEvent(league, tag);
  if (tag.find(rewardsTag) == tag.npos) return;
  // The true keeps CheckUnknownLeagues out of it. This id is in unKnownLeagues until the next
  // line, so that method would ask for the same league again.
  if (league->Status() == QV_LeagueStatus::Completed) CheckForLeagueRewards(Many<QV_League>{league}, true);
  unKnownLeagues.erase(league->id);
}

void QV_AsyncMultiplayer::OnLeagueInfoRequestFailedEvent(const FNException& exception, const std::string& tag) {
  Log(fmt::format("OnLeagueInfoRequestFailedEvent {} tag {}", exception.what(), tag));
  OnFaliure(exception, tag);
  OnGetLeagueInfoFailureEvent(exception.err_code, exception.err_str, tag);
  constexpr int kNoSuchLeague = -60001;
  // Only kNoSuchLeague takes the league out of the player's map. After another error just its
  // entry in unKnownLeagues goes, and the next search can ask again. Tags without rewardsTag are
  // ignored.
  EndRewardCheck(tag, exception.err_code == kNoSuchLeague);
}
