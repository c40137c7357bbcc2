#include "game/fight/stamina.h"
#include "game/state/upper_game.h"
#include "tests/game/fight/ring_test.h"

namespace {

TEST_F(RingTest, TheGaugeFillsToTheUnlockedLevel) {
  BattleGauge& gauge = *player.gauge;
  struct {
    float before, gain, after;
    eSP_LEVEL unlocked;
  } cases[] = {
      {0, 8, 8, eSP_LEVEL::LEVEL_1},
      {95, 8, 100, eSP_LEVEL::LEVEL_1},
      {190, 30, 200, eSP_LEVEL::LEVEL_2},
      {295, 15, 300, eSP_LEVEL::LEVEL_3},
  };
  for (const auto& test : cases) {
    gauge.MAX_SPLVL_UNLOCKED = test.unlocked;
    gauge.SetBattleGaugePoints(test.before);
    EXPECT_EQ(gauge.IncreamentBGP(test.gain), test.after);
  }
  EXPECT_TRUE(gauge.IsBattleMeterFull());
  gauge.SetBattleGaugePoints(200);
  EXPECT_TRUE(gauge.CheckSpecailMoveAvailable());
  EXPECT_EQ(gauge.GetSpecialmove(), SpecialMove2);
  gauge.SetBattleGaugePoints(99);
  EXPECT_FALSE(gauge.CheckSpecailMoveAvailable());

  gauge.SetBattleGaugePoints(0);
  gauge.SetBattleGuageSlowly(1, 0.5f);
  Run(15);
  EXPECT_NEAR(gauge.BattleGaugePoints(), 75, 0.1f);
  Run(30);
  EXPECT_NEAR(gauge.BattleGaugePoints(), 150, 0.1f);
}

TEST_F(RingTest, AQuickRobotFillsItsGaugeFaster) {
  RobotInfo& info = *player.machine->robotConfiguration->m_objRobotInfo;
  for (const auto& [speed, gain] : {std::pair(3.0f, 10.0f), {25.0f, 13.96f}}) {
    info.SetMyAPS({100, 80, speed});
    player.gauge->InitBattleGuageConstants(info);
    player.gauge->SetBattleGaugePoints(0);
    EXPECT_NEAR(player.gauge->IncreamentBGP(10), gain, 1e-3);
  }
}

TEST_F(RingTest, APotionAddsToTheWholeGauge) {
  record.m_eFightModePlayed = eGameModes::PVP;
  UpperGame::PotionPercent = [](ePotion potion) { return potion == ePotion::POTION_SP ? 50.0f : 0.0f; };
  player.gauge->SetBattleGaugePoints(100);
  opponent.gauge->SetBattleGaugePoints(100);
  EXPECT_EQ(player.gauge->IncreamentBGP(10), 165);
  EXPECT_EQ(opponent.gauge->IncreamentBGP(10), 110);
}

/// It comes back with the next gain, though there are points for a special move all the time.
TEST_F(RingTest, SpendingHidesTheSpecialButton) {
  player.gauge->SetBattleGaugePoints(300);
  EXPECT_TRUE(screens->hasSpecialButton);
  player.gauge->DecreamentBGP(200);
  EXPECT_FALSE(screens->hasSpecialButton);
  player.gauge->IncreamentBGP(1);
  EXPECT_TRUE(screens->hasSpecialButton);
  opponent.gauge->DecreamentBGP(50);
  EXPECT_TRUE(screens->hasSpecialButton);
}

TEST(StaminaTest, ChangesAtTwoMarks) {
  Stamina stamina;
  EXPECT_TRUE(stamina.IsStaminaLow());
  EXPECT_FALSE(stamina.IsStaminaSufficient());
  stamina.ResetStamina();
  EXPECT_FALSE(stamina.IsStaminaLow());
  EXPECT_TRUE(stamina.IsStaminaSufficient());
  struct {
    float reduce;
    bool isSufficient;
  } cases[] = {{80, true}, {11, false}, {0, false}};
  for (const auto& test : cases) {
    stamina.ReduceStamina(test.reduce);
    EXPECT_EQ(stamina.IsStaminaSufficient(), test.isSufficient) << stamina.GetStamina();
  }
  stamina.Update(10);
  EXPECT_EQ(stamina.GetStamina(), 24);
  EXPECT_FALSE(stamina.IsStaminaSufficient());
  stamina.Update(2);
  EXPECT_TRUE(stamina.IsStaminaSufficient());
}

}  // namespace
