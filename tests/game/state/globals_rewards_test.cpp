#include "game/state/globals_rewards.h"

#include <gtest/gtest.h>

#include "game/state/catalogue/starter_pack_item.h"
#include "game/state/purse/owned_anims.h"
#include "game/state/upper_game.h"

namespace {

using enum eRewardType;

std::string Read(const std::optional<RewardItem>& item) {
  return item ? fmt::format("{} {} {}", NameOf(item->m_type), item->m_name, item->m_quantity) : "nothing";
}

class ShownRewards : public testing::Test {
 protected:
  ShownRewards() {
    UpperGame::GetValueText = [](const std::string& key) { return key; };
  }
};

TEST_F(ShownRewards, HaveNamesAndPictures) {
  const std::tuple<RewardItem, const char*, const char*, const char*> kCases[] = {
      {{Legend, "kordath-gold"}, "KORDATH stage_text 3", "byor/legend_thumbnails/kordath", "gold"},
      {{Parts, "Kordath-r_hands-GOLD"}, "KORDATH R_HANDS\nGOLD_TEXT", "byor/thumbnails/2_kordath_r_hands", "gold"},
      {{Parts, "daraz-HEAD-ELEMENTAL-FIRE"}, "DARAZ HEAD\nFIRE_TEXT", "byor/thumbnails/3_daraz_head", "fire"},
      {{Parts, "daraz-TAIL-GOLD"}, "Empty", "", "platinum"},
      {{Boost, "FullDefense"}, "BOOST_FD", "menuprefabs/gacha_system/images/buff_fulldefense", "platinum"},
      {{Currency, "Coins"}, "SILVER_COINS_TEXT", "menuprefabs/gacha_system/images/coin", "platinum"},
      {{Modules, " ICE"}, "ice_text", "byor/modules_thumbnails/ice", "platinum"},
      {{Moves, "Vantor-WIN"}, "VANTOR win_header_txt", "menuprefabs/gacha_system/images/move_icon", "platinum"},
      {{Mod, "3_1"},
       "crit_dmg_to_health_header potency_2_text",
       "byor/mod_potion_thumbnails/mods/crit_dmg_to_health_potency_2",
       "platinum"},
      {{Core, "core"}, "robot_text cores_text", "byor/Crafting/question_mark", "platinum"},
      {{Core, "kordath"}, "KORDATH cores_text", "byor/Crafting/kordath_core", "platinum"},
      {{Box, "T1_BOSS"}, "Empty", "", "platinum"},
  };
  for (const auto& [item, name, picture, ground] : kCases) {
    EXPECT_EQ(Globals::GetRewardItemName(item), name);
    EXPECT_EQ(Globals::GetRewardImagePath(item), picture);
    EXPECT_EQ(Globals::GetRewardBgPath(item), fmt::format("byor/all_part_bg_thumbnail/{}_thumbnail", ground));
  }
}

TEST_F(ShownRewards, ComeFromChallengesAndMessages) {
  const std::pair<const char*, const char*> kChallenges[] = {
      {"C-500", "Currency coin 500"},
      {" g - 3", "Currency cash 3"},
      {"P-R_HANDS-Kordath-elemental-2", "Parts kordath-R_HANDS-ELEMENTAL-ELECTRIC 1"},
      {"P-R_HANDS-Kordath-GOLD-2", "Parts kordath-R_HANDS-GOLD 1"},
      {"P-HEAD-marrowick-0", "Parts marrowick-HEAD-BRONZE 1"},
      {"P-HEAD-marrowick", "nothing"},
      {"b_fh-3", "Boost fullhealth 3"},
      {"ice-4", "Modules ICE 4"},
      {"R-vantor", "Legend vantor-BRONZE 1"},
      {"C-abc", "Currency coin 0"},
      {"X-1", "nothing"},
  };
  for (const auto& [code, reward] : kChallenges) {
    EXPECT_EQ(Read(Globals::GetRewardItemFromChallengeReward(code)), reward) << code;
  }
  const std::array<const char*, 3> kMessages[] = {
      {"legend", "vantor,GOLD", "Legend vantor-GOLD 2"},
      {"robotpart", "Vantor,HEAD,ELEMENTAL,ICE", "Parts vantor-HEAD-ELEMENTAL-ICE 2"},
      {"currency", "gold", "Currency coin 2"},
      {"elementalcurrency", "fire", "Modules FIRE 2"},
      {"Steel", "steel", "Steel steel 2"},
      {"steel", "steel", "nothing"},
  };
  for (const auto& [type, item, reward] : kMessages) {
    EXPECT_EQ(Read(Globals::GetRewardItemFromInboxRwd(type, item, "2")), reward) << type;
  }
}

TEST_F(ShownRewards, ComeFromPacksOfTheStore) {
  using enum eStaterPackItemType;
  const std::pair<StarterPackItem, const char*> kCases[] = {
      {{PART, 1, {"HEAD", "Vantor", "silver", "NONE"}}, "Parts vantor-HEAD-SILVER 1"},
      {{BOOST, 5, {"FULL_HEALTH"}}, "Boost fullhealth 5"},
      {{COINS, 900, {}}, "Currency coin 900"},
      {{LEGENDROBOT, 1, {"KORDATH-GOLD"}}, "Legend KORDATH-GOLD 1"},
      {{SLOT, 1, {}}, "nothing"},
      {{BOOST, 1, {}}, "Boost  1"},
      {{ANIMATION, 2, {"WIN", "Vantor"}}, "Moves vantor-WIN 2"},
  };
  for (const auto& [item, reward] : kCases) EXPECT_EQ(Read(Globals::GetRewardItem(item)), reward);
  OwnedAnims::Instance().Initialize();
  const auto* move = OwnedAnims::Instance().GetOwnedAnim("vantor", eCustomRobotAnimTypes::WIN);
  ASSERT_TRUE(move) << "moves are given at once";
  EXPECT_EQ(move->m_iRemCnt, 2);
}

}  // namespace
