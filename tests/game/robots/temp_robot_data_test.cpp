#include "game/robots/temp_robot_data.h"

#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts.h"
#include "game/robots/player_robot_info.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "tests/game/robots/catalogue.h"

namespace {

using namespace CustomPlayerPref;

/// The player's robot in slot 0 has a torso alone.
class TempRobotDataTest : public CatalogueTest {
 protected:
  TempRobotDataTest() {
    Catalogue();
    CustomRobotData robot;
    robot.m_custom_robot_part_info[1] = "vantor";
    CustomRobotHandler::Instance().SaveCustomRobot(std::make_shared<CustomRobotData>(robot));
    OwnedParts::Instance().AddPartInOwnedList("hexley", eBodyPartType::HEAD, eTier::UW1, 1);
    UserData::Instance().SetPlayerRobotName(robot.CustomRobotName());
  }
  static std::array<std::string, 6> Parts() {
    return CustomRobotHandler::Instance().GetCustomRobotInfo(0)->m_custom_robot_part_info;
  }
};

TEST_F(TempRobotDataTest, WaitingPartsFillEmptyPlaces) {
  SetString("Temp_Parts_Data", "hexley,kordath,,,,,", true);
  SetInt("Temp_Slot_Index", 0, true);
  TempRobotData::Instance().UpdateCustomRobotDataFromTempData();
  EXPECT_EQ(Parts(), (std::array<std::string, 6>{"hexley", "vantor"}));
  EXPECT_EQ(UserData::Instance().m_objSelectedRobot->CustomRobotData->m_custom_robot_part_info[0], "hexley");
  EXPECT_FALSE(OwnedParts::Instance().IsPartAvailable("hexley", eBodyPartType::HEAD, eTier::UW1)) << "it is worn";
  EXPECT_EQ(GetString("Temp_Parts_Data"), ",kordath,,,,,");
  EXPECT_EQ(GetInt("Temp_Slot_Index"), -1);
}

TEST_F(TempRobotDataTest, NothingWaitsInANewSaveNorForARobotThatIsGone) {
  TempRobotData& waiting = TempRobotData::Instance();
  EXPECT_FALSE(waiting.IsDataAvailableInPrefs());
  waiting.UpdateCustomRobotDataFromTempData();
  EXPECT_FALSE(HasKey("Temp_Parts_Data"));

  SetString("Temp_Parts_Data", "hexley,,,,,,", true);
  SetInt("Temp_Slot_Index", 3, true);
  waiting.UpdateCustomRobotDataFromTempData();
  EXPECT_FALSE(waiting.IsDataAvailableInPrefs());
  EXPECT_EQ(GetString("Temp_Parts_Data"), ",,,,,,");
  EXPECT_EQ(Parts()[0], "");
}

}  // namespace
