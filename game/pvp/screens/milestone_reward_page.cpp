#include "game/pvp/screens/milestone_reward_page.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/menu/base_screen.h"
#include "game/online/qv_league.h"
#include "game/pvp/league_rewards.h"
#include "game/rewards/milestone_row.h"

namespace {

const RegisterComponent<MilestoneRewardPage> s_class;

constexpr const char* kRow = "menuprefabs/LiveEvents/pvp_milestone_rewards_container";
constexpr float kScrolls = 5;  // seconds to the next milestone

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kRow);
  check.Wants("text", "milestone_text");
});

}  // namespace

void MilestoneRewardPage::ShowAround(const LeagueView& view) {
  footer_bg->SetActive(!view.IsOver());
  winsteak_value->SetText(std::to_string(view.GetWinSteak()));
  multiplier_value->SetText(fmt::format("X {:.2f}", view.GetMultiplier()));
  milestonepoints_value->SetText(fmt::format("{}", view.GetScore()));
}

void MilestoneRewardPage::Fill(const LeagueView& view) {
  const std::vector<Milestone> milestones = LeagueRewards::ParseMileStoenRewards(view.league->customConfigs);
  const int score = static_cast<int>(view.GetScore());
  const Milestone* next = LeagueRewards::FindNext(milestones, score);
  int number = 0;
  for (const Milestone& milestone : milestones) {
    Object* made = AddRow(kRow);
    if (!made) return;
    const int points = milestone.points, reached = std::min(score, points);
    const bool isReached = reached == points;
    const std::string title = fmt::format("{}{} {} : [#ffffff]{}/{}", isReached ? "[#129c22]" : "[#FBBC48FF]",
                                          BaseScreen::GetValueText("milestone_text"), ++number, reached, points);
    made->Need<MilestoneRow>().Show(title, isReached ? 1 : static_cast<float>(reached) / static_cast<float>(points),
                                    &milestone == next, milestone.rewardBox.m_rewardItems);
  }
  m_list->ScrollToItem(next ? static_cast<int>(next - milestones.data()) : number - 1, kScrolls);
}
