#include "game/pvp/screens/daily_reward_page.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/menu/base_screen.h"
#include "game/pvp/league_calendar.h"
#include "game/pvp/league_rewards.h"
#include "game/pvp/screens/league_reward_row.h"

namespace {

const RegisterComponent<DailyRewardPage> s_class;

constexpr const char* kRow = "menuprefabs/LiveEvents/pvp_daily_rewards_container";

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kRow);
  for (const char* text : {"score_text", "set_no_text", "score_requirement_text"}) check.Wants("text", text);
});

}  // namespace

void DailyRewardPage::ShowAround(const LeagueView& view) {
  m_league = view.league;
  running_league_header->SetActive(view.IsRunning());
  league_score->SetText(fmt::format("{} : {}", BaseScreen::GetValueText("score_text"), view.ScoreOfToday()));
  bottom_reward_msg->SetText(view.AboutDailyReward());
  LateUpdate();
}

void DailyRewardPage::LateUpdate() {
  if (!m_league) return;
  const TimeSpan left = LeagueCalendar::GetDayRemainingTimeSpan(*m_league);
  countdown_timer->SetText(fmt::format("{:02}:{:02}:{:02}", left.Hours(), left.Minutes(), left.Seconds()));
}

void DailyRewardPage::Fill(const LeagueView& view) {
  const std::vector<Milestone> rewards = LeagueRewards::GetDailyRewads(*view.league);
  const int points = view.ScoreOfToday();
  const Milestone* own = LeagueRewards::FindReached(rewards, points);
  int number = 0;
  for (const Milestone& reward : rewards) {
    Object* made = AddRow(kRow);
    if (!made) return;
    auto& row = made->Need<LeagueRewardRow>();
    row.Show(fmt::format("{}\n{} : {}", BaseScreen::GetValueText("set_no_text", ++number),
                         BaseScreen::GetValueText("score_requirement_text"), reward.points),
             reward.rewardBox.m_rewardItems);
    if (reward.points <= points) row.MarkAsReached();
    if (&reward == own) row.MarkAsOwn();
  }
}
