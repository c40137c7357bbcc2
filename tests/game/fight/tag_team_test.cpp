#include "game/fight/clip_events/animation_events.h"
#include "game/fight/tag_team_controller.h"
#include "game/state/globals.h"
#include "tests/game/fight/ring_test.h"

namespace {

using enum ePlayerType;

/// Three robots against three. The first ones are those of the RingTest.
class TagTeamTest : public RingTest {
 protected:
  TagTeamTest() {
    Globals::isTagMode = true;
    const AI_Type parts[] = {AI_Type::NORMAL, AI_Type::DPS, AI_Type::TANK};
    for (size_t i = 0; i < 3; ++i) {
      RobotInfo& info = *opponents[i]->machine->robotConfiguration->m_objRobotInfo;
      info.m_tagTypeInitial = parts[i];
      info.m_tagTypeAfter = AI_Type::NIGHT_WATCHMAN;
    }
    for (const auto& team : {players, opponents}) {
      for (Robot* robot : team) {
        robot->object->GetOrAdd<CollisionController>();
        robot->object->GetOrAdd<RootMotionComputer>();
        robot->object->Add<AnimationEvents>();
        teams.AddRobot(*robot->machine);
      }
    }
    teams.InitTeam();
    for (Robot* robot : {&player, &opponent}) robot->machine->SetState(Stance);
    Run(20);
  }

  const std::vector<int>& Sequence(ePlayerType side) const { return teams.TeamOf(side).sequence; }
  int InRing(ePlayerType side) const { return teams.TeamOf(side).current; }
  static void WaitForLock() { Run(9 * 30); }
  static void Give(Robot& robot, eRobotAbility ability, const char* values) {
    RobotInfo& info = *robot.machine->robotConfiguration->m_objRobotInfo;
    info.m_strRobotName = "pyrrhon";  // it has a sign on the display
    info.m_eRobotAbility = ability;
    info.m_RobotAbilityValues.LoadValues(values, ability);
  }
  /// It hits the first opponent.
  void Strike(Robot& robot, CharacterState blow = LeftPunch) {
    opponent.machine->SetState(Stance);
    opponent.object->SetPosition(robot.object->Position() + glm::vec3(0, 0, 1.5f));
    robot.machine->SetState(blow);
    Run(30);
  }
  static void KnockOut(Robot& robot) {
    robot.health->SetCurrentHealth(0);
    robot.machine->SetState(Forward);
  }

