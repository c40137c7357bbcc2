#include "game/garage/garage_calls.h"

#include "game/reports/payment.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/model/custom_robot.h"
#include "game/state/purse/user_data.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"
#include "tests/game/home/home_test.h"

namespace {

using Garage = HomeTest;

std::shared_ptr<CustomRobotData> Build(int slot) {
  auto robot = std::make_shared<CustomRobotData>();
  robot->m_custom_robot_slot = slot;
  robot->m_custom_robot_part_info.fill("hexley");
  CustomRobotHandler::Instance().SaveCustomRobot(robot);
  return robot;
}

TEST_F(Garage, WorksOnTheSelectedRobotAndNotOnOneLeftUnfinished) {
  const auto old = Build(0);
  MainController::m_objCustomRobotData = old;
  MainController::m_objCustomRobot = std::make_shared<CustomRobot>(old, "");
  UserData::Instance().SetPlayerRobotName(Build(1)->CustomRobotName());
  EXPECT_EQ(GarageCalls::TakeSelectedRobot(), UserData::Instance().m_objSelectedRobot);
  EXPECT_EQ(MainController::m_objCustomRobotData->m_custom_robot_slot, 1);
  EXPECT_TRUE(MainController::bIsEditRobot);
  EXPECT_EQ(MainController::m_objCustomRobot->GetRobotTransform()->Name(), "custom_robot_1_1");
}

TEST_F(Garage, LeadsBackToWhereThePlayerCameFrom) {
  EXPECT_FALSE(GarageCalls::LeaveThroughBackStack());
  Globals::PushScreen("", "pvp_screen", {}, "hello", eController::MENU_CONTROLLER, eController::PVP_CONTROLLER);
  EXPECT_TRUE(GarageCalls::LeaveThroughBackStack());
  EXPECT_EQ(Globals::NextLeveltoLoad, "hello");
  EXPECT_EQ(Globals::LastScreenInfo::m_CurrentScreen, "pvp_screen");
}

TEST(GaragePayment, TellsTheWalletEventWhatIsLeft) {
  UserData::Instance().m_objBalance.SetElementalCurrency(eElement::ICE, 30);
  EXPECT_EQ(Payment::Modules(eElement::ICE, 12).WalletEvent(PlayerWalletEvents::EDIT).GetSubEvent(),
            "EDIT;;;;;;;;;;;;;;1;Sink;7;12;30;;;Region1;0;NPU;;;");
}

}  // namespace
