#include "game/liveevents/live_event.h"

#include "game/menu/base_screen.h"
#include "tests/game/liveevents/live_events.h"

namespace {

class LiveEventTest : public LiveEventsTest {
 protected:
  /// What a robot of that many parts of vantor, and one more of another league, brings.
  static int Bonus(const std::string& bonusData, int parts) {
    const auto robot = MakeRobot(50);
    robot->CustomRobotData = std::make_shared<CustomRobotData>();
    robot->CustomRobotData->m_custom_robot_part_info.fill("hexley");
    for (int part = 0; part <= parts; ++part) {
      robot->CustomRobotData->m_custom_robot_part_info[static_cast<size_t>(part)] = "vantor";
      robot->CustomRobotData->m_custom_robot_part_league[static_cast<size_t>(part)] =
          part < parts ? eLeague::GOLD : eLeague::SILVER;
    }
    Events().selectedRobot = {robot};
    LiveEvent event = MakeEvent({{"BonusScoreData", bonusData}});
    event.EventFightWon();
    return event.currFightBonusScore;
  }
  static std::string Rewards(const LiveEvent& event) {
    return event.mileStoneReward ? event.mileStoneReward->ToString() : "nothing";
  }
};

TEST_F(LiveEventTest, AStreakMultipliesThePoints) {
  struct Case {
    int streak;
    const char *points, *multiplier, *cap;
    int score;
  };
  for (const Case& test : {Case{0, "100", "0.25", "2", 100},
                           {3, "100", "0.25", "2", 175},
                           {4, "100", "0.25", "2", 200},
                           {9, "100", "0.25", "2", 200},
                           {1, "3", "0.25", "2", 3},
                           {3, "100", "-1", "2", 100}}) {
    LiveEvent event = MakeEvent(
        {{"DiffModesPoints", test.points}, {"ScoreMultiplier", test.multiplier}, {"MultiplierCap", test.cap}});
    event.winsteak = test.streak;
    event.EventFightWon();
    EXPECT_EQ(event.currentFightScore, test.score) << test.streak << " wins, " << test.points << " points";
  }
  EXPECT_EQ(Bonus("Vantor-gold,10", 3), 30);
  EXPECT_EQ(Bonus("none,10", 3), 0);
}

TEST_F(LiveEventTest, AWinPaysAllMilestonesThatItPasses) {
  LiveEvent event = MakeEvent({{"DiffModesPoints", "210"}});
  event.maxMilestoneReached = event.TotalScorePoints = 90;
  EXPECT_EQ(event.GetCurrentMileStoneNumber(), 1);
  EXPECT_EQ(event.GetHPCostInGold(), 1);
  event.EventFightWon();
  ASSERT_TRUE(event.mileStoneReward);
  EXPECT_EQ(event.mileStoneReward->m_rewardItems.size(), 3u);
  EXPECT_EQ(event.milestonesData[0].rewardBox.m_rewardItems.size(), 1u);
  EXPECT_EQ(event.GetCurrentMileStoneNumber(), 3);
  EXPECT_EQ(event.GetCurrentAchivableMileStonePoints(), 500);

  event.SubtractScorePoints(210);
  event.EventFightLost();
  event.EventFightWon();
  EXPECT_EQ(event.TotalScorePoints, 300);
  EXPECT_EQ(Rewards(event), "nothing") << "he had that score before";

  LiveEvent again = MakeEvent();
  EXPECT_EQ(
      fmt::format("{} {} {} {}", again.winsteak, again.maxMilestoneReached, again.TotalScorePoints, again.fightsPlayed),
      "1 300 300 2");
  again.maxMilestoneReached = 500;
  EXPECT_EQ(again.GetCurrentMileStoneNumber(), -1);
  EXPECT_EQ(again.GetHPCostInMP(), 30) << "the last price stays";
  EXPECT_FALSE(MakeEvent({{"MilestonePoints", ""}}).GetHPCostInGold());
}

TEST_F(LiveEventTest, MilestonesOpenDifficulties) {
  LiveEvent event = MakeEvent({{"DiffModeUnlocksAt", "0,2,4"}});
  using enum eEventDifficulty;
  event.maxMilestoneReached = 249;
  EXPECT_TRUE(event.IsDifficultyUnlocked(DIFF_0));
  EXPECT_FALSE(event.IsDifficultyUnlocked(DIFF_1));
  event.maxMilestoneReached = 250;
  EXPECT_TRUE(event.IsDifficultyUnlocked(DIFF_1));
  event.maxMilestoneReached = 1'000'000;
  EXPECT_FALSE(event.IsDifficultyUnlocked(DIFF_2)) << "there is no fourth milestone";
}

TEST_F(LiveEventTest, AsksForCertainRobots) {
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("hexley", eLeague::SILVER);
  for (const auto& [condition, robots] : {std::pair("OwnedCount,2", 2u),
                                          {"OwnedCount,3", 0u},
                                          {"Rating,60", 1u},
                                          {"Legend,SILVER", 2u},
                                          {"Legend,GOLD", 0u},
                                          {"ByorElement,FIRE", 0u}}) {
    const LiveEvent event = MakeEvent({{"EntryCondition", condition}});
    EXPECT_TRUE(event.GetEligibleRobots().empty());
    Events().m_lstOwnedRobots = {MakeRobot(50), MakeRobot(60)};
    EXPECT_EQ(event.GetEligibleRobots().size(), robots) << condition;
    EXPECT_EQ(event.CanEnterEvent(), robots > 0);
    Events().m_lstOwnedRobots.clear();
  }
  const LiveEvent event = MakeEvent({{"UnlockCondition", "ChampProgress,1-0"}});
  EXPECT_FALSE(event.IsEventUnlocked());
  BaseScreen::ChangeLangauge(eLangauges::English);
  EXPECT_EQ(event.GetUnlockConditionText(), "Opens after fight 1 of tier 2");
}

TEST_F(LiveEventTest, IsNoneWhenItsTablesAreWrong) {
  for (const auto& [key, value] : {std::pair("UnlockCondition", ""),
                                   {"EntryCondition", "Rank,5"},
                                   {"MilestonePoints", "100,100,500"},
                                   {"MilestonePoints", "1,2,3,4"},
                                   {"MilestoneRewards", "Currency;coin,Currency;coin;1,Currency;coin;1"},
                                   {"endTime", "soon"},
                                   {"DiffModesFiles", "EventName_0.txt|EventName_1.txt"}}) {
    EXPECT_THROW(MakeEvent({{key, value}}), std::runtime_error) << key << " " << value;
  }
}

}  // namespace