  Robot secondPlayer{"Player_gamma", 3, 0}, thirdPlayer{"Player_delta", 3, 0};
  Robot secondOpponent{"Opponent_gamma", 3, 0}, thirdOpponent{"Opponent_delta", 3, 0};
  std::array<Robot*, 3> players{&player, &secondPlayer, &thirdPlayer};
  std::array<Robot*, 3> opponents{&opponent, &secondOpponent, &thirdOpponent};
  TagTeamController& teams = *Object::Make("TagTeam")->Add<TagTeamController>();
};

TEST_F(TagTeamTest, ChangesRobots) {
  EXPECT_FALSE(thirdPlayer.object->IsActive());
  ASSERT_TRUE(teams.MaySwapPlayer(2));
  teams.SwapRobot(USER_ROBOT, 2);
  EXPECT_EQ(Sequence(USER_ROBOT), (std::vector{2, 1, 0}));
  EXPECT_EQ(player.State(), GetOut);
  EXPECT_EQ(thirdPlayer.State(), GetIn);
  EXPECT_EQ(opponent.machine->opponentAnimController.Get(), thirdPlayer.machine);
  EXPECT_EQ(GameStateMachine::GetState(), GameState::GetIn_GetOut);
  Run(30);
  EXPECT_FALSE(player.object->IsActive());
  EXPECT_EQ(thirdPlayer.State(), Stance);
  EXPECT_EQ(GameStateMachine::GetState(), GameState::Fight_With_AI);
  EXPECT_FALSE(teams.MaySwapPlayer(0));
  teams.SetPendingSwapIndex(0);
  WaitForLock();
  EXPECT_EQ(Sequence(USER_ROBOT), (std::vector{0, 1, 2}));
  EXPECT_EQ(player.State(), Stance);
  EXPECT_EQ(record.m_iTagPlayerSwapCount, 2);
}

TEST_F(TagTeamTest, ATeamMateBringsNoOtherFirstHit) {
  player.machine->SetState(RightPunch);
  Run(40);
  teams.SwapRobot(USER_ROBOT, 1);
  Run(60);
  secondPlayer.machine->SetState(RightPunch);
  Run(40);
  EXPECT_EQ(record.m_objUserRobotAnalysisData.m_iTotalHits, 2);
  EXPECT_EQ(screens->notes, "first ");
}

TEST_F(TagTeamTest, AFireGoesOutAlsoWhenWhoLitItHasLeft) {
  Give(player, eRobotAbility::Combust, "2|1|1|5|4");
  for (int i = 0; i < 2; ++i) Strike(player);
  EXPECT_TRUE(screens->object->GetBelow<AbilityIcon>());
  teams.SwapRobot(USER_ROBOT, 1);
  Run(60);
  Give(secondPlayer, eRobotAbility::CorrosiveFists, "1|1");
  secondPlayer.machine->robotConfiguration->m_objRobotInfo->m_strRobotName = "vantor";  // without a sign
  Strike(secondPlayer);
  Run(150);
  EXPECT_FALSE(screens->object->GetBelow<AbilityIcon>());
}

TEST_F(TagTeamTest, ChargesComeBackWithTheirRobot) {
  Give(player, eRobotAbility::AtomicCollapse, "1|0.125");
  for (const CharacterState blow : {LeftUppercut, LeftPunch}) Strike(player, blow);
  for (const int robot : {1, 0}) {
    teams.SwapRobot(USER_ROBOT, robot);
    Run(60);
  }
  Strike(player);
  opponent.health->SetCurrentHealth(100);
  Strike(player);
  EXPECT_NEAR(opponent.health->CurrentHealth(), 80, 0.1f) << "a blow and the charges";
}

/// A robot may be knocked out in the frame in which the pause menu opens.
TEST_F(TagTeamTest, AChangeDoesntEndAPause) {
  GameStateMachine::SetState(GameState::GamePaused);
  teams.SwapRobot(USER_ROBOT, 1);
  EXPECT_EQ(GameStateMachine::GetState(), GameState::GamePaused);
}

TEST_F(TagTeamTest, WaitsForAQuietMoment) {
  struct {
    CharacterState player, opponent;
    bool isQuiet;
  } cases[] = {{Stance, Stance, true},          {LeftPunch, Stance, false},  {LeftPunchReaction, Stance, false},
               {Stance, DoubleUppercut, false}, {Stance, LeftPunch, true},   {Stance, SpecialMove1Fail, false},
               {Stance, Knockdown, true},       {UpperBlock, Stance, false}, {ForwardBlock, Stance, true}};
  for (const auto& test : cases) {
    player.machine->SetState(test.player);
    opponent.machine->SetState(test.opponent);
    player.machine->SetReadyToAct(true);
    EXPECT_EQ(teams.MaySwapPlayer(1), test.isQuiet) << NameOf(test.player) << " " << NameOf(test.opponent);
  }
}

TEST_F(TagTeamTest, WaitsNoMoreForARobotThatCantFight) {
  teams.SwapRobot(USER_ROBOT, 1);
  teams.SetPendingSwapIndex(2);
  thirdPlayer.health->SetCurrentHealth(0);
  Run(30);
  teams.SetPendingSwapIndex(0);
  WaitForLock();
  EXPECT_EQ(InRing(USER_ROBOT), 0);
}

TEST_F(TagTeamTest, ATeamMateTakesOver) {
  struct {
    const char* what;
    ePlayerType side;
    CharacterState otherState, wanted, got;
  } cases[] = {
      {"a struck opponent reels first", OPPONENT_ROBOT, Stance, LeftPunchReaction, LeftPunchReaction},
      {"then it leaves", OPPONENT_ROBOT, Stance, Stance, GetOut},
      {"out of a special move", OPPONENT_ROBOT, SpecialMove1, Stance, Stance},
      {"after a knock-down", OPPONENT_ROBOT, Stance, GetUp, GetOutBack},
      {"the player's robot", USER_ROBOT, Stance, Stance, GetOut},
      {"the player's robot after a knock-down", USER_ROBOT, Stance, GetUp, GetOutBack},
  };
  for (const auto& test : cases) {
    const int before = InRing(test.side);
    AnimationController& robot = teams.TeamOf(test.side).InRing();
    robot.opponentAnimController->SetState(test.otherState);
    robot.SetState(Forward);
    robot.m_objHealthSystem->SetCurrentHealth(0);
    robot.SetState(test.wanted);
    EXPECT_EQ(robot.GetState(), test.got) << test.what;
    EXPECT_EQ(InRing(test.side) != before, FightStates::IsGetOut(test.got)) << test.what;
    robot.m_objHealthSystem->SetCurrentHealth(100);
    Run(60);
  }
}

TEST_F(TagTeamTest, NoKnockOutLeavesTheRingEmpty) {
  // Both at once: the player's robot just survives, and the other one's team-mate comes.
  player.health->SetCurrentHealth(0);
  opponent.health->SetCurrentHealth(0);
  player.machine->SetState(Forward);
  opponent.machine->SetState(Forward);
  EXPECT_EQ(InRing(USER_ROBOT), 0);
  EXPECT_NE(InRing(OPPONENT_ROBOT), 0);
  // A blow that is under way will fell the last opponent, but the player's robot falls first.
  for (Robot* robot : opponents) robot->health->SetPendingDamage(1000);
  player.health->SetCurrentHealth(100);
  teams.SwapRobot(USER_ROBOT, 1);
  EXPECT_EQ(InRing(USER_ROBOT), 0) << "the fight is decided";
  KnockOut(player);
  EXPECT_EQ(InRing(USER_ROBOT), 1);
}

TEST_F(TagTeamTest, ABlowCanMeetTheOneThatComesIn) {
  KnockOut(player);
  EXPECT_FALSE(secondPlayer.object->Need<CollisionController>().CollisionDetection());
  EXPECT_EQ(secondPlayer.State(), GetIn);
}

TEST_F(TagTeamTest, TheLastOneFallsLikeAnyOther) {
  for (int i = 0; i < 2; ++i) {
    teams.TeamOf(OPPONENT_ROBOT).InRing().m_objHealthSystem->SetCurrentHealth(0);
    Run(60);
  }
  AnimationController& last = teams.TeamOf(OPPONENT_ROBOT).InRing();
  EXPECT_EQ(last.GetState(), Stance);
  last.m_objHealthSystem->SetCurrentHealth(0);
  last.SetState(Forward);
  EXPECT_EQ(last.GetState(), WeakStance);
}

TEST_F(TagTeamTest, ThePlayersLastOneLoses) {
  secondPlayer.health->SetCurrentHealth(0);
  thirdPlayer.health->SetCurrentHealth(0);
  KnockOut(player);
  EXPECT_EQ(player.State(), FallDown);
  EXPECT_EQ(opponent.State(), Win);
}

// ---- The computer's changes. Its first robot leaves when half of its health is gone ----

TEST_F(TagTeamTest, ATiredOpponentLeaves) {
  opponent.health->SetCurrentHealth(51);
  Run(10);
  EXPECT_EQ(InRing(OPPONENT_ROBOT), 0);
  opponent.health->SetCurrentHealth(50);
  Run(10);
  // The third one is a TANK, which doesn't come without a good gauge.
  EXPECT_EQ(InRing(OPPONENT_ROBOT), 1);
}

TEST_F(TagTeamTest, AFullGaugeBringsItsRobotIn) {
  secondOpponent.gauge->SetBattleGaugePoints(200);
  thirdOpponent.gauge->SetBattleGaugePoints(300);
  thirdOpponent.health->SetCurrentHealth(0);
  Run(10);
  EXPECT_EQ(InRing(OPPONENT_ROBOT), 1) << "the better one can't fight any more";
}

TEST_F(TagTeamTest, OpponentsCanChangeByTheirHealthAlone) {
  secondOpponent.health->SetCurrentHealth(30);
  thirdOpponent.health->SetCurrentHealth(40);
  opponent.health->SetCurrentHealth(55);
  EXPECT_FALSE(teams.CheckOpponentRobotSwapping() || teams.CheckOpponentRobotSwapping());
  opponent.health->SetCurrentHealth(50);
  EXPECT_FALSE(teams.CheckOpponentRobotSwapping());
  EXPECT_TRUE(teams.CheckOpponentRobotSwapping());
  EXPECT_EQ(InRing(OPPONENT_ROBOT), 2);
}

}  // namespace
