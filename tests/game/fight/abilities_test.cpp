#include "game/fight/clip_events/animation_events.h"
#include "tests/game/fight/ring_test.h"

namespace {

using enum eRobotAbility;

class AbilitiesTest : public RingTest {
 protected:
  static void Give(Robot& robot, eRobotAbility ability, const char* values) {
    RobotInfo& info = *robot.machine->robotConfiguration->m_objRobotInfo;
    info.m_eRobotAbility = ability;
    info.m_RobotAbilityValues.LoadValues(values, ability);
    robot.health->InitHealthSystemSpecs(info);
  }
  /// The player's robot strikes the opponent, or its block.
  void Strike(CharacterState defence = Stance, CharacterState blow = LeftPunch) {
    opponent.machine->SetState(defence);
    opponent.object->SetPosition({0, 0, 1.5f});
    player.machine->SetState(blow);
    Run(12);
  }
  /// Until all has drained and been counted down.
  static void Wait(float seconds) { Run(static_cast<int>(seconds * 30)); }
};

TEST_F(AbilitiesTest, LockTheOtherRobotsMovesForAWhile) {
  Give(player, ShatterShock, "2|2");
  Strike(UpperBlock);
  EXPECT_FALSE(player.health->abilities->m_bShatterShockAbilityActive);
  Strike(UpperBlock);
  opponent.machine->SetState(UpperBlock);
  EXPECT_EQ(opponent.State(), Stance);
  Wait(2.1f);
  Give(opponent, SystemScramble, "2|2|1");
  for (int i = 0; i < 2; ++i) Strike(UpperBlock);
  EXPECT_TRUE(opponent.health->abilities->m_bSystemScrambleAbilityActive);
  player.machine->SetState(RightPunch);
  EXPECT_EQ(player.State(), Stance) << "its light blows break off";
  Wait(2.1f);
  EXPECT_FALSE(opponent.health->abilities->m_bSystemScrambleAbilityActive);
}

TEST_F(AbilitiesTest, HurtTheOtherRobot) {
  struct {
    const char* what;
    eRobotAbility own;
    const char* ownValues;
    eRobotAbility other;
    const char* otherValues;
    float player, opponent;  // health after a blow that costs 10
  } cases[] = {
      {"nothing", eRobotAbility::None, "", eRobotAbility::None, "", 100, 90},
      {"an echo of the attacker's power", EchoStrike, "1|0.25|1", eRobotAbility::None, "", 100, 70},
      {"corrosion for two seconds", CorrosiveFists, "2|3", eRobotAbility::None, "", 100, 84},
      {"a part of the blow comes back", eRobotAbility::None, "", ThrowBack, "1|0.5|1", 95, 90},
  };
  for (const auto& test : cases) {
    record.m_objUserRobotAnalysisData.m_iTotalHits = record.m_objUserRobotAnalysisData.m_iTotalHitsTaken = 1;
    Give(player, test.own, test.ownValues);
    Give(opponent, test.other, test.otherValues);
    Strike();
    Wait(3);
    EXPECT_NEAR(player.health->CurrentHealth(), test.player, 0.2f) << test.what;
    EXPECT_NEAR(opponent.health->CurrentHealth(), test.opponent, 0.2f) << test.what;
  }
}

TEST_F(AbilitiesTest, FireNeedsSomeBlows) {
  Give(player, Combust, "3|5|1|5|2");
  const auto burns = [this] {
    const float before = opponent.health->CurrentHealth();
    Run(6);
    return opponent.health->CurrentHealth() < before - 0.5f;
  };
  for (int i = 0; i < 3; ++i) {
    Strike();
    Run(12);
    EXPECT_EQ(burns(), i == 2) << i;
  }
}

TEST_F(AbilitiesTest, TheLastStandStopsAtItsLimitOnce) {
  Give(opponent, Invincible, "15|1|2|10|1");
  opponent.health->SetCurrentHealth(20);
  Strike();
  Wait(0.4f);
  EXPECT_NEAR(opponent.health->CurrentHealth(), 15, 1e-3);
  Strike();
  EXPECT_TRUE(opponent.health->abilities->m_bInvincibleAbilityActive);
  Wait(0.5f);
  EXPECT_NEAR(opponent.health->CurrentHealth(), 15, 1e-3) << "without blows there is no second wind";
  Strike();
  Strike();
  Wait(1);
  EXPECT_EQ(opponent.health->CurrentHealth(), 0);
}

TEST_F(AbilitiesTest, AChargeStrikesOnce) {
  for (Robot* robot : {&player, &opponent}) {
    Object::Make("Robot Spine2", robot->object);
    robot->object->Add<AnimationEvents>();
  }
  Give(player, AtomicCollapse, "1|0.25");
  for (const CharacterState blow : {LeftUppercut, LeftPunch, LeftPunch}) Strike(Stance, blow);
  Wait(1);
  const float before = opponent.health->CurrentHealth();
  for (int i = 0; i < 3; ++i) Strike(UpperBlock);  // while it flies
  Wait(2);
  EXPECT_NEAR(before - opponent.health->CurrentHealth(), 20, 1e-3);
}

TEST_F(AbilitiesTest, RageMakesHitsCritical) {
  Give(player, SacredRage, "1|4|2");
  opponent.health->CDData = {0, 0.05f, 20};
  opponent.machine->SetState(LeftPunch);
  player.machine->SetState(UpperBlock);
  Run(12);
  EXPECT_EQ(player.State(), LeftPunchBlockReaction);
  for (int i = 0; i < 50; ++i) ASSERT_EQ(opponent.health->CalculateCriticalDamage(100), 5);
  Wait(2.1f);
  int criticals = 0;
  for (int i = 0; i < 500; ++i) criticals += opponent.health->CalculateCriticalDamage(100) > 0;
  EXPECT_NEAR(criticals, 105, 50);
}

TEST_F(AbilitiesTest, SomeLeaveTheAttackerHelpless) {
  record.m_objUserRobotAnalysisData.m_iTotalHits = 1;
  Give(opponent, RoyalShockWave, "1|1|0.2|1");
  Strike();
  EXPECT_TRUE(opponent.health->abilities->isStunAbilityActive);
  player.machine->SetState(LeftPunch);
  Run(20);
  EXPECT_NE(player.State(), LeftPunch);
  EXPECT_NEAR(player.health->CurrentHealth(), 80, 1e-3);
  Wait(1);
  EXPECT_FALSE(opponent.health->abilities->isStunAbilityActive);
}

}  // namespace
