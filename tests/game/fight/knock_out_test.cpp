#include "engine/core/clock.h"
#include "tests/game/fight/ring_test.h"

namespace {

class KnockOutTest : public RingTest {
 protected:
  static void TakeAllHealth(Robot& robot) { robot.health->SetCurrentHealth(0); }
  static bool Comes(const Robot& robot, CharacterState state) {
    for (int i = 0; i < 120 && robot.State() != state; ++i) Run(1);
    return robot.State() == state;
  }
};

TEST_F(KnockOutTest, ABlowLeavesTheOpponentDazedUntilItFalls) {
  opponent.health->SetCurrentHealth(5);
  player.machine->SetState(LeftPunch);
  ASSERT_TRUE(Comes(opponent, WeakStance));
  Run(15);
  player.machine->SetState(LeftUppercut);  // the second in which the player may tear it apart ends while it reels
  ASSERT_TRUE(Comes(opponent, LeftUppercutReaction));
  ASSERT_TRUE(Comes(opponent, FallDown));
  player.health->ChangeHealth(-200);  // an echo of the opponent's last blow
  ASSERT_TRUE(Comes(player, Win));
  EXPECT_EQ(opponent.State(), FallDown);
  Run(22);
  EXPECT_EQ(screens->notes, "first WinScreen ");
  EXPECT_GT(record.m_objUserRobotAnalysisData.m_iHealthRemaining, 0);
  EXPECT_EQ(GameStateMachine::GetState(), GameState::GameOver);
  EXPECT_EQ(Time::Scale(), 0);
  Time::SetScale(1);
}

TEST_F(KnockOutTest, WhoIsKnockedDownStaysDown) {
  opponent.machine->SetState(Knockdown);
  TakeAllHealth(opponent);
  Run(22);
  EXPECT_EQ(opponent.State(), Corpse);
  EXPECT_EQ(player.State(), Win);
  EXPECT_EQ(screens->notes, "first finish ");
  EXPECT_EQ(GameStateMachine::GetState(), GameState::Win_Animation);
}

TEST_F(KnockOutTest, ThePlayerFallsOrIsTornApart) {
  TakeAllHealth(player);
  observer->ripsOff = true;
  player.machine->SetState(Stance);
  player.machine->SetState(Forward);
  EXPECT_EQ(player.State(), Stance);
  observer->ripsOff = false;
  player.machine->SetState(Forward);
  EXPECT_EQ(player.State(), FallDown);
  EXPECT_EQ(opponent.State(), Win);
}

TEST_F(KnockOutTest, ThePlayerSurvivesADoubleKnockOut) {
  TakeAllHealth(player);
  TakeAllHealth(opponent);
  player.machine->SetState(Forward);
  EXPECT_EQ(player.State(), Stance);
  EXPECT_FLOAT_EQ(player.health->CurrentHealth(), 0.1f);
  EXPECT_TRUE(Comes(opponent, WeakStance)) << "without another blow";
  EXPECT_TRUE(Comes(player, Win));
}

TEST_F(KnockOutTest, WhoeverIsStunnedCanStillFinish) {
  TakeAllHealth(opponent);
  ASSERT_TRUE(Comes(opponent, WeakStance));
  opponent.machine->SetState(LeftUppercutReaction);
  opponent.machine->Move(LeftUppercutReaction).reactOverFrameTime = 5;
  opponent.health->abilities->isStunAbilityActive = true;
  player.machine->Move(RipOff).nextState = Win;
  player.machine->PerformRipOffOnQTESuccess();
  EXPECT_EQ(player.State(), RipOff);
  EXPECT_EQ(opponent.State(), RipOffReaction);
}

TEST_F(KnockOutTest, TheFinisherPutsTheLoserBeforeTheWinner) {
  TakeAllHealth(opponent);
  opponent.machine->SetState(Stance);
  opponent.object->SetPosition({3, 0, 4});
  player.machine->Move(RipOff).hitDist = 1.8f;
  player.machine->Move(RipOff).nextState = Win;
  player.machine->PerformRipOffOnQTESuccess();
  EXPECT_EQ(player.State(), RipOff);
  EXPECT_EQ(opponent.State(), RipOffReaction);
  EXPECT_NEAR(glm::distance(opponent.object->Position(), glm::vec3(0, 0, 0.95f * 1.8f)), 0, 1e-4);
  EXPECT_TRUE(record.m_objUserRobotAnalysisData.m_bRipOffPerformed);
  Run(22);
  EXPECT_EQ(player.State(), Win);
}

}  // namespace
