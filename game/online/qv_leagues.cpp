/*
 * Keeps the player's leagues in one list and answers by id, by leaderboard or by status from it.
 * AddLeague fills or refreshes a league, then sets its status, then starts its clock; Update
 * passes time on to each. Status changes call listeners who may alter or clear the list meanwhile,
 * so both work on their own shared pointers. The lists by status and the hash codes are built anew
 * at each call. QV_LeagueRewardData carries a player's final row over to the matching board of its
 * league.
 */
#include "game/online/qv_leagues.h"

namespace QV_Async {

int QV_Leagues::AddLeague(const Fenwright::FNLeague& leg, QV_LeagueStatus legStatus) {
  if (leg.start_time == DateTime()) return -1;
  const Place place = AddOrRefresh(leagueList, m_ids, leg.league_id, leg,
                                   [](const QV_League& league) { return league.IsValidLeague(); });
  if (place.index < 0) return -1;
  // A copy of the pointer, not a reference into the list: a listener may clear the list during
  // SetStatus, and the league must outlive that.
  const SharedLeague league = leagueList[static_cast<size_t>(place.index)];
  league->SetStatus(legStatus);
  if (league->Status() != legStatus) return -1;  // who heard of it has logged the player out, and the list is gone
  league->StartClock();
  return place.index;
}

SharedLeague QV_Leagues::GetLeague(const std::string& leagueId) const {
  return leagueId.empty() ? nullptr : FindById(leagueList, leagueId);
}

SharedLeague QV_Leagues::GetLeague(const std::string& lbId, const List& list) {
  // Without this, an empty id would find a board that has no id.
  if (lbId.empty()) return nullptr;
  const auto found = std::ranges::find_if(list, [&](const SharedLeague& league) {
    return std::ranges::any_of(league->leaderboardConfigs, [&](const auto& board) { return board->id == lbId; });
  });
  return found == list.end() ? nullptr : *found;
}

const QV_Leagues::List& QV_Leagues::Fill(List& view, QV_LeagueStatus status, bool onlyEligible) const {
  view.clear();
  std::ranges::copy_if(leagueList, std::back_inserter(view), [&](const SharedLeague& league) {
    // When onlyEligible is false, the status alone decides.
    return league->Status() == status && (league->bIsEligible || !onlyEligible);
  });
  return view;
}
const QV_Leagues::List& QV_Leagues::RunningLeagues() const {
  return Fill(m_running, QV_LeagueStatus::Started, QV_ServerLayer::Instance().IsUsingRunningLeagues_QV);
}
const QV_Leagues::List& QV_Leagues::UpComingLeagues() const {
  return Fill(m_upcoming, QV_LeagueStatus::UpComing, QV_ServerLayer::Instance().IsUsingUpcomingLeagues_QV);
}
const QV_Leagues::List& QV_Leagues::CompletedgLeagues() const {
  return Fill(m_completed, QV_LeagueStatus::Completed, QV_ServerLayer::Instance().IsUsingCompletedLeagues_QV);
}

const OrderedMap<std::string>& QV_Leagues::GetLeagueHashCode() const {
  m_hashCodes.Clear();
  for (const SharedLeague& league : leagueList) {
    if (!league->LeagueHashCode.empty()) m_hashCodes[league->id] = league->LeagueHashCode;
  }
  return m_hashCodes;
}

void QV_Leagues::Update(double delta) {
  const List leagues = leagueList;  // who hears of a change may add leagues, or clear the list
  // The copied pointers keep each league alive to the end of the loop. A league added meanwhile
  // gets its first step in the next call.
  for (const SharedLeague& league : leagues) league->Update(delta);
}

void QV_Leagues::Clear() {
  // Others may still hold these leagues, so each is emptied and set to None, not just dropped from
  // the list.
  for (const SharedLeague& league : leagueList) league->Clear();
  leagueList.clear();
  m_ids.clear();
  m_running.clear();
  m_upcoming.clear();
  m_completed.clear();
  m_hashCodes.Clear();
}

void QV_Leagues::Describe(Members& m) {
  m("type", type)("userName", userName);
  m.ReadOnly("count", [&] { return count(); });
  m.ReadOnly("leagueList", [&] { return leagueList; });
}

// Neither pointer may be null. The member userName is declared before you, so it is read from y
// before y is moved away.
QV_LeagueRewardData::QV_LeagueRewardData(SharedLeague l, std::shared_ptr<QV_GameScore> y)
    : userName(y->userName), league(std::move(l)), you(std::move(y)) {
  for (const auto& board : league->leaderboardConfigs) {
    if (board->id != you->id) continue;
    const QV_GameScore* known = board->you.get();
    const bool isSame = known && known->delta == you->delta && known->rank == you->rank && known->score == you->score;
    // A board that already has this row is passed over, unless its totalEntries is -1: then the
    // row is taken for the sake of its count.
    if (isSame && board->totalEntries != -1) continue;
    // The board and this object share one row, so a later change to it shows in both.
    board->you = you;
    board->totalEntries = you->totalEntries;
    break;
  }
}

}  // namespace QV_Async
