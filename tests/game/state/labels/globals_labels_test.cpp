#include "game/state/labels/globals_labels.h"

#include <gtest/gtest.h>

#include "game/state/globals_robots.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/upper_game.h"

namespace {

class Labels : public testing::Test {
 protected:
  Labels() {
    // Shows the key, and the places of those with values.
    UpperGame::GetValueText = [](const std::string& key) {
      if (key.find("legend_subtitle") != std::string::npos || key.ends_with("_desc")) return key + "({0})";
      return key == "tooltip2_desc_mods" ? key + "({0} {1})" : key;
    };
    UpperGame::GetModValues = [](eMods, ePotency) { return std::string("5|20|3"); };
  }
};

TEST_F(Labels, NameMovesAbilitiesAndMods) {
  using enum eCustomRobotAnimTypes;
  const std::pair<std::string, const char*> kCases[] = {
      {Globals::GetMoveName("vantor", INTRO), "VANTOR intro_btn_txt"},
      {Globals::GetMoveName("Vantor", SPECIAL_MOVE_3), "vantor_special_name_text special_header_txt"},
      {Globals::GetMoveName("vantor", RIPOFF), "VANTOR ripoff_header_txt"},
      {Globals::GetMoveName("vantor", HEAVY_MOVE_2), "VANTOR_H1_MOVE heavy_move_text 1"},
      {Globals::GetMoveName("vantor", MAX), ""},
      {Globals::GetLegendAbilityText(eRobotAbility::SwiftStrikes, 1.25f),
       "full_upgrade_achieved_legend_subtitle6_text(25)"},
      {Globals::GetLegendAbilityText(eRobotAbility::SwiftStrikes, 1.2f),
       "full_upgrade_achieved_legend_subtitle6_text(20)"},
      {Globals::GetLegendAbilityText(eRobotAbility::SteelBulwark, 0.101f),
       "full_upgrade_achieved_legend_subtitle5_text(11)"},
      {Globals::GeModDescText(eMods::CRIT_DMG_TO_HEALTH, ePotency::POTENCY_1), "crit_dmg_to_health_desc(20)"},
      {Globals::GeModDescText(eMods::NONE, ePotency::POTENCY_1), ""},
      {Globals::GetPartLocalization(eBodyPartType::L_LEGS), "left_leg_text"},
      {Globals::GetPartLocalization(eBodyPartType::MAX), ""},
  };
  for (const auto& [label, expected] : kCases) EXPECT_EQ(label, expected);
}

TEST_F(Labels, ExplainRewards) {
  using enum eRewardType;
  const std::tuple<eRewardType, const char*, const char*> kCases[] = {
      {Legend, "vantor-GOLD", "tooltip19_hdr_legend\nVANTOR stage_text 3"},
      {Legend, "vantor", "Empty"},
      {Parts, "vantor-head-SILVER", "tooltip18_hdr_byor\nVANTOR HEAD silver_text"},
      {Parts, "daraz-TORSO-ELEMENTAL-FIRE", "tooltip18_hdr_byor\nDARAZ TORSO FIRE_TEXT"},
      {Parts, "daraz-TORSO-ELEMENTAL", "Empty"},
      {Parts, "daraz-TAIL-GOLD", "Empty"},
      {Boost, "FullBattleGauge", "tooltip8_hdr_boostfbg\ntooltip8_desc_boostfbg"},
      {Currency, "COINS", "tooltip15_hdr_silver\ntooltip15_desc_silver"},
      {Modules, "ice", "tooltip3_hdr_icemod\ntooltip2_desc_mods(ice_text ice_text)"},
      {Moves, "Vantor-WIN", "MOVE\nVANTOR win_header_txt"},
      {Mod, "2_1", "MOD\nfinal_breath_header potency_2_text"},
      {Mod, "6_1", "Empty"},
      {Mod, "2", "Empty"},
      {Box, "BOX", "Empty"},
  };
  for (const auto& [type, name, expected] : kCases) EXPECT_EQ(Globals::GetTooltipText(type, name), expected) << name;
}

TEST(Symbols, BelongToCurrenciesLeaguesAndElements) {
  const std::pair<std::string, const char*> kCases[] = {
      {Globals::GetTextMeshProFontSymbols("GOLD"), "<sprite=8>"},
      {Globals::GetTextMeshProFontSymbols("$"), "<sprite=11>"},
      {Globals::GetTextMeshProFontSymbols("\u00a3"), "<sprite=12>"},
      {Globals::GetTextMeshProFontSymbols("NA"), "<sprite=1>"},
      {Globals::GetTextMeshProFontSymbols("gold"), ""},
      {Globals::GetTextMeshProFontSymbols(""), ""},
      {Globals::GetSymbol(eLeague::ELEMENTAL, eElement::NONE), ""},
      {Globals::GetSymbol(eLeague::ELEMENTAL, eElement::ICE), "\u00bc"},
      {Globals::GetSymbol(eLeague::GOLD, eElement::ICE), "\u00a7"},
      {Globals::GetElementCurrencySymbol(eElement::DARKMATTER), "\u00b3"},
  };
  for (const auto& [symbol, expected] : kCases) EXPECT_EQ(symbol, expected);
}

TEST(Robots, AreKnownByPiecesOfTheirNames) {
  EXPECT_EQ(Globals::GetAnimName("zozavgold"), "zozav");
  EXPECT_EQ(Globals::GetAnimName("Zozav"), "robot");
  EXPECT_TRUE(Globals::IsAbilitySpecialRobot("pyrrhon"));
  EXPECT_FALSE(Globals::IsAbilitySpecialRobot("vantor"));
  EXPECT_EQ(Globals::GetGoldValue(1331), 1);
  EXPECT_EQ(Globals::GetGoldValue(-700), -1);
  EXPECT_EQ(Globals::GetShardsValueFromSilver(1998), 15);
}

}  // namespace
