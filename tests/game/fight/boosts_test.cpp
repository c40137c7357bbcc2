#include "engine/app/input_events.h"
#include "engine/ui/controls/button.h"
#include "game/fight/boosts/ai_buff_decision_system.h"
#include "game/fight/boosts/tappable_buff.h"
#include "game/fight/boosts/tappable_buff_system.h"
#include "game/fight/fighters.h"
#include "game/state/globals.h"
#include "game/state/purse/user_data.h"
#include "tests/game/fight/ring_test.h"

namespace {

using enum eTappableBuff;

class BoostTest : public RingTest {
 protected:
  BoostTest() {
    Object* hud = Object::Make("HUD");
    Object::Make("LeftBar", hud);
    Object::Make("RightBar", hud);
    player.machine->opponentAnimController = opponent.machine;
    opponent.machine->opponentAnimController = player.machine;
  }

  TappableBuffSystem& Give(Robot& robot, const BoostSystem::Slots& boosts) {
    m_slots.m_PlayerBoosts = boosts;
    m_slots.SavePlayerBoostsToPref();
    return *Ref(Fighters::AddBoosts(*robot.machine, boosts));
  }
  static void Tap(eTappableBuff boost) {
    FindObject("buff_btn_" + NameOf(boost))->Need<Button>().Tap();
    Run(1);
  }

  BoostSystem& m_slots = UserData::Instance().m_BoostSystem;
};

TEST_F(BoostTest, HealAndFillAtOnceAndAreSpent) {
  TappableBuffSystem& boosts = Give(player, {FULL_HEALTH, INVALID, FULL_BATTLEGUAGE});
  player.health->SetCurrentHealth(80);
  player.gauge->SetBattleGaugePoints(150);
  Tap(FULL_HEALTH);
  EXPECT_EQ(player.health->CurrentHealth(), 100);
  EXPECT_EQ(m_slots.GetPlayerBoost(0), INVALID);
  Tap(FULL_BATTLEGUAGE);  // too early: one at a time
  EXPECT_EQ(m_slots.GetPlayerBoost(2), FULL_BATTLEGUAGE);
  Run(45);
  ASSERT_FALSE(boosts.Boosts()[0]);
  EXPECT_FLOAT_EQ(boosts.Boosts()[1]->object->Parent()->LocalPosition().x, 1.2f);
  QueueInputEvent({.kind = InputEvent::Kind::KeyDown, .text = "2"});  // it keeps its key
  Run(1);
  EXPECT_EQ(player.gauge->BattleGaugePoints(), 250);
  EXPECT_EQ(Globals::listUsedBuffs, (std::vector{FULL_HEALTH, FULL_BATTLEGUAGE}));
}

TEST_F(BoostTest, WorkForSomeSecondsOnWhoeverIsInTheRing) {
  TappableBuffSystem& boosts = Give(player, {DOUBLE_DAMAGE, FULL_DEFENSE, INVALID});
  Tap(DOUBLE_DAMAGE);
  EXPECT_EQ(player.machine->m_fATTACK_Buff_Multiplier, 2);
  Robot next("Player_gamma", 0, 0);
  boosts.SetMyAnimController(*next.machine);
  EXPECT_EQ(player.machine->m_fATTACK_Buff_Multiplier, 1);
  EXPECT_EQ(next.machine->m_fATTACK_Buff_Multiplier, 2);
  Run(8 * 30);
  EXPECT_EQ(next.machine->m_fATTACK_Buff_Multiplier, 1);

  Tap(FULL_DEFENSE);
  EXPECT_TRUE(next.health->m_bIsDEFENSE_Buff_BeingUsed);
  EXPECT_EQ(next.health->m_fDEFENSE_Buff_ReductionFactor, 0);
  Run(8 * 30);
  EXPECT_FALSE(next.health->m_bIsDEFENSE_Buff_BeingUsed);
  EXPECT_EQ(next.health->m_fDEFENSE_Buff_ReductionFactor, 1);
}

TEST_F(BoostTest, RaiseNoBeatenRobot) {
  Give(player, {FULL_HEALTH, INVALID, INVALID});
  player.health->SetCurrentHealth(0);
  Tap(FULL_HEALTH);
  EXPECT_EQ(player.health->CurrentHealth(), 0);
  EXPECT_EQ(m_slots.GetPlayerBoost(0), FULL_HEALTH);
}

TEST_F(BoostTest, HealTheOpponentUntilItIsBeaten) {
  const auto healthAfterAWhile = [this](float health) {
    Give(opponent, {FULL_HEALTH, INVALID, INVALID});
    opponent.health->SetCurrentHealth(health);
    Run(10 * 30);  // each second the computer uses it with 80 %
    return opponent.health->CurrentHealth();
  };
  EXPECT_EQ(healthAfterAWhile(15), 65);
  EXPECT_EQ(healthAfterAWhile(0), 0);
}

TEST_F(BoostTest, AreUsedByTheComputerAsTheFightStands) {
  Give(opponent, {});
  const auto& mind = FindObject("RightBar")->Need<AIBuffDecisionSystem>();
  struct {
    eTappableBuff boost;
    float own, other, gauge;
    CharacterState state;
    int percent;
  } cases[] = {
      {FULL_BATTLEGUAGE, 60, 25, 0, Stance, 40},
      {FULL_BATTLEGUAGE, 60, 25, 300, Stance, 0},
      {FULL_BATTLEGUAGE, 95, 95, 0, Stance, 1},
      {FULL_BATTLEGUAGE, 60, 95, 0, Stance, 0},
      {DOUBLE_DAMAGE, 25, 100, 0, Stance, 50},
      {DOUBLE_DAMAGE, 80, 80, 0, SpecialMove1Reaction, 0},
      {FULL_DEFENSE, 25, 100, 0, SpecialMove1Reaction, 10},
      {FULL_DEFENSE, 25, 40, 0, Stance, 40},
      {DOUBLE_DAMAGE, 80, 80, 0, SpecialMove1, 10},
      {FULL_BATTLEGUAGE, 60, 25, 300, Stance, 10},  // it has seen a special move
  };
  for (const auto& test : cases) {
    opponent.machine->SetState(test.state);
    opponent.health->SetCurrentHealth(test.own);
    player.health->SetCurrentHealth(test.other);
    opponent.gauge->SetBattleGaugePoints(test.gauge);
    EXPECT_EQ(mind.ChanceOf(test.boost), test.percent) << NameOf(test.boost) << " at " << test.own;
  }
}

}  // namespace
