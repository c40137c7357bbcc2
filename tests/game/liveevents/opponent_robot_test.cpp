#include "game/liveevents/opponent_robot.h"

#include "game/liveevents/event_fight.h"
#include "game/state/globals.h"
#include "tests/game/liveevents/live_events.h"

namespace {

class EventOpponents : public LiveEventsTest {
 protected:
  DifficultyMode mode{"EventName_0.txt"};
};

TEST_F(EventOpponents, AreNearThePlayersRank) {
  mode.radomRankPercentL = mode.radomRankPercentU = 10;
  mode.rankLCap1 = 100;
  mode.rankLCap2 = 200;
  mode.rankUCap1 = mode.rankUCap2 = 600;
  EXPECT_EQ(mode.GetOpponetRank(500), 550);
  EXPECT_EQ(mode.GetOpponetRank(900), 600);
  for (int i = 0; i < 1000; ++i) {
    const int rank = mode.GetOpponetRank(50);
    ASSERT_TRUE(rank >= 100 && rank < 200) << rank;
  }
}

TEST_F(EventOpponents, FightHarderTheMoreThePlayerWins) {
  mode.winSteakArr = {1, 3, 5, 0};
  mode.milestoneCap = 1000;
  std::string styles;
  for (const int streak : {0, 2, 4, 6}) styles += NameOf(mode.GetAIbehavior(0, streak)) + " ";
  EXPECT_EQ(styles, "DEF DEFAGG AGGDEF AGG ");
  EXPECT_EQ(mode.GetAIbehavior(1000, 0), eRobotBehavior::AGG);
}

TEST_F(EventOpponents, HaveBoostsInTurns) {
  const auto turns = [this](float chance, int maxFails, int pause) {
    mode.boosts = {chance, maxFails, pause};
    std::string boosts;
    for (int i = 0; i < 8; ++i) boosts += mode.GetAI1Buff() == eTappableBuff::INVALID ? '-' : 'B';
    return boosts;
  };
  EXPECT_EQ(turns(100, 3, 3), "B--B--B-");
  EXPECT_EQ(turns(100, 3, 1), "BBBBBBBB");
  EXPECT_EQ(turns(-1, 3, 1), "---B---B");
}

TEST_F(EventOpponents, TakeElementsAgainstThoseWhoHaveOne) {
  mode.elementalRankRange = 50;
  mode.noOfPartsRankArr = {100, 200, 300, 400, 500, 600};
  for (const auto& [rank, parts] : {std::pair(40, 0), {60, 1}, {250, 3}, {700, 6}}) {
    EXPECT_EQ(mode.GetAIElemetalPartNo(rank, eElement::FIRE), parts) << rank;
    EXPECT_EQ(mode.GetAIElemetalPartNo(rank, eElement::NONE), 0);
  }
}

TEST_F(EventOpponents, AreHarderForWoundedRobots) {
  Events().selectedRobot = {MakeRobot(1000)};
  Events().SetHealthInPercent("hexley", 50);
  for (const auto& [rank, difficulty] : {std::pair(400, 0.375f), {500, 0.5f}, {2000, 0.95f}, {0, 0.07f}}) {
    const auto opponent = std::make_shared<RobotInfo>("vantor");
    opponent->SetMyAPS({0, static_cast<float>(2 * rank), 0});
    Globals::opponentRobot = opponent;
    EXPECT_FLOAT_EQ(EventFight::CalculateDifficulty(), difficulty) << rank;
  }
}

TEST_F(EventOpponents, KeepTheirStyleToThemselves) {
  LiveEvent event = MakeEvent();
  event.diffModes[0].milestoneCap = 0;
  const auto robot = LiveEventsController::GetOpponentRobot(*MakeRobot(100), event);
  ASSERT_TRUE(robot);
  event.diffModes[0].milestoneCap = 1000;
  event.diffModes[0].winSteakArr = {5, 5, 5, 5};
  const auto next = LiveEventsController::GetOpponentRobot(*MakeRobot(100), event);
  EXPECT_EQ(robot->RobotBehavior(), eRobotBehavior::AGG);
  EXPECT_EQ(next->RobotBehavior(), eRobotBehavior::DEF);
  EXPECT_NEAR(robot->MyAPS().Rank(), 87, 7) << "8 to 18 percent below his";
}

}  // namespace
