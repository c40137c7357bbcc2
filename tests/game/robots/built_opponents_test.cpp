#include "game/robots/built_robots.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "tests/game/robots/catalogue.h"

namespace {

class BuiltOpponentsTest : public CatalogueTest {
 protected:
  BuiltOpponentsTest() {
    Catalogue();
    Globals::CurrTutorialState = eTutorialStates::UPGRADE_INTRO;
  }
  /// A row with these parts, or with one part six times.
  static std::string Row(const std::string& code, const std::string& parts, const std::string& moves,
                         const std::string& paint = "random,random,random,random") {
    const auto repeated = [](const std::string& word, int count) {
      std::string text = word;
      for (int i = 1; i < count && word.find(',') == word.npos; ++i) text += "," + word;
      return text;
    };
    return fmt::format("{},2,Name,100-20-0.5,{},{},{}\n", code, repeated(parts, 6), repeated(moves, 11), paint);
  }
  static CustomRobotData Generate(const char* type, eLeague league = eLeague::NONE) {
    return *Globals::GenerateCustomRobot(eTier::UW1, type, league)->CustomRobotData;
  }
  static void SelectStockRobot(const std::string& name, eLeague league) {
    COwnedRobotsInfo::Instance().AddRobotInOwnedList(name, league);
    UserData::Instance().m_objSelectedRobot = std::make_shared<PlayerRobotInfo>(name);
  }
};

TEST_F(BuiltOpponentsTest, FollowTheirRow) {
  WriteTable("game_modes/customrobot.txt",
             Row("CR63", "hexley-BRONZE", "ruvuzod") +
                 Row("CR01",
                     "hexley-gold,vantor-Elemental,vantor-elemental_ICE,vantor-Elemental_random,"
                     "vantor-Elemental_random,random-random",
                     "random", "matte,common_color_pack_3-2,random,random") +
                 Row("CR02", "copy-copy", "copy"));
  for (int i = 0; i < 20; ++i) {
    const auto robot = Globals::GenerateCustomRobot(eTier::UW1, "cr01", eLeague::PLATINUM);
    const CustomRobotData& data = *robot->CustomRobotData;
    EXPECT_EQ(robot->RobotName(), "custom_robot_3_11");
    EXPECT_EQ(robot->MyAPS().Rank(), 16);
    EXPECT_EQ(robot->m_objRobotColorPackInfo.SelectedTexture(), eTextureType::MATTE);
    EXPECT_EQ(robot->m_objRobotColorPackInfo.GetMainColorProperties().m_objColorPackId,
              COLOR_PACK_ID::COMMON_COLOR_PACK_3);
    EXPECT_EQ(robot->m_objRobotColorPackInfo.GetMainColorProperties().m_objColorIndex, 2);
    EXPECT_EQ(data.m_custom_robot_part_league[0], eLeague::GOLD);
    EXPECT_EQ(data.m_custom_robot_part_element[0], eElement::NONE);
    EXPECT_EQ(data.m_custom_robot_part_element[1], eElement::FIRE);
    EXPECT_EQ(data.m_custom_robot_part_element[2], eElement::ICE);
    EXPECT_EQ(data.m_custom_robot_part_element[3], data.m_custom_robot_part_element[4]);
    EXPECT_NE(data.m_custom_robot_part_element[3], eElement::NONE);
    EXPECT_EQ(data.m_custom_robot_part_league[5], eLeague::PLATINUM);
    EXPECT_NE(data.m_custom_robot_part_info[5], "zaroriz") << "the last one is never drawn";
    EXPECT_TRUE(Catalogue().GetPartInfo(data.m_custom_robot_part_info[5], eBodyPartType::HEAD, eLeague::GOLD));
  }

  // "copy" without a selected robot is chance, and so is the league of a robot that the player does not own.
  EXPECT_LE(Generate("CR02").m_custom_robot_part_league[0], eLeague::GOLD);
  SelectStockRobot("kordath", eLeague::PLATINUM);
  const CustomRobotData copy = Generate("CR02");
  EXPECT_EQ(copy.m_custom_robot_part_info[3], "kordath");
  EXPECT_EQ(copy.m_custom_robot_part_league[3], eLeague::PLATINUM);
  EXPECT_EQ(copy.m_custom_robot_anim_info[5], "kordath");
  EXPECT_EQ(copy.m_custom_robot_anim_info[6], "common") << "where a stock robot has its heavy moves from";

  EXPECT_EQ(Errors(), "");
  EXPECT_EQ(Generate("CR99").m_custom_robot_part_info[0], "hexley") << "the first row stands in";
  EXPECT_NE(Errors(), "");
  Globals::CurrTutorialState = eTutorialStates::TITLE_GAME_INTRODUCTION;
  EXPECT_EQ(Generate("CR01").m_custom_robot_part_info[1], "hexley") << "new players meet only one";
}

TEST_F(BuiltOpponentsTest, AllRowsOfTheGameCanBeBuilt) {
  SelectStockRobot("vantor", eLeague::SILVER);
  for (const char* type : {"CR01", "CR02", "CR03", "CR04", "CR05", "CR21", "CR31", "CR32", "CR33", "CR34",
                           "CR35", "CR36", "CR37", "CR38", "CR41", "CR42", "CR43", "CR63", "CR81", "CR91"}) {
    EXPECT_TRUE(Generate(type).IsRobotCreationComplete()) << type;
  }
  EXPECT_EQ(Globals::BuildCustomRobot("CR01")->AISheetName(), "AIEasy") << "beginners must be able to win";
  EXPECT_EQ(Globals::BuildCustomRobot("CR91")->AISheetName(), "AIHard");
  EXPECT_EQ(Errors(), "");
}

TEST_F(BuiltOpponentsTest, ElementsAgainstThePlayers) {
  RobotInfo player("custom_robot_1_0");
  player.CustomRobotData = std::make_shared<CustomRobotData>();
  EXPECT_EQ(Globals::GetConditionalElement(player, eRpsElementCond::ADV), eElement::NONE);
  Globals::GenerateElementalParts(*player.CustomRobotData, eElement::FIRE, 2, eRobotCategory::CAT_3);
  EXPECT_EQ(player.CustomRobotData->GetElementPartsCount(), 2);
  EXPECT_EQ(player.CustomRobotData->GetTotalPartCount(), 2);
  EXPECT_EQ(Globals::GetConditionalElement(player, eRpsElementCond::ADV), eElement::ICE);
  EXPECT_EQ(Globals::GetConditionalElement(player, eRpsElementCond::DISADV), eElement::DARKMATTER);
  EXPECT_EQ(Globals::GetConditionalElement(player, eRpsElementCond::N_OPP), eElement::ELECTRIC);
}

}  // namespace
