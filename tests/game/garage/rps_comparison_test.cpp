#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/popup_type.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals.h"
#include "tests/game/career/career_screens.h"

namespace {

using enum eElement;

class RPSComparisonTest : public CareerScreens {
 protected:
  static CustomRobotData Build(eElement element) {
    CustomRobotData robot;
    for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
      const auto part = static_cast<eBodyPartType>(i);
      robot.m_custom_robot_part_info[i] = "hexley";
      robot.m_custom_robot_part_index[i] =
          COwnedPartsInfo::Instance().AddPartInOwnedList("hexley", part, eLeague::ELEMENTAL, element);
    }
    robot.m_custom_robot_anim_info.fill("hexley");
    robot.CalculateAPSnLeague();
    return robot;
  }
  static std::shared_ptr<RobotInfo> Opponent(eElement element) {
    auto robot = std::make_shared<RobotInfo>("hexley");
    robot->m_bIsCustomRobot = true;
    robot->CustomRobotData = std::make_shared<CustomRobotData>(Build(element));
    return robot;
  }
  static std::string TextOf(const char* label) {
    return Menu().GetPopupObject(ePopupType::RPS_COMPARISON_POPUP)->Need<Label>(label).Text();
  }
  static void TapPopup(const char* button) {
    Menu().GetPopupObject(ePopupType::RPS_COMPARISON_POPUP)->Need<Button>(button).Tap();
    Frame();
  }
};

TEST_F(RPSComparisonTest, OffersTheElementThatBeatsTheOpponents) {
  const auto robot = std::make_shared<CustomRobotData>(Build(ELECTRIC));
  CustomRobotHandler::Instance().SaveCustomRobot(robot);
  UserData::Instance().SetPlayerRobotName(robot->CustomRobotName());
  Open(ScreenNames::CAREER_SCREEN);
  Globals::playerRobot = UserData::Instance().m_objSelectedRobot;
  Globals::opponentRobot = Opponent(DARKMATTER);
  Menu().ShowCustomPopUp(ePopupType::RPS_COMPARISON_POPUP);
  Frame();

  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const int price = robot->GetConversionCost();
  purse.SetElementalCurrency(FIRE, price - 1);
  TapPopup("convert_btn");
  EXPECT_EQ(Globals::playerRobot->CustomRobotData->IsAnyPartElement(), ELECTRIC);
  const Object* popup = Menu().GetPopupObject(ePopupType::RPS_COMPARISON_POPUP);
  EXPECT_LT(FindObject("popup_message_screen")->Position().z, popup->Position().z) << "he can read why";
  purse.AddElementalCurrency(FIRE, 1);
  const std::string before = TextOf("rps_comparison_header");
  TapPopup("convert_btn");
  EXPECT_EQ(purse.Fire(), 0);
  EXPECT_TRUE(Globals::playerRobot->CustomRobotData->AllPartsElement(FIRE));
  EXPECT_NE(TextOf("rps_comparison_header"), before);
  EXPECT_FALSE(Menu().GetPopupObject(ePopupType::RPS_COMPARISON_POPUP)->Need("pricing_section").IsActive());
}

}  // namespace
