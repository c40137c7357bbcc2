#include "game/pvp/league_rewards.h"

#include "game/menu/base_screen.h"
#include "game/plugins/inbox/inbox.h"
#include "game/pvp/league_calendar.h"
#include "game/rewards/inbox/inbox_message.h"
#include "game/state/save/custom_player_pref.h"
#include "tests/game/pvp/pvp_league.h"

namespace {

using namespace LeagueRewards;

class LeagueRewardsTest : public PvPLeagueTest {
 protected:
  static std::string InInbox() {
    std::string text;
    const auto rewards = QVPlugins::InboxSystem::Inbox::GetAllRewardList();
    for (const auto& reward : rewards ? *rewards : std::vector<std::shared_ptr<QVPlugins::InboxSystem::Reward>>()) {
      text += reward->RewardName() + ":";
      for (const RewardItem& item : InboxMessage(reward).m_RewardItem)
        text += fmt::format(" {} {}", item.m_name, item.m_quantity);
      text += "\n";
    }
    return text;
  }
  std::map<int, int>& Days() { return Player().LeagueData[league->id].DailyScore; }
};

TEST_F(LeagueRewardsTest, LeagueDaysBeginWithItsStart) {
  using namespace LeagueCalendar;
  QV_AsyncMultiplayer::currentTimeInSeconds = kStart + kDay - 1;
  EXPECT_EQ(GetCurrentDay(*league), 0);
  EXPECT_EQ(GetDayRemainingTimeSpan(*league), TimeSpan::Seconds(1));
  QV_AsyncMultiplayer::currentTimeInSeconds = kStart + kDay;
  EXPECT_EQ(GetCurrentDay(*league), 1);
  EXPECT_EQ(GetDayRemainingTimeSpan(*league), TimeSpan::Days(1));
  league->timeRemaining = 60;
  EXPECT_EQ(GetDayRemainingTimeSpan(*league), TimeSpan::Seconds(60));

  league->endTimeStamp = kStart + 3 * kDay + 3599;
  EXPECT_EQ(GetTotalLeagesDays(*league), 3);
  league->endTimeStamp += 1;
  EXPECT_EQ(GetTotalLeagesDays(*league), 4);
  league->SetStatus(QV_AsyncMultiplayer::QV_LeagueStatus::Completed);
  QV_AsyncMultiplayer::currentTimeInSeconds = static_cast<double>(league->endTimeStamp + 2 * kDay - 1);
  EXPECT_EQ(GetDaysAfterLeagueExpiered(*league), 1);
  EXPECT_EQ(GetCurrentDay(*league), -1);
  EXPECT_EQ(GetDayRemainingTimeSpan(*league), TimeSpan());
}

TEST_F(LeagueRewardsTest, ADayPaysOnceAndForItsPoints) {
  const std::string reward = BaseScreen::GetValueText("daily_reward_title") + ": steel 10\n";
  Days() = {{0, 750}, {1, 9}};
  CheckForPreviousDayReward(*league, false);
  EXPECT_EQ(Days()[0], -2);
  EXPECT_EQ(InInbox(), reward);
  Days()[0] = 750;  // the backend never heard of it
  CheckForPreviousDayReward(*league, false);
  EXPECT_EQ(Days()[0], -2);
  EXPECT_EQ(InInbox(), reward);

  Set("DPRrange", "100|500|1000");
  EXPECT_EQ(PushDailyRewardToInbox(*league, 20, 5), -1);
  EXPECT_EQ(PushDailyRewardToInbox(*league, 1000, 6), 2);
  EXPECT_EQ(InInbox().find(" core 5"), std::string::npos) << "the cores are of a robot by now";
  Set("DPRrange", "");
  EXPECT_EQ(PushDailyRewardToInbox(*league, 1000, 7), -1);
}

TEST_F(LeagueRewardsTest, ADayIsPaidWheneverThePlayerComesBack) {
  Days() = {{0, 750}, {1, -2}, {2, 600}, {5, 900}};
  QV_AsyncMultiplayer::currentTimeInSeconds = kStart + 5 * kDay;
  for (int opened = 0; opened < 2; ++opened) CheckForPreviousDayReward(*league, false);
  EXPECT_EQ(Days(), (std::map<int, int>{{0, -2}, {1, -2}, {2, -2}, {5, 900}}));
  EXPECT_EQ(std::ranges::count(InInbox(), '\n'), 2);
  EXPECT_TRUE(PayForDaysBefore(*league, 6)) << "the league is over";
  EXPECT_FALSE(PayForDaysBefore(*league, 6));
}

TEST_F(LeagueRewardsTest, PlacesPayBySingleRankOrByShare) {
  for (int i = 0; i < 3; ++i) league->rewardConfigs.push_back(std::make_shared<QV_Async::QV_RewardConfig>());
  league->rewardConfigs[0]->data["Rank"] = std::string("1,2,3");
  for (const char* place : {"1", "2", "3"}) {
    league->rewardConfigs[0]->data[std::string("RankRewards") + place] = std::string("Currency;cash;") + place;
  }
  for (const auto& [i, band] : {std::pair(1u, "per10"), {2u, "11-50"}}) {
    league->rewardConfigs[i]->data["Rank"] = std::string(band);
    league->rewardConfigs[i]->data["RankRewards"] = std::string("Currency;cash;9");
  }
  const struct {
    int rank, total;
    const char* wanted;
  } cases[] = {{0, 200, ""},   {2, 200, "Rank2"}, {15, 200, "per10"}, {40, 200, "11-50"},
               {150, 200, ""}, {2, 0, "Rank2"},   {15, 0, ""},        {15, -1, ""}};
  for (const auto& c : cases) {
    EXPECT_EQ(GetRankRewardBoxItemByRank(c.rank, c.total, *league).value_or(RewardBox()).m_boxID, c.wanted) << c.rank;
  }
  for (const auto& [score, isEligible] : {std::pair(299, false), {300, true}, {700, true}}) {
    EXPECT_EQ(IsEligibleForRankedRwd(*league, score), isEligible) << score;
  }
}

TEST(LeagueRewards, HaveHeadings) {
  BaseScreen::SelectDefaultLangauge();
  const struct {
    const char *id, *heading, *name;
  } cases[] = {{"Rank3", "Place 3", "Rank 3"},
               {"per10", "Top 10%", "TOP10"},
               {"10per", "Top 10%", "TOP10"},
               {"4-10", "4 to 10%", "4 To 10"},
               {"everybody", "everybody", "everybody"}};
  for (const auto& c : cases) {
    EXPECT_EQ(GetRankRewardHeadingText({.m_boxID = c.id}), c.heading);
    EXPECT_EQ(GetRankRewardName({.m_boxID = c.id}), c.name);
  }
}

}  // namespace
