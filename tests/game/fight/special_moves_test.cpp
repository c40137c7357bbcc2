#include "game/fight/robot_staging.h"
#include "game/state/globals.h"
#include "tests/game/fight/ring_test.h"

namespace {

TEST_F(RingTest, SpecialMovesSucceedMissOrAreBlocked) {
  struct {
    const char* what;
    float distance;
    CharacterState defence;
    CharacterState state, otherState;
    float points;
    const char* notes;
  } cases[] = {
      {"hits", 1.5f, Stance, SpecialMove2, SpecialMove2Reaction, 100, ""},
      {"too far", 2.5f, Stance, SpecialMove2Fail, Stance, 100, "missed "},
      {"blocked", 1.5f, UpperBlock, SpecialMove2Fail, SpecialMove2BlockReaction, 100, "blocked "},
  };
  for (const auto& test : cases) {
    screens->notes.clear();
    player.machine->SetState(Stance);
    opponent.machine->SetState(test.defence);
    opponent.object->SetPosition({0, 0, test.distance});
    player.gauge->SetBattleGaugePoints(300);
    player.gauge->mCurrentSplevel = eSP_LEVEL::LEVEL_2;
    player.machine->PerformSpecialMove(SpecialMove2);
    EXPECT_EQ(player.State(), test.state) << test.what;
    EXPECT_EQ(opponent.State(), test.otherState) << test.what;
    EXPECT_EQ(player.gauge->BattleGaugePoints(), test.points) << test.what;
    EXPECT_EQ(screens->notes, test.notes) << test.what;
    EXPECT_EQ(Globals::bIsSwipeEnable, test.state == SpecialMove2) << test.what;
    Run(45);
  }
  EXPECT_FALSE(player.machine->bBUFF_IsSPExecutedOnce);  // that is about the opponent's
  EXPECT_EQ(record.m_objUserRobotAnalysisData.TotalSPPerformed(), 1);
  EXPECT_EQ(record.m_objUserRobotAnalysisData.m_iSpecialMovesMissed, 2);
}

TEST_F(RingTest, ASpecialMoveHurtsWhenItsReactionEnds) {
  player.gauge->SetBattleGaugePoints(100);
  player.machine->PerformSpecialMove(SpecialMove1);
  Run(15);
  EXPECT_EQ(opponent.health->CurrentHealth(), 100);
  Run(7);
  EXPECT_EQ(opponent.State(), GetUp);
  EXPECT_NEAR(opponent.health->CurrentHealth(), 90, 1e-3);
}

TEST_F(RingTest, ASpecialMoveThatLandsAlwaysTakesHealth) {
  for (const CharacterState caught :
       {Stance, Forward, DashForward, LeftPunch, PowerfulTurbo, LeftUppercutReaction, LeftPunchBlockReaction, GetUp}) {
    opponent.machine->SetState(Stance);
    opponent.machine->Move(caught).reactOverFrameTime = 0.3f;  // no usual blow would interrupt it yet
    opponent.machine->SetState(caught);
    opponent.object->SetPosition({0, 0, 1.5f});
    player.machine->SetState(Stance);
    player.gauge->SetBattleGaugePoints(100);
    player.gauge->mCurrentSplevel = eSP_LEVEL::LEVEL_1;
    const float before = opponent.health->CurrentHealth();
    player.machine->PerformSpecialMove(SpecialMove1);
    EXPECT_EQ(player.State(), SpecialMove1) << NameOf(caught);
    EXPECT_EQ(opponent.State(), SpecialMove1Reaction) << NameOf(caught);
    Run(45);
    EXPECT_LT(opponent.health->CurrentHealth(), before) << NameOf(caught);
  }
}

TEST_F(RingTest, AStunMakesSpecialMovesCostAllPoints) {
  player.gauge->SetBattleGaugePoints(300);
  opponent.health->abilities->isStunAbilityActive = true;
  player.machine->PerformSpecialMove(SpecialMove1);
  EXPECT_EQ(player.State(), Stance);
  EXPECT_EQ(player.gauge->BattleGaugePoints(), 0);
}

TEST_F(RingTest, NobodyAtZeroHealthTakesPartInASpecialMove) {
  for (Robot* loser : {&player, &opponent}) {
    player.gauge->SetBattleGaugePoints(300);
    loser->health->SetCurrentHealth(0);
    player.machine->PerformSpecialMove(SpecialMove1);
    EXPECT_EQ(player.State(), Stance);
    EXPECT_EQ(opponent.State(), Stance);
    EXPECT_EQ(player.gauge->BattleGaugePoints(), 300);
    loser->health->SetCurrentHealth(100);
  }
}

/// From the marks that all arenas share, whoever attacks.
TEST_F(RingTest, StagedMovesStayInsideTheRopes) {
  player.object->SetPosition({-0.9f, 0, 0.2f});
  player.object->SetAngles({0, 8, 0});
  opponent.object->SetPosition({0.9f, 0, 0.2f});
  opponent.object->SetAngles({0, -8, 0});
  for (const Robot* robot : {&player, &opponent}) {
    robot->machine->myPos = robot->object->Position();
    robot->machine->myRot = robot->object->Rotation();
  }
  const auto expectInside = [&](const std::string& what) {
    for (const Robot* robot : {&player, &opponent}) {
      const glm::vec3 place = robot->object->Position();
      EXPECT_LT(glm::length(glm::vec2(place.x, place.z)), 4.1f) << what;
    }
    EXPECT_NEAR(glm::distance(player.object->Position(), opponent.object->Position()), 1.9f, 0.01f) << what;
  };
  for (const char* name : {"chiller", "grenholm", "highvoltage", "gemstone", "ironchord", "morvath", "vantor"}) {
    for (Robot* robot : {&player, &opponent}) {
      robot->machine->robotConfiguration->Robot_Name = name;
      for (const CharacterState move : {SpecialMove1, SpecialMove2, SpecialMove3}) {
        Robot& victim = robot == &player ? opponent : player;
        victim.health->SetCurrentHealth(100);
        victim.object->SetPosition(robot->object->Position() + robot->object->Forward() * 1.5f);
        robot->machine->PerformSpecialMove(move);
        ASSERT_EQ(robot->State(), move);
        expectInside(fmt::format("{} in {}", name, NameOf(move)));
        Run(80);
      }
    }
  }
}

TEST(RobotStagingTest, FinishersStayInsideTheRopes) {
  const RobotStaging::Pose marks[] = {{{-0.9f, 0, 0.2f}, glm::angleAxis(glm::radians(8.0f), glm::vec3(0, 1, 0))},
                                      {{0.9f, 0, 0.2f}, glm::angleAxis(glm::radians(-8.0f), glm::vec3(0, 1, 0))}};
  for (const char* name : {"zozav", "grenholm", "morvath", "vantor"}) {
    for (const bool isOpponent : {false, true}) {
      const auto side = isOpponent ? ePlayerType::OPPONENT_ROBOT : ePlayerType::USER_ROBOT;
      const auto pose = RobotStaging::ForRipOff(name, side, marks[isOpponent], marks[!isOpponent]).pose;
      const glm::vec3 victim = pose.position + pose.rotation * glm::vec3(0, 0, 1.7f);
      const glm::vec3 way = RobotStaging::WayIntoRing(pose.position, victim);
      for (const glm::vec3& place : {pose.position + way, victim + way}) {
        EXPECT_LT(glm::length(glm::vec2(place.x, place.z)), 4.1f) << name;
      }
    }
  }
}

TEST(RobotStagingTest, SomeRobotsNeedPlacesOfTheirOwn) {
  using RobotStaging::Pose;
  const Pose own{{1, 5, 0}}, other{{-1, 6, 0}, {0, 0, 1, 0}};
  const auto user = ePlayerType::USER_ROBOT, computer = ePlayerType::OPPONENT_ROBOT;
  const auto special = [&](const char* robot, CharacterState move, ePlayerType side) {
    return RobotStaging::ForSpecialMove(robot, move, side, own, other).position;
  };
  EXPECT_EQ(special("vantor", CharacterState::SpecialMove2, user), own.position);
  EXPECT_EQ(special("chiller", CharacterState::SpecialMove2, user), glm::vec3(-5, 5, 1));
  EXPECT_EQ(special("chiller", CharacterState::SpecialMove1, user), own.position);
  EXPECT_EQ(special("ironchord", CharacterState::SpecialMove3, computer), glm::vec3(-2, 5, 1));
  EXPECT_EQ(special("grenholm", CharacterState::SpecialMove1, computer), glm::vec3(-1, 5, 0));
  EXPECT_EQ(RobotStaging::ForRipOff("zozav", computer, own, other).pose.position, glm::vec3(1.2f, 5, -0.5f));
  EXPECT_EQ(RobotStaging::ForRipOff("sting", computer, own, other).pose.rotation, other.rotation);
  EXPECT_EQ(RobotStaging::ForRipOff("morvath", user, own, other).distance, 0.45f);
}

}  // namespace
