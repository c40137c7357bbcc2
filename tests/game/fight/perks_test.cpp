#include <gtest/gtest.h>

#include "engine/app/device_clock.h"
#include "game/fight/perks/mod_system.h"
#include "game/fight/perks/potions_system.h"
#include "game/state/globals_player.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/upper_game.h"

namespace {

using enum eMods;
using enum ePotency;

ModSystem& Mods() { return ModSystem::Instance(); }

TEST(Mods, ComeFromTheirTable) {
  EXPECT_EQ(Mods().Mods().size(), static_cast<size_t>(MAX));
  EXPECT_EQ(UpperGame::GetModValues(FINAL_BREATH, POTENCY_3), "25|30|8");
  EXPECT_EQ(UpperGame::GetModValues(NONE, POTENCY_1), "");
  EXPECT_EQ(Mods().GetUnlockLevel(POTENCY_1), 0);
  EXPECT_EQ(Mods().GetUnlockLevel(POTENCY_3), 6);
  for (const auto& [level, percent] : {std::pair(1, 90), {5, 90}, {6, 70}, {99, 40}}) {
    ASSERT_TRUE(Mods().GetPotencyProbability(level)) << level;
    EXPECT_EQ(Mods().GetPotencyProbability(level)->m_iPotency1Prob, percent) << level;
  }
  EXPECT_FALSE(Mods().GetPotencyProbability(0));
  EXPECT_EQ(Mods().m_iRerollCostInSteel, 20);
  EXPECT_EQ(Mods().m_iRerollGoldCostCap, 15);
}

TEST(Mods, CostSteelOnceAndThenMoreAndMoreGold) {
  const std::string key = ModSystem::GetModPrefsKey(PERFECT_BLOCK, POTENCY_1);
  EXPECT_EQ(key, "PERFECT_BLOCK-POTENCY_1-Info");
  Mods().GenerateMods(false, POTENCY_1);
  ASSERT_EQ(Mods().m_listModSlotInfo.size(), 6u);
  EXPECT_EQ(CustomPlayerPref::GetString(key), "PERFECT_BLOCK,POTENCY_1,STEEL,60");
  for (const int cost : {4, 5, 6, 7, 8, 10, 12, 15, 15}) {
    Mods().UpdateModSlotInfoInPrefs(5);
    EXPECT_EQ(CustomPlayerPref::GetString(key), fmt::format("PERFECT_BLOCK,POTENCY_1,GOLD,{}", cost));
  }
  Mods().GenerateMods(false, POTENCY_1);
  EXPECT_EQ(Mods().m_listModSlotInfo[5].m_iModCost, 15);
  Mods().GenerateMods(true, POTENCY_1);
  EXPECT_EQ(Mods().m_listModSlotInfo[5].m_iModCost, 60);

  CustomPlayerPref::SetString(key, "PERFECT_BLOCK,POTENCY_1,BANANAS,3", true);
  Mods().GenerateMods(false, POTENCY_1);
  EXPECT_EQ(CustomPlayerPref::GetString(key), "PERFECT_BLOCK,POTENCY_1,STEEL,60");
}

TEST(Mods, AreFittedForOneFightEach) {
  Mods().m_arrPlayerSelMods = {{{FINAL_BREATH, POTENCY_2}, {PERFECT_BLOCK, POTENCY_1}, {}}};
  for (const int fight : {0, -1, 3}) Mods().ConsumeMod(fight);
  EXPECT_EQ(CustomPlayerPref::GetString("SelModsData"), "NONE|POTENCY_2,PERFECT_BLOCK|POTENCY_1,NONE|POTENCY_1");
}

TEST(Potions, WorkUntilTheirTimeIsOver) {
  DeviceClock::Set(DateTime(2030, 5, 1));
  PotionsSystem& potions = PotionsSystem::Instance();
  const auto drink = [&potions](ePotion potion, double minutes) {
    PotionsSystem::SavePlayerPotion(potion, Globals::GetDateTime().AddSeconds(60 * minutes).Ticks());
    potions.LoadPlayerPotion();
  };
  drink(ePotion::POTION_SP, 62.5);
  EXPECT_EQ(potions.GetRemainingPotionTimer(), "02M : 30S");
  EXPECT_EQ(potions.PercentFor(ePotion::POTION_SP, potions.PlayerPotion()), 20);
  EXPECT_EQ(potions.PercentFor(ePotion::POTION_HEALTH, potions.PlayerPotion()), 0);
  drink(ePotion::POTION_SUPER, 45);
  EXPECT_EQ(potions.PercentFor(ePotion::POTION_HEALTH, potions.PlayerPotion()), 15);
  DeviceClock::Set(DateTime(2030, 5, 1).AddSeconds(45 * 60));
  EXPECT_EQ(potions.GetRemainingPotionTimer(), "");
  EXPECT_EQ(potions.PercentFor(ePotion::POTION_HEALTH, potions.PlayerPotion()), 0);
  EXPECT_EQ(CustomPlayerPref::GetString("PlayerActivePotion"), "NONE");
}

}  // namespace
