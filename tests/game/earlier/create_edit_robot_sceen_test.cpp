#include "game/menu/earlier_menu.h"
#include "game/robots/custom_robot_handler.h"
#include "tests/game/home/home_test.h"

namespace {

class CreateEditRobotSceen : public HomeTest {
 protected:
  CreateEditRobotSceen() { EarlierMenu::isOn = true; }
  static void Build(int slot) {
    auto robot = std::make_shared<CustomRobotData>();
    robot->m_custom_robot_part_info.fill("hexley");
    robot->m_custom_robot_part_index.fill(0);
    robot->m_custom_robot_slot = slot;
    CustomRobotHandler::Instance().SaveCustomRobot(robot);
  }
  /// Which buttons can be tapped.
  static std::string Open() {
    Menu().ShowScreen("CreateEditRobotSceen", true);
    Frame();
    const auto isOn = [](const char* name) { return FindObject(name)->Need<Button>().IsInteractable(); };
    return fmt::format("{}{}", isOn("create_robot_btn") ? "create " : "", isOn("edit_robot_btn") ? "edit" : "");
  }
};

TEST_F(CreateEditRobotSceen, OffersWhatThePlayerCanDoAndLeadsToTheGarage) {
  EXPECT_EQ(Open(), "create ");
  Build(0);
  EXPECT_EQ(Open(), "create edit");
  Menu().HandleBackKey();
  EXPECT_TRUE(FindObject("create_robot_btn")) << "it wants an answer";
  for (int slot = 1; slot >= 0; slot = CustomRobotHandler::Instance().GiveBYOREmptySlot()) Build(slot);
  EXPECT_EQ(Open(), "edit");
  Press("edit_robot_btn");
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::NEW_OWNED_ROBOT_SCREEN);
  EXPECT_FALSE(FindObject("create_robot_btn"));
}

}  // namespace
