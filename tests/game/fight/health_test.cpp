#include "game/fight/new_ai_controller.h"
#include "game/robots/robots_info.h"
#include "game/state/upper_game.h"
#include "tests/game/fight/ring_test.h"

namespace {

class HealthTest : public RingTest {
 protected:
  /// What a blow of the player's robot costs the opponent, which stands in that state.
  float Strike(CharacterState reaction = LeftPunchReaction, float power = 80, float factor = 1.5f) {
    if (opponent.State() != reaction) opponent.machine->SetState(reaction);
    return opponent.health->CalculateDamageInflicted_HPS(factor, power, wasCritical);
  }
  static std::shared_ptr<RobotInfo> Built(eElement element, int parts) {
    auto robot = std::make_shared<RobotInfo>("custom");
    robot->m_bIsCustomRobot = true;
    robot->CustomRobotData = std::make_shared<CustomRobotData>();
    for (size_t i = 0; i < static_cast<size_t>(parts); ++i) {
      robot->CustomRobotData->m_custom_robot_part_info[i] = "kordath";
      robot->CustomRobotData->m_custom_robot_part_league[i] = eLeague::ELEMENTAL;
      robot->CustomRobotData->m_custom_robot_part_element[i] = element;
    }
    return robot;
  }
  bool wasCritical = false;
};

TEST_F(HealthTest, ABlowCostsByPowerMoveAndFactors) {
  CRobotsInfo::Instance().LoadNow();
  const auto self = Built(eElement::DARKMATTER, 4), fire = Built(eElement::FIRE, 4),
             electric = Built(eElement::ELECTRIC, 4);
  AnimationController& robot = *opponent.machine;
  struct {
    const char* what;
    std::function<void()> prepare;
    float damage;
  } cases[] = {
      {"plain", [] {}, 15},
      {"the better element", [&] { opponent.health->SetRPSDamage(*self, *fire); }, 18},
      {"the weaker element", [&] { opponent.health->SetRPSDamage(*self, *electric); }, 12},
      {"critical: no element, but a part of the attacker's health",
       [&] {
         opponent.health->CDData = {0, 0.05f, 100};
       },
       20},
      {"challenge", [&] { robot.CHDamageFactor = 2, robot.CH_Easy_DamageFactor = 0.5f, robot.CHSPDamageFactor = 9; },
       20},
      {"defence", [&] { opponent.health->m_fDEFENSE_Buff_ReductionFactor = 0.5f; }, 10},
  };
  for (const auto& test : cases) {
    test.prepare();
    opponent.health->ResetFullHealthInstantaneously();
    EXPECT_NEAR(Strike(), test.damage, 1e-3) << test.what;
  }
  EXPECT_TRUE(wasCritical);
}

TEST_F(HealthTest, DamageDrainsInAThirdOfASecond) {
  Strike();
  Run(5);
  EXPECT_GT(opponent.health->CurrentHealth(), 86);
  Run(6);
  EXPECT_NEAR(opponent.health->CurrentHealth(), 85, 1e-3);
  EXPECT_NEAR(Strike(LeftPunchReaction, 8000), 85, 1e-3) << "no more than there is";
  EXPECT_TRUE(opponent.health->WillDie());
  Run(11);
  EXPECT_EQ(opponent.health->CurrentHealth(), 0);
}

TEST_F(HealthTest, SpecialMovesWaitForTheirDuel) {
  opponent.machine->CHDamageFactor = 9;
  opponent.machine->CHSPDamageFactor = 2;
  opponent.health->m_fDEFENSE_Buff_ReductionFactor = 0.5f;
  EXPECT_EQ(Strike(SpecialMove1Reaction), 0);
  Run(5);
  EXPECT_EQ(opponent.health->CurrentHealth(), 100);
  opponent.health->SetHealthInstantenousOnSpMoveReaction(1.2f);
  EXPECT_NEAR(opponent.health->CurrentHealth(), 82, 1e-3);
}

TEST_F(HealthTest, StartsWithWhatEarlierFightsLeft) {
  RobotInfo& info = *player.machine->robotConfiguration->m_objRobotInfo;
  for (const auto& [level, health] :
       {std::pair(eDamageLevel::Level_1, 90), {eDamageLevel::Level_2, 75}, {eDamageLevel::Level_3, 50}}) {
    info.m_eDamageLevelStatus = level;
    player.health->InitHealthSystemSpecs(info);
    EXPECT_EQ(player.health->CurrentHealth(), health);
    EXPECT_EQ(player.health->MaxHealth(), 100);
  }
  player.health->SetCurrentHealth(20);
  player.health->ResetHealthHealthBuff();
  EXPECT_EQ(player.health->CurrentHealth(), 45);
  player.health->ResetHealthHealthBuff();
  EXPECT_EQ(player.health->CurrentHealth(), 50) << "healing ends at the start health";
  player.health->SetCurrentHealth(10);
  player.health->ResetHealthSlowlyOnHealthBuff(1, 0.5f);
  Run(15);
  EXPECT_NEAR(player.health->CurrentHealth(), 22.5f, 0.1f);
  Run(30);
  EXPECT_NEAR(player.health->CurrentHealth(), 35, 0.1f);
}

TEST_F(HealthTest, PracticeHealsAndKillsNobody) {
  NewAIController::bPracticeModeFight = true;
  Strike(LeftPunchReaction, 8000);
  EXPECT_EQ(opponent.health->CurrentHealth(), 0);
  Run(30);
  EXPECT_NEAR(opponent.health->CurrentHealth(), 10, 0.1f);
  opponent.health->SetCurrentHealth(200);
  Run(1);
  EXPECT_EQ(opponent.health->CurrentHealth(), 100);
  NewAIController::bPracticeModeFight = false;
}

TEST_F(HealthTest, DelayedDamageDiesWithItsRobot) {
  player.health->TakeDamage(30, 500);
  player.health->TakeDamage(30, 700);
  Run(14);
  EXPECT_EQ(player.health->CurrentHealth(), 100);
  Run(3);
  EXPECT_EQ(player.health->CurrentHealth(), 70);
  player.object->DestroyNow();
  opponent.object->DestroyNow();
  Run(10);
}

TEST_F(HealthTest, ModsAndPotionsOfFightsAgainstOthers) {
  record.m_eFightModePlayed = eGameModes::PVP;
  const auto mod = [](eMods kind, int first, int second = 0, int third = 0) {
    PVPModValues values(kind, ePotency::POTENCY_1);
    values.m_iParam1 = first, values.m_iParam2 = second, values.m_iParam3 = third;
    return values;
  };
  auto& own = opponent.machine->robotConfiguration->m_objRobotInfo->m_objModValues;
  auto& other = player.machine->robotConfiguration->m_objRobotInfo->m_objModValues;
  struct {
    const char* what;
    std::optional<PVPModValues> own, other;
    CharacterState reaction;
    float pending;
  } cases[] = {
      {"none", {}, {}, LeftPunchReaction, 10},
      {"perfect block", mod(eMods::PERFECT_BLOCK, 99), {}, LeftPunchBlockReaction, 0},
      {"perfect block, but hit", mod(eMods::PERFECT_BLOCK, 99), {}, LeftPunchReaction, 10},
      {"stronger blows", {}, mod(eMods::INCREASE_LP_HP_DMG, 50), LeftPunchBlockReaction, 15},
      {"the victim's mod comes first", mod(eMods::PERFECT_BLOCK, 99), mod(eMods::INCREASE_LP_HP_DMG, 50),
       LeftPunchBlockReaction, 0},
      {"last breath, still fit", mod(eMods::FINAL_BREATH, 20, 50, 5), {}, LeftPunchReaction, 10},
  };
  for (const auto& test : cases) {
    own = test.own, other = test.other;
    opponent.health->ResetFullHealthInstantaneously();
    Strike(test.reaction, 80, 1);
    opponent.health->SetHealthInstantaneous();
    EXPECT_NEAR(opponent.health->CurrentHealth(), 100 - test.pending, 1e-3) << test.what;
  }
  own = mod(eMods::FINAL_BREATH, 20, 50, 5);
  opponent.health->SetCurrentHealth(25);
  Strike(LeftPunchReaction, 80, 1);
  EXPECT_EQ(own->m_fValue2, 5);
  player.machine->SetState(LeftPunchReaction);
  EXPECT_NEAR(player.health->CalculateDamageInflicted_HPS(1, 80, wasCritical), 15, 1e-3);

  own.reset();
  UpperGame::PotionPercent = [](ePotion potion) { return potion == ePotion::POTION_DAMAGE ? 20.0f : 0.0f; };
  opponent.health->ResetFullHealthInstantaneously();
  EXPECT_NEAR(Strike(LeftPunchReaction, 80, 1), 12, 1e-3);
}

}  // namespace
