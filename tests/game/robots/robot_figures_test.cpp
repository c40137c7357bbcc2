/*
 * Checks which picture stands for a robot the player has built. A robot is put together in memory,
 * asked for its picture before and after snapshots are saved for its slot, and compared with the
 * portraits the game ships. A saved snapshot wins on the bar and in Of(), while FaceOf() keeps to
 * the portrait.
 */
#include "game/robots/robot_figures.h"

#include "engine/render/picture.h"
#include "game/arena/hud/hud_screen.h"
#include "game/robots/robot_info.h"
#include "game/state/utility_pictures.h"
#include "tests/game/robots/catalogue.h"

namespace {

class RobotFiguresTest : public CatalogueTest {
 protected:
  // Part 0 alone gets the given head and the other parts stay vantor, so a portrait of hexley can
  // only have come from the head.
  static RobotInfo Built(const std::string& head, const std::string& name = "Scrapjack",
                         eElement element = eElement::NONE) {
    RobotInfo robot("vantor");
    robot.m_bIsCustomRobot = true;
    robot.CustomRobotData = std::make_shared<CustomRobotData>();
    robot.CustomRobotData->m_custom_robot_slot = 1;
    robot.CustomRobotData->m_custom_robot_display_name = name;
    robot.CustomRobotData->m_custom_robot_part_info.fill("vantor");
    robot.CustomRobotData->m_custom_robot_part_info[0] = head;
    robot.CustomRobotData->m_custom_robot_part_element.fill(element);
    return robot;
  }
};

TEST_F(RobotFiguresTest, WhoHasNoPhotoShowsTheFaceOfHisHead) {
  const RobotInfo robot = Built("hexley");
  const auto face = Utility::GetRobotPortrait("hexley");
  const auto onBar = [&] { return HUDScreen::PortraitOf(robot, ePlayerType::USER_ROBOT); };
  EXPECT_EQ(onBar(), face) << "the save may come from another device";
  EXPECT_EQ(RobotFigures::Of(robot), face);
  for (const auto type : {eSnapshotType::ICON, eSnapshotType::PORTRAIT}) {
    Utility::SaveRobotSnapshot(1, type, *Picture::Make(8, 8));
  }
  EXPECT_EQ(RobotFigures::FaceOf(robot), face);
  EXPECT_EQ(onBar()->Width(), 8);
  EXPECT_NE(RobotFigures::Of(robot), face);
}

TEST_F(RobotFiguresTest, StrangersHaveAFaceToo) {
  EXPECT_EQ(RobotFigures::FaceOf(Built("robot of a later version")), Utility::GetRobotPortrait("custom"));
  // The display name Voriv outweighs the hexley head here, and the element picks the variant:
  // ELECTRIC has a portrait of its own, DARKMATTER gets the plain one.
  const RobotInfo dark = Built("hexley", "Voriv", eElement::DARKMATTER);
  const RobotInfo charged = Built("hexley", "Voriv", eElement::ELECTRIC);
  EXPECT_EQ(RobotFigures::FaceOf(dark), Utility::GetRobotPortrait("voriv"));
  EXPECT_EQ(RobotFigures::FaceOf(charged), Utility::GetRobotPortrait("voriv_electric"));
}

}  // namespace
