#include "game/state/purse/gacha_inventory_data.h"

#include <gtest/gtest.h>

#include "game/state/globals_saved.h"
#include "game/state/save/custom_player_pref.h"

namespace {

constexpr const char* kKeys = "gacha_inventory_keys_string";

GachaInventoryData& Cards() { return GachaInventoryData::Instance(); }

/// "Mod 3 2 x5"
std::string Text(const GachaCard& card) {
  return fmt::format("{} {} {} x{}", NameOf(card.cardType), card.item, card.subItem, card.qty);
}
std::vector<std::string> AfterRestart() {
  Cards().InitGachaList();
  std::vector<std::string> texts;
  for (const auto& card : Cards().GetGachaInventoryDataList()) texts.push_back(Text(*card));
  return texts;
}
void Save(const std::vector<std::pair<std::string, int>>& cards) {
  std::string keys;
  for (const auto& [key, quantity] : cards) {
    keys += (keys.empty() ? "" : "~") + key;
    CustomPlayerPref::SetInt(key, quantity, true);
  }
  CustomPlayerPref::SetString(kKeys, keys, true);
}

TEST(GachaCards, AreAddedFoundUsedAndRemoved) {
  Globals::PutBuffToInventory(eTappableBuff::FULL_HEALTH, 2);
  Globals::PutBuffToInventory(eTappableBuff::FULL_HEALTH, 3);
  Globals::PutBuffToInventory(eTappableBuff::INVALID, 1);
  Cards().AddGachaCard({eCardType::Mod, "3", "2", 1});
  Cards().AddGachaCard({eCardType::Mod, "4", "0", 0});
  Cards().AddGachaCard({eCardType::Blank, "", "", 1});
  EXPECT_TRUE(Globals::bIsInventoryButtonBadgeShow);
  EXPECT_EQ(CustomPlayerPref::GetString(kKeys), "Booster_fullhealth~Mod_3_2~Mod_4_0");
  EXPECT_EQ(CustomPlayerPref::GetInt("Booster_fullhealth"), 5);
  EXPECT_EQ(Cards().GetGachaInventoryModDataList().size(), 1u);
  EXPECT_EQ(Text(*Cards().GetGachaCardInfo(eCardType::Booster, " FullHealth ", "")), "Booster fullhealth  x5");
  EXPECT_EQ(Cards().GetGachaCardInfo(eCardType::Mod)->item, "3");
  EXPECT_EQ(Cards().GetCardIndex(eCardType::Mod, "4", "0"), 2);
  EXPECT_FALSE(Cards().GetGachaCardInfo(eCardType::Mod, "4", "1"));

  const auto mod = Cards().GetGachaCardInfo(eCardType::Mod, "3");
  mod->qty = 4;
  Cards().UpdatePref(*mod);
  Cards().DeleteCardData(eCardType::Booster, "fullhealth", "");
  Cards().DeleteCardData(eCardType::Decal, "", "");
  Cards().AddGachaCard({eCardType::TransformToken, "vantor", "R_HANDS", 2});
  EXPECT_EQ(AfterRestart(), (std::vector<std::string>{"Mod 3 2 x4", "Mod 4 0 x0", "TransformToken vantor R_HANDS x2"}));
  Globals::PutBuffToInventory(eTappableBuff::FULL_HEALTH, 1);
  EXPECT_EQ(CustomPlayerPref::GetInt("Booster_fullhealth"), 1) << "the removed ones don't come back";
  EXPECT_EQ(Cards().m_GachaCardSellingCost.at("Booster_fullhealth"), 500);
}

TEST(GachaCards, OfOldVersionsLoseNothing) {
  CustomPlayerPref::SetInt("PvPEnergyCore_pvpenergycore", 90, true);  // of a card that was removed
  Save({{"Booster_FullHealth", 2},
        {"Decal_flames", 1},
        {"Booster_fullhealth", 3},
        {"Booster_luck", 9},
        {"Shards", 10},
        {"Hologram_x", 6},
        {"PvPEnergyCore", 1},
        {"Shards_shards", 5},
        {"PvPEnergyCore_PvpEnergycore", 2},
        {"Booster_DoubleDamage_old", 7}});
  const std::vector<std::string> expected = {"Booster fullhealth  x5", "Shards shards  x15",
                                             "PvPEnergyCore pvpenergycore  x3", "Booster doubledamage  x7"};
  EXPECT_EQ(AfterRestart(), expected);
  EXPECT_EQ(AfterRestart(), expected);
  EXPECT_EQ(CustomPlayerPref::GetString(kKeys),
            "Booster_fullhealth~Shards_shards~PvPEnergyCore_pvpenergycore~Booster_doubledamage~Hologram_x")
      << "a newer version may know holograms";
}

}  // namespace
