#include "tests/game/fight/ring_test.h"

namespace {

TEST_F(RingTest, StatesAreRefusedOrReplaced) {
  auto& stun = opponent.health->abilities->isStunAbilityActive;
  auto& claw = opponent.health->abilities->m_bVenomousClawAbilityActive;
  auto& shatter = opponent.health->abilities->m_bShatterShockAbilityActive;
  auto& scramble = opponent.health->abilities->m_bSystemScrambleAbilityActive;
  struct {
    const char* what;
    CharacterState from;
    bool* ability;
    CharacterState wanted, got;
  } cases[] = {
      {"blow", Stance, nullptr, LeftPunch, LeftPunch},
      {"hit before the blow can be interrupted", RightPunch, nullptr, LeftPunchReaction, RightPunch},
      {"stunned", Stance, &stun, Forward, Stance},
      {"stunned", Stance, &stun, UpperBlock, Stance},
      {"stunned", Stance, &stun, SpecialMove1, Stance},
      {"stunned, but steps in a block", Stance, &stun, ForwardBlock, ForwardBlock},
      {"clawed", Stance, &claw, ForwardBlock, Stance},
      {"clawed, but walks", Stance, &claw, Forward, Forward},
      {"shattered block", Forward, &shatter, UpperBlock, Stance},
      {"scrambled light blow", LeftPunch, &scramble, RightPunch, Stance},
      {"scrambled heavy blow", LeftUppercut, &scramble, RightPunch, RightPunch},
      {"scrambled, but struck", LeftPunch, &scramble, LeftUppercutReaction, LeftUppercutReaction},
      {"scrambled, but has won", LeftPunch, &scramble, Win, Win},
  };
  player.machine->Move(RightPunch).reactOverFrameTime = 0.3f;
  for (const auto& test : cases) {
    player.machine->SetState(test.from);
    if (test.ability) *test.ability = true;
    player.machine->SetState(test.wanted);
    EXPECT_EQ(player.State(), test.got) << test.what << ": " << NameOf(test.wanted);
    if (test.ability) *test.ability = false;
  }
}

TEST_F(RingTest, LoopsGoOnAndBlowsBeginAfresh) {
  const int before = observer->states;
  player.machine->SetState(Stance);
  EXPECT_EQ(observer->states, before);
  player.machine->SetState(LeftPunch);
  Run(5);
  EXPECT_GT(player.machine->ClipTime(), 0.1f);
  player.machine->SetState(LeftPunch);
  EXPECT_EQ(player.machine->ClipTime(), 0);
  EXPECT_EQ(observer->states, before + 2);
  Run(16);
  EXPECT_FALSE(player.machine->IsReadyToAct());
  Run(1);
  EXPECT_TRUE(player.machine->IsReadyToAct());
  Run(5);
  EXPECT_EQ(player.State(), Stance);
}

TEST_F(RingTest, EveryEntrySetsTheSpeedAnew) {
  opponent.machine->AnimFactor = 0.5f;
  for (int i = 0; i < 2; ++i) {
    player.machine->SetState(RightPunch);
    opponent.machine->SetState(RightPunchReaction);
    EXPECT_EQ(opponent.clips->State("RightPunchReaction")->speed, 0.5f);
  }
  player.machine->SetState(LeftPunch);
  opponent.machine->SetState(RightPunchReaction);
  EXPECT_EQ(opponent.clips->State("RightPunchReaction")->speed, 1);
}

TEST_F(RingTest, AStateWithoutClipLeadsOnAtOnce) {
  player.clips->RemoveClip("InfightTaunt");
  player.machine->SetState(InfightTaunt);
  Run(1);
  EXPECT_EQ(player.State(), Stance);
}

TEST_F(RingTest, AnEarlyPressWaitsHalfASecondForTheNextChance) {
  for (const bool isInTime : {true, false}) {
    player.machine->SetState(LeftPunch);  // ready after 0.5 s
    Run(isInTime ? 7 : 0);
    player.machine->SetBufferedState(RightPunch);
    opponent.machine->Move(Knockdown).nextState = Knockdown;
    opponent.machine->SetState(Knockdown);
    player.machine->Move(LeftPunch).animOverFrameTime = isInTime ? 0.5f : 0.6f;
    Run(isInTime ? 12 : 19);
    EXPECT_EQ(player.State(), isInTime ? RightPunch : LeftPunch);
  }
}

}  // namespace
