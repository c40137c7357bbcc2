// What leagues that are over owe the player: a reward for his place, and for each day that isn't paid yet.
#include "engine/content/content_check.h"
#include "game/menu/base_screen.h"
#include "game/online/qv_leagues.h"
#include "game/pvp/league_calendar.h"
#include "game/pvp/league_rewards.h"
#include "game/pvp/online/async_controller.h"
#include "game/state/globals_analytics.h"

using namespace QV_Async;

namespace {

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"rank_reward_title", "rank_reward_disc_text"}) check.Wants("text", text);
});

void PayForPlace(const QV_League& league, const QV_GameScore& row) {
  const int64_t players = league.leaderboardConfigs.empty() ? 0 : league.leaderboardConfigs.front()->totalEntries;
  const auto box = LeagueRewards::GetRankRewardBoxItemByRank(row.rank, players, league);
  const bool isEligible = LeagueRewards::IsEligibleForRankedRwd(league, static_cast<int>(row.score));
  if (box && isEligible) {
    LeagueRewards::PushToInboxOnce(
        league.id, "Rank Reward", BaseScreen::GetValueText("rank_reward_title"),
        BaseScreen::GetValueText("rank_reward_disc_text", row.rank, LeagueTerms::GetLeagueName(league)),
        box->m_rewardItems);
  }
  if (Globals::gQVAEnable) {
    Globals::SendQVA("Leaderboard", league.id, {isEligible ? "Lock" : "Unlock", std::to_string(row.rank)});
  }
}

}  // namespace

/// The facade saves the rewards and its own mark together, behind this call.
void AsyncController::OnCanProcessLeagueRewards(const Many<QV_LeagueRewardData>& records) {
  PvPData& data = PvPData::Instance();
  for (const auto& record : records) {
    if (record->bIsRewarded) continue;
    const QV_League& league = *record->league;
    if (record->you && record->you->DidPlayed()) {
      data.m_objLeagueGameScores.try_emplace(league.id, record->you);
      PayForPlace(league, *record->you);
    }
    LeagueRewards::PayForDaysBefore(league, LeagueCalendar::GetTotalLeagesDays(league));
    data.LeagueData.Erase(league.id);
    data.AddToCompletedLeagues(league.id);
    record->bIsRewarded = true;
  }
  if (!records.empty()) data.UpdatePlayerAttributes();
}
