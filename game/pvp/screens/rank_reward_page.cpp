#include "game/pvp/screens/rank_reward_page.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/menu/base_screen.h"
#include "game/online/qv_game_scores.h"
#include "game/online/qv_league.h"
#include "game/pvp/league_rewards.h"
#include "game/pvp/screens/league_reward_row.h"
#include "game/state/labels/player_text.h"

namespace {

const RegisterComponent<RankRewardPage> s_class;

constexpr const char* kRow = "menuprefabs/LiveEvents/pvp_rank_rewards_container";

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kRow);
  for (const char* text : {"rank_reward_inbox_msg", "pvp_leaderboard_rankcondition_text"}) check.Wants("text", text);
});

}  // namespace

void RankRewardPage::ShowAround(const LeagueView& view) {
  rank_reward_msg->object->SetActive(!view.IsOver());
  const std::string condition =
      BaseScreen::GetValueText("pvp_leaderboard_rankcondition_text", view.Setting("RewardEligibility"));
  rank_reward_msg->SetText(view.IsEligibleForRankedRwd() ? BaseScreen::GetValueText("rank_reward_inbox_msg")
                                                         : PlayerText::InCapitals(condition));
}

void RankRewardPage::Fill(const LeagueView& view) {
  const auto& own = view.scores->you;
  const auto reward =
      own ? LeagueRewards::GetRankRewardBoxItemByRank(own->rank, own->totalEntries, *view.league) : std::nullopt;
  for (const RewardBox& box : LeagueRewards::ParseRankRewards(view.league->rewardConfigs)) {
    Object* made = AddRow(kRow);
    if (!made) return;
    auto& row = made->Need<LeagueRewardRow>();
    row.Show(LeagueRewards::GetRankRewardHeadingText(box), box.m_rewardItems);
    if (reward && reward->m_boxID == box.m_boxID) row.MarkAsOwn();
  }
}
