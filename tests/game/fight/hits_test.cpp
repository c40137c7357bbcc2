#include "tests/game/fight/ring_test.h"

namespace {

TEST_F(RingTest, ABlowLandsOnceAtItsFrame) {
  player.machine->SetState(RightPunch);
  Run(11);
  EXPECT_EQ(opponent.State(), Stance);
  Run(1);
  EXPECT_EQ(opponent.State(), RightPunchReaction);
  EXPECT_EQ(player.gauge->BattleGaugePoints(), 8);
  Run(8);
  EXPECT_EQ(observer->hitFrames, 1);
  EXPECT_EQ(record.m_objUserRobotAnalysisData.m_iTotalHits, 1);
  EXPECT_EQ(record.m_objUserRobotAnalysisData.m_iRightPunches, 1);
  EXPECT_EQ(record.m_objOpponentRobotAnalysisData.m_iTotalHitsTaken, 1);
  EXPECT_EQ(player.machine->TotalHits(), 1);
  EXPECT_EQ(opponent.machine->TotalHits(), 0);  // those that the player took
  Run(30);
  EXPECT_EQ(screens->notes, "first ");
  EXPECT_NEAR(opponent.health->CurrentHealth(), 90, 1e-3);
}

TEST_F(RingTest, BlowsMissWhatIsTooFarOrBesideThem) {
  struct {
    const char* what;
    glm::vec3 place;
    bool hits;
  } cases[] = {
      {"just in reach", {0, 0, 1.99f}, true},
      {"just out of reach", {0, 0, 2.01f}, false},
      {"in front", {1, 0, 1.3f}, true},
      {"beside", {1.5f, 0, 1.5f}, false},
  };
  for (const auto& test : cases) {
    player.machine->SetState(LeftPunch);
    opponent.machine->SetState(Stance);
    opponent.object->SetPosition(test.place);
    player.object->SetAngles({0, 0, 0});
    EXPECT_EQ(player.machine->IsOpponentInRange(LeftPunch) && player.machine->IsOpponentSufficientlyAligned(),
              test.hits)
        << test.what;
  }
  opponent.object->SetPosition({0, 0, 2.01f});
  player.machine->SetState(RightPunch);
  Run(12);
  EXPECT_EQ(record.m_objUserRobotAnalysisData.m_iMissedLPCount, 1);
  EXPECT_EQ(observer->hitFrames, 1);
  player.machine->SetState(SpecialMove2);
  player.object->SetAngles({0, 180, 0});
  EXPECT_TRUE(player.machine->IsOpponentSufficientlyAligned());
}

TEST_F(RingTest, ABlockTakesHalfThePointsAndNoCombo) {
  opponent.machine->SetState(UpperBlock);
  player.machine->SetState(LeftPunch);
  Run(12);
  EXPECT_EQ(opponent.State(), LeftPunchBlockReaction);
  EXPECT_EQ(player.gauge->BattleGaugePoints(), 4);
  opponent.machine->SetState(Stance);
  EXPECT_EQ(record.m_objOpponentRobotAnalysisData.m_iTotalBlocked, 1);
  Run(2);
  EXPECT_EQ(screens->notes, "");
}

TEST_F(RingTest, HitsIntoReactionsMakeACombo) {
  for (int i = 0; i < 2; ++i) {
    player.machine->SetState(LeftPunch);
    Run(12);
  }
  EXPECT_EQ(opponent.State(), LeftPunchReaction);
  Run(40);
  EXPECT_EQ(screens->notes, "first combo2 ");
  EXPECT_EQ(record.m_objUserRobotAnalysisData.m_iSuccessfulCombosPerformed, 2);
}

TEST_F(RingTest, WhoIsHitInTheMiddleOfABlowIsCountered) {
  player.machine->SetState(LeftPunch);
  Run(2);
  opponent.machine->SetState(LeftUppercut);
  Run(10);
  EXPECT_EQ(opponent.State(), LeftPunchReaction);
  EXPECT_EQ(screens->notes, "counter first ");
  EXPECT_EQ(record.m_objUserRobotAnalysisData.m_iCounterAttk, 1);
}

TEST_F(RingTest, ReactionsFitTheBlowAndTheDefence) {
  const auto& collisions = *opponent.object->Get<CollisionController>();
  struct {
    CharacterState blow, own, reaction;
  } cases[] = {
      {LeftPunch, Stance, LeftPunchReaction},
      {LeftPunch, DodgeLeft, None},
      {RightHook, DodgeLeft, RightHookReaction},
      {RightHook, DodgeRight, None},
      {LeftPunch, GetOut, None},
      {DoubleUppercut, ForwardBlock, DoubleUppercutBlockReaction},
      {SpecialMove1Fail, Stance, None},
      {PowerfulTurbo, Stance, PowerfulTurboReaction},
      {RightPunch, LeftPunchBlockReaction, RightPunchBlockReaction},
  };
  for (const auto& test : cases) {
    EXPECT_EQ(collisions.GetReactionState(test.blow, test.own), test.reaction)
        << NameOf(test.blow) << " against " << NameOf(test.own);
  }
  int knockDowns = 0;
  for (int i = 0; i < 1000; ++i) knockDowns += collisions.GetKnockdownProbableState() == Knockdown;
  EXPECT_NEAR(knockDowns, 300, 60);  // as the table says for the first tier and a strong attacker
}

}  // namespace
