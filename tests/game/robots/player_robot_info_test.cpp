#include "game/robots/player_robot_info.h"

#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/purse/user_data.h"
#include "tests/game/robots/catalogue.h"

namespace {

class PlayerRobotTest : public CatalogueTest {
 protected:
  PlayerRobotTest() { Catalogue(); }
  static eBodyPartType Part(size_t part) { return static_cast<eBodyPartType>(part); }
  /// Of six parts of Hexley's in this league, in slot 0.
  static void Build(eLeague league, int stage) {
    std::array<std::string, 6> parts;
    parts.fill("hexley");
    for (size_t part = 0; part < 6; ++part) {
      COwnedPartsInfo::Instance().AddPartInOwnedList("hexley", Part(part), league, eElement::NONE);
      COwnedPartsInfo::Instance().UpgradePartToStage("hexley", Part(part), 0, stage);
    }
    Globals::CreateNewByorRobot(0, parts, {}, {}, {}, "Iron Lady|");
  }
};

TEST_F(PlayerRobotTest, HasTheUpgradesOfAnOwnedRobot) {
  COwnedRobotsInfo& owned = COwnedRobotsInfo::Instance();
  owned.AddRobotInOwnedList("hexley", eLeague::SILVER);
  PlayerRobotInfo robot("hexley");
  EXPECT_EQ(robot.m_eRobotAbility, eRobotAbility::None);
  EXPECT_EQ(robot.IsAbilityActive(), eLeague::NONE);
  EXPECT_EQ(robot.eSpLevel, eSP_LEVEL::LEVEL_2) << "a new silver robot counts 42 upgrades";
  const int rank = robot.MyAPS().Rank();

  owned.UpgradeRobotToStage("hexley", 7);
  robot.UpdateAps();
  EXPECT_GT(robot.MyAPS().Rank(), rank);
  EXPECT_EQ(robot.eSpLevel, eSP_LEVEL::LEVEL_3);
  EXPECT_EQ(robot.IsAbilityActive(), eLeague::SILVER);
  const CRobot* silver = Catalogue().GetRobotInfo("hexley", eLeague::SILVER);
  EXPECT_EQ(PlayerRobotInfo("hexley").m_eRobotAbility, silver->m_eAbility);

  for (const auto& [upgrades, stage] : {std::pair(41, eSP_LEVEL::LEVEL_1),
                                        {42, eSP_LEVEL::LEVEL_2},
                                        {83, eSP_LEVEL::LEVEL_2},
                                        {84, eSP_LEVEL::LEVEL_3}}) {
    EXPECT_EQ(robot.GetRobotStage(upgrades), stage) << upgrades;
  }
  EXPECT_EQ(PlayerRobotInfo("vantor").GetUpgradeCount(), 0) << "he doesn't have it";
}

TEST_F(PlayerRobotTest, IsBuiltFromPartsAndLasts) {
  Build(eLeague::GOLD, 7);
  UserData& player = UserData::Instance();
  player.SetPlayerRobotName("Custom_Robot_1_0");
  EXPECT_EQ(player.PlayerRobotName(), "custom_robot_1_0");

  COwnedPartsInfo::ReInit();
  player.Init();
  ASSERT_TRUE(player.m_objSelectedRobot);
  PlayerRobotInfo& robot = *player.m_objSelectedRobot;
  EXPECT_EQ(robot.m_strRobotDisplayName, "Iron Lady");
  EXPECT_EQ(robot.CustomRobotData->m_custom_robot_part_info[5], "hexley");
  EXPECT_EQ(robot.CustomRobotData->m_custom_robot_anim_info[5], "ruvuzod");
  EXPECT_EQ(robot.GetUpgradeCount(), 6 * (7 + 14));
  EXPECT_GT(robot.MyAPS().Rank(), 0);
  EXPECT_EQ(robot.IsAbilityActive(), eLeague::GOLD);

  COwnedPartsInfo::Instance().UpgradePartToStage("hexley", eBodyPartType::L_LEGS, 0, 6);
  EXPECT_EQ(robot.IsAbilityActive(), eLeague::NONE);
  COwnedPartsInfo::Instance().UpgradePartToStage("hexley", eBodyPartType::L_LEGS, 0, 7);
  COwnedPartsInfo::Instance().TransformPart("hexley", eBodyPartType::TORSO, 0, eElement::NONE);
  COwnedPartsInfo::Instance().UpgradePartToStage("hexley", eBodyPartType::TORSO, 0, 7);
  EXPECT_EQ(robot.IsAbilityActive(), eLeague::NONE) << "one part is in another league";

  CustomPlayerPref::DeleteKey("CUSTOM_ROBOT_0");
  player.Init();
  EXPECT_EQ(player.PlayerRobotName(), "");
  EXPECT_FALSE(player.m_objSelectedRobot);
}

TEST_F(PlayerRobotTest, IsSelectedOnlyIfThePlayerHasIt) {
  UserData& player = UserData::Instance();
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("hexley", eLeague::BRONZE);
  Build(eLeague::BRONZE, 0);
  player.SetPlayerRobotName("Hexley");
  for (const char* robot : {"", "vantor", "custom_robot_1_7", "custom_robot", "custom_robot_1_x"}) {
    player.SetPlayerRobotName(robot);
    EXPECT_EQ(player.PlayerRobotName(), "hexley") << robot;
    EXPECT_EQ(player.m_objSelectedRobot->m_strRobotName, "hexley") << robot;
    EXPECT_EQ(CustomPlayerPref::GetString("SelectedRobotName"), "hexley") << robot;
  }
}

}  // namespace
