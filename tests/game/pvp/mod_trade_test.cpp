#include "game/pvp/mod_trade.h"

#include <gtest/gtest.h>

#include "game/state/globals_player.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/saved_time.h"

namespace {

using enum eMods;
using enum ePotency;

ModSystem& Mods() { return ModSystem::Instance(); }
PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }

/// How many cards of the mod the player holds.
int Cards(eMods mod) {
  const auto card =
      GachaInventoryData::Instance().GetGachaCardInfo(eCardType::Mod, std::to_string(static_cast<int>(mod)), "0");
  return card ? card->qty : 0;
}

TEST(ModTrade, TheStoreRenewsItsOffersAtFixedTimes) {
  const DateTime now = Globals::GetDateTime();
  const auto nextAfter = [now](double hoursAgo) {
    return (ModTrade::NextRenewal(now.AddHours(-hoursAgo), now, TimeSpan::Hours(5)) - now).TotalHours();
  };
  EXPECT_DOUBLE_EQ(nextAfter(12), 3);
  EXPECT_DOUBLE_EQ(nextAfter(0), 5);

  Purse().SetSteel(60);
  const DateTime next = ModTrade::UpdateModTimer();
  EXPECT_GT(next, now);
  Mods().GenerateMods(false, POTENCY_1);
  ModTrade::Buy(0, 0);
  ModTrade::UpdateModTimer();
  Mods().GenerateMods(false, POTENCY_1);
  EXPECT_EQ(Mods().m_listModSlotInfo[0].m_eModCurrency, eModCurrency::GOLD) << "its time hasn't come";
  CustomPlayerPref::SetTime("MODRefreshTimer", now.AddHours(-1));
  EXPECT_GT(ModTrade::UpdateModTimer(), now.AddHours(3.9));
  Mods().GenerateMods(false, POTENCY_1);
  EXPECT_EQ(Mods().m_listModSlotInfo[0].m_eModCurrency, eModCurrency::STEEL);

  CustomPlayerPref::SetTime("MODRefreshTimer", now.AddDays(1500));
  EXPECT_LT(ModTrade::UpdateModTimer(), now.AddDays(2)) << "a clock was years ahead";
}

TEST(ModTrade, TheModThatWasFittedGoesToTheCards) {
  const auto fitted = [] { return Mods().m_arrPlayerSelMods[1].m_eMod; };
  Mods().GenerateMods(false, POTENCY_1);
  Purse().SetSteel(100);
  Purse().SetCash(4);
  ModTrade::Buy(static_cast<size_t>(PERFECT_BLOCK), 1);
  EXPECT_EQ(Purse().Steel(), 40);
  ModTrade::Buy(static_cast<size_t>(PERFECT_BLOCK), 1);
  EXPECT_EQ(Purse().Cash(), 0);
  EXPECT_EQ(fitted(), PERFECT_BLOCK);
  EXPECT_EQ(Cards(PERFECT_BLOCK), 1);

  EXPECT_TRUE(ModTrade::FitFromCards({PERFECT_BLOCK, POTENCY_1}, 1));
  EXPECT_EQ(Cards(PERFECT_BLOCK), 1) << "one comes back for the one that is used";
  EXPECT_FALSE(ModTrade::FitFromCards({PERFECT_BLOCK, POTENCY_2}, 1));
  Mods().ConsumeMod(1);
  EXPECT_TRUE(ModTrade::FitFromCards({PERFECT_BLOCK, POTENCY_1}, 1));
  EXPECT_EQ(fitted(), PERFECT_BLOCK);
  EXPECT_TRUE(GachaInventoryData::Instance().GetGachaInventoryModDataList().empty());
}

}  // namespace
