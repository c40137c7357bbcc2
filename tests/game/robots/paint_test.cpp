#include "game/robots/color_pack_info.h"
#include "game/robots/color_properties.h"
#include "game/robots/robot_color_pack_info.h"
#include "game/state/save/custom_player_pref.h"
#include "tests/game/robots/catalogue.h"

namespace {

using Paint = CatalogueTest;

TEST_F(Paint, PacksHaveThePriceOfTheRobotThatWasAskedForLast) {
  WriteTable("paint_shop/color_packs.txt",
             "3\n1500\n 4\r\n2500\nCOMMON_COLOR_PACK_1,255,0,51,0,0,0,1,2,3\n\nCOMMON_COLOR_PACK_1,0,0,0,0,0,0,0,0,0\n"
             "# no comment\n#\nPREMIUM_COLOR_PACK_1,0,0,0,0,0,0,0,0,0,vantor,15,-1\n"
             "PREMIUM_COLOR_PACK_2,0,0,0,0,0,0,0,0,0,custom_robot,16,20\n#EOF\nanything");
  ColorPackInfo& packs = ColorPackInfo::Instance();
  const std::string errors = Errors();
  EXPECT_EQ(std::count(errors.begin(), errors.end(), '\n'), 2) << errors;

  const auto forVantor = packs.GetColorPacksForRobot("vantor");
  ASSERT_EQ(forVantor.size(), 2u);
  EXPECT_EQ(forVantor[0]->m_objColor1, (Color{1, 0, 0.2f, 1}));
  EXPECT_EQ(forVantor[0]->m_objPriceInCoins, 2500);
  EXPECT_EQ(forVantor[1]->m_objPriceInCash, 15);
  EXPECT_EQ(packs.GetColorPacksForRobot("custom_robot_1_2").back()->m_objPriceInCoins, 20);
  EXPECT_EQ(packs.GetColorPack(COLOR_PACK_ID::COMMON_COLOR_PACK_1).m_objPriceInCoins, 1500);
  EXPECT_EQ(packs.GetColorPacksForRobot("hexley").size(), 1u);
  EXPECT_EQ(packs.GetColorPack(COLOR_PACK_ID::PREMIUM_COLOR_PACK_9).m_objPackId, COLOR_PACK_ID::DEFAULT_COLOR);
}

TEST_F(Paint, FinishesOfEachMaterial) {
  WriteTable("paint_shop/materialpropertiesdata.txt",
             "robot_name_start,vantor\nu2,1,2,3,4,5,6,7,8,9.5\nu0,9,9,9,9,9,9,9,9,9\nrobot_name_end\n");
  const auto reflection = [](const char* robot, eMaterialIndex material, eTextureType finish) {
    const auto values = ColorProperties::Instance().GetMaterialPropertyValues(robot, material, finish);
    return values ? values->reflect_value : -1;
  };
  EXPECT_EQ(reflection("vantor", eMaterialIndex::U0, eTextureType::GLOSSY), 6) << "lines count, not their digits";
  EXPECT_EQ(reflection("vantor", eMaterialIndex::U0, eTextureType::MATTE), 9.5f);
  EXPECT_EQ(reflection("vantor", eMaterialIndex::U2, eTextureType::MATTE), -1);
  EXPECT_EQ(reflection("vantor", eMaterialIndex::U0, eTextureType::NO_PAINT), -1);
  EXPECT_EQ(reflection("hexley", eMaterialIndex::U0, eTextureType::MATTE), -1);
}

TEST_F(Paint, OnlyBoughtColorsStay) {
  using Option = eRobotBodyColorOptions;
  RobotColorPackInfo robot("vantor");
  EXPECT_TRUE(robot.IsAllDefaultColorSet());
  robot.GetMainColorProperties() = {Option::MAIN_COLOR, COLOR_PACK_ID::COMMON_COLOR_PACK_1, 2};
  robot.GetSecondColorProperties().m_objColorPackId = COLOR_PACK_ID::PREMIUM_COLOR_PACK_1;
  EXPECT_TRUE(robot.IsNonPurchasedColorPackSet());
  robot.AddColorPackToOwnedList(COLOR_PACK_ID::COMMON_COLOR_PACK_1);
  robot.AddColorPackToOwnedList(COLOR_PACK_ID::COMMON_COLOR_PACK_1);
  robot.SaveAppliedColorProperties();
  EXPECT_TRUE(robot.IsDefaultColorSet(Option::SECOND_COLOR)) << "it was not bought";
  EXPECT_FALSE(robot.IsNonPurchasedColorPackSet());
  EXPECT_FALSE(robot.IsAllAppliedColorsPurchased()) << "own colours are not bought";
  EXPECT_EQ(CustomPlayerPref::GetString("Key_MainColor_Property_vantor"), "COMMON_COLOR_PACK_1,2");
  EXPECT_EQ(CustomPlayerPref::GetString("Key_SecondColor_Property_vantor"), "");
  EXPECT_EQ(CustomPlayerPref::GetString("Key_ThirdColor_Property_vantor"), "DEFAULT_COLOR,1");
  EXPECT_EQ(CustomPlayerPref::GetString("vantor_Owned_ColorPacks"), "COMMON_COLOR_PACK_1,COMMON_COLOR_PACK_1,");

  EXPECT_TRUE(RobotColorPackInfo("vantor").IsAllDefaultColorSet()) << "opponents don't wear the player's paint";
  CustomPlayerPref::SetString("vantor_Owned_ColorPacks", "COMMON_COLOR_PACK_1,COMMON_COLOR_PACK_99,", true);
  CustomPlayerPref::SetString("Key_ThirdColor_Property_vantor", "COMMON_COLOR_PACK_1", true);
  RobotColorPackInfo players("vantor");
  players.ReadDataFromPrefs();
  EXPECT_TRUE(players.IsColorPackPurchased(COLOR_PACK_ID::COMMON_COLOR_PACK_1));
  EXPECT_EQ(players.GetMainColorProperties().m_objColorIndex, 2);
  EXPECT_TRUE(players.IsDefaultColorSet(Option::THIRD_COLOR)) << "broken entries are no colour";
  const ColorPack& pack = ColorPackInfo::Instance().GetColorPack(COLOR_PACK_ID::COMMON_COLOR_PACK_1);
  EXPECT_EQ(players.MainColor(), pack.m_objColor2);
  EXPECT_EQ(RobotColorPackInfo::GetColorValue(pack.m_objPackId, 4), pack.m_objColor1);
}

TEST_F(Paint, FinishOfARobot) {
  RobotColorPackInfo::GetDefaultTextureType = [](const std::string& robot) {
    return robot == "hexley" ? eTextureType::GLOSSY : eTextureType::METALLIC;
  };
  const char* key = "Key_Selected_Texture_Hexley";
  RobotColorPackInfo robot("Hexley");
  EXPECT_EQ(robot.SelectedTexture(), eTextureType::GLOSSY);
  EXPECT_FALSE(CustomPlayerPref::HasKey(key));
  robot.SetSelectedTexture(eTextureType::METALLIC);
  EXPECT_EQ(robot.SelectedTexture(), eTextureType::METALLIC) << "the first one he chooses";
  robot.SetSelectedTexture(eTextureType::MATTE);
  EXPECT_EQ(RobotColorPackInfo("Hexley").SelectedTexture(), eTextureType::MATTE);
  robot.SetSelectedTexture(eTextureType::NO_PAINT);
  EXPECT_EQ(robot.SelectedTexture(), eTextureType::METALLIC);
  EXPECT_EQ(CustomPlayerPref::GetInt(key), 0);
}

}  // namespace
