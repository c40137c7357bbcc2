// Finds the leagues that are over and owe the player a reward. He may have been away for weeks, and then no list has
// them any more: but he keeps the map of the leagues that he has entered at the backend, until their rewards are paid.
#include "engine/storage/preferences.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/state/labels/globals_text.h"

using namespace QV_Async;

namespace {

/// "processRewards;LEAGUE;BOARD", the tag of what the search asks.
struct CheckTag {
  /// Of any other tag both are empty.
  explicit CheckTag(const std::string& tag) {
    if (tag.find(QV_AsyncMultiplayer::rewardsTag) == tag.npos) return;
    const std::vector<std::string> parts = Globals::Split(tag, ';');
    if (parts.size() > 1) league = parts[1];
    if (parts.size() > 2) board = parts[2];
  }
  static std::string Make(const std::string& league, const std::string& board) {
    return fmt::format("{};{};{}", QV_AsyncMultiplayer::rewardsTag, league, board);
  }

  std::string league, board;
};

/// The ids of the leagues that the player has entered. Once the reward is paid a league isn't among them any more.
std::vector<std::string> EnteredLeagues() {
  std::vector<std::string> ids;
  const auto& entered = QV_AsyncMultiplayer::CurrentPlayer->existingLeagues;
  if (!entered) return ids;
  for (const auto& [type, league] : *entered) {
    ids.push_back(league.substr(0, league.find(QV_Player::CrossPlatformPostFix)));
  }
  return ids;
}

/// Under this name the device remembers that the reward is paid. The backend's map may still have the league then, as
/// the last message to it can get lost.
std::string PaidMark(const std::string& leagueId) {
  return "QV_AM_PaidLeague_" + QV_AsyncMultiplayer::CurrentPlayer->userName + "_" + leagueId;
}

}  // namespace

bool QV_AsyncMultiplayer::IsRewardWaiting(const std::string& leagueId) const {
  return std::ranges::any_of(rewardedLeagues, [&](const auto& record) { return record->league->id == leagueId; });
}

void QV_AsyncMultiplayer::CheckForLeagueRewards(const std::optional<Many<QV_League>>& leagues,
                                                bool bSkipUnknownLeaguesCheck) {
  EndRewardedLeagues();
  if (!isPlayerValid()) return;
  const std::vector<std::string> entered = EnteredLeagues();
  const Many<QV_League> all = leagues.value_or(CurrentPlayer->leagues->leagueList);
  for (const SharedLeague& league : all) {
    const bool isOver = league->Status() == QV_LeagueStatus::Completed;
    if (!isOver || std::ranges::find(entered, league->id) == entered.end() || IsRewardWaiting(league->id)) continue;
    // A league that has ended by the game's clock alone may still have the player's row of some days ago.
    const bool isFinal = league->timeRemaining == -1;
    for (const auto& board : league->leaderboardConfigs) {
      if (isFinal && AddRewardedLeagues(league, board->you)) continue;
      if (AddCheckingLeague(board->id)) GetMyGameScores(board->id, CheckTag::Make(league->id, board->id));
    }
  }
  OfferRewards();
  if (!bSkipUnknownLeaguesCheck) CheckUnknownLeagues();
}

void QV_AsyncMultiplayer::CheckUnknownLeagues() {
  if (!isPlayerValid()) return;
  for (const std::string& id : EnteredLeagues()) {
    if (!CurrentPlayer->leagues->GetLeague(id) && !IsRewardWaiting(id)) AddUnKnownLeagues(id);
  }
  for (const std::string& id : std::set(unKnownLeagues)) GetLeagueInfo(id, CheckTag::Make(id, ""));
}

/// Answers whether there is a new reward to pay.
bool QV_AsyncMultiplayer::AddRewardedLeagues(const SharedLeague& league, const One<QV_GameScore>& gameScore) {
  if (!league || !gameScore || !gameScore->DidPlayed()) return false;
  // A row that comes late may be of a league whose reward is paid by now.
  const std::vector<std::string> entered = EnteredLeagues();
  if (std::ranges::find(entered, league->id) == entered.end()) return false;
  const bool isKnown = std::ranges::any_of(rewardedLeagues, [&](const auto& record) {
    return record->league->id == league->id && record->you->id == gameScore->id;
  });
  if (!isKnown) rewardedLeagues.push_back(std::make_shared<QV_LeagueRewardData>(league, gameScore));
  return !isKnown;
}

bool QV_AsyncMultiplayer::AddCheckingLeague(const std::string& leaderboardId) {
  return !leaderboardId.empty() && checkingLeagues.insert(leaderboardId).second;
}
bool QV_AsyncMultiplayer::AddUnKnownLeagues(const std::string& leagueId) {
  return !leagueId.empty() && unKnownLeagues.insert(leagueId).second;
}

/// A league counts as over when its reward is paid, and not before: who can't pay it now is asked again, if need be
/// after the next start.
void QV_AsyncMultiplayer::OfferRewards() {
  if (rewardedLeagues.empty()) return;
  const Many<QV_LeagueRewardData> records = rewardedLeagues;
  const Preferences::Hold hold(Preferences::Shared());  // the reward and the mark count together
  OnCanProcessLeagueRewards(records);
  EndRewardedLeagues();
}

void QV_AsyncMultiplayer::EndRewardedLeagues() {
  if (!isPlayerValid()) return;
  std::erase_if(rewardedLeagues, [](const auto& record) {
    if (record->bIsRewarded) Preferences::Shared().SetInt(PaidMark(record->league->id), 1);
    return record->bIsRewarded;
  });
  std::vector<std::string> paid = EnteredLeagues();
  std::erase_if(paid, [](const std::string& id) { return !Preferences::Shared().HasKey(PaidMark(id)); });
  SetLeaguesOver(paid);
}

/// The map of the player's leagues has changed at the backend.
void QV_AsyncMultiplayer::RefreshLeagues() {
  EndRewardedLeagues();
  const bool isFighting = !EnteredLeagues().empty() && !CurrentPlayer->leagues->RunningLeagues().empty();
  if (!isFighting) GetRunningLeagues_QV("");
}

/// The player's row on the board of a league, which the search has asked for.
void QV_AsyncMultiplayer::TakeCheckedRow(const One<QV_GameScore>& row, const std::string& tag) {
  const CheckTag check(tag);
  if (check.league.empty()) return;
  checkingLeagues.erase(check.board);
  SharedLeague league = CurrentPlayer->leagues->GetLeague_wrt_lb_id(row->id);
  // Asked for twice, a league is there twice, and only the second one may be over.
  if (!league) league = QV_Leagues::GetLeague(row->id, {leaguesInfo.rbegin(), leaguesInfo.rend()});
  if (league && league->Status() == QV_LeagueStatus::Completed) {
    if (row->DidPlayed()) {
      AddRewardedLeagues(league, row);
    } else {
      SetLeagueOver(league);
    }
  }
  OfferRewards();
}

/// The search gets no league, or no row. Unless there is none, the next search asks again.
void QV_AsyncMultiplayer::EndRewardCheck(const std::string& tag, bool bIsLost) {
  const CheckTag check(tag);
  if (check.league.empty()) return;
  if (bIsLost) SetLeagueOver(check.league);
  if (check.board.empty()) {
    unKnownLeagues.erase(check.league);
  } else {
    checkingLeagues.erase(check.board);
  }
}
