#include "engine/app/window.h"
#include "engine/audio/sound.h"
#include "engine/render/picture.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/robots/custom_robot_data.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robot_color_pack_info.h"
#include "game/robots/robot_figures.h"
#include "game/state/globals.h"
#include "game/state/purse/user_data.h"
#include "game/state/utility_pictures.h"
#include "tests/game/home/home_test.h"

namespace {

using BuiltRobot = HomeTest;

TEST_F(BuiltRobot, IsSavedWithItsVoiceAndSelected) {
  Window::Open(true, {}, {320, 180});
  auto robot = std::make_shared<CustomRobotData>();
  robot->m_custom_robot_slot = 2;
  robot->m_custom_robot_part_info.fill("hexley");
  MainController::m_objCustomRobotData = robot;
  Menu().tempVOClip = std::make_shared<Sound>("voice", std::vector<float>(100), 1, 8000);
  Menu().bIsVORecorded = true;
  Menu().SaveBYOR();

  EXPECT_TRUE(CustomRobotHandler::Instance().GetCustomRobotInfo(2)->IsRobotCreationComplete());
  EXPECT_EQ(UserData::Instance().PlayerRobotName(), robot->CustomRobotName());
  EXPECT_TRUE(MainController::m_objCustomRobot->GetRobotTransform());
  EXPECT_TRUE(Menu().IsVOSoundExist(2));
  EXPECT_FALSE(Menu().IsVOSoundExist(1));

  Seconds(0.5f);
  for (const auto& [type, size] : {std::pair(eSnapshotType::PORTRAIT, 512), {eSnapshotType::ICON, 128}}) {
    ASSERT_TRUE(Utility::IsRobotSnapshotExists(2, type));
    const auto photo = Utility::GetRobotSnapshot(2, type);
    EXPECT_EQ(photo->Width(), size);
    EXPECT_EQ(photo->At(size / 2, size / 2).a, 1) << "the robot";
    EXPECT_EQ(photo->At(3, size - 4).a, 0) << "nothing around it";
  }
}

TEST_F(BuiltRobot, WhoWasNeverPhotographedIsWhenTheMenuShowsHim) {
  Window::Open(true, {}, {320, 180});
  std::vector<std::shared_ptr<Picture>> figures;
  for (const int slot : {3, 4}) {
    const auto robot = std::make_shared<CustomRobotData>();
    robot->m_custom_robot_slot = slot;
    robot->m_custom_robot_part_info.fill("hexley");
    CustomRobotHandler::Instance().SaveCustomRobot(robot);
    figures.push_back(RobotFigures::Of(PlayerRobotInfo(robot->CustomRobotName())));
  }
  const std::string face = Utility::GetRobotPortrait("hexley")->ToPng();
  EXPECT_EQ(figures[0]->ToPng(), face);
  Frame();
  EXPECT_NE(figures[0]->ToPng(), face);
  EXPECT_EQ(figures[1]->ToPng(), face) << "one at a time";
  Seconds(0.5f);
  for (const auto& figure : figures) {
    const int width = figure->Width(), height = figure->Height();
    EXPECT_EQ(figure->At(width / 2, height / 2).a, 1) << "the robot";
    EXPECT_EQ(figure->At(2, 2).a, 0) << "no background";
  }
  EXPECT_FALSE(FindObject("custom_robot_1_3")) << "it only sat for the photo";
}

TEST_F(BuiltRobot, StandsInTheSameLightOnEachPhoto) {
  Window::Open(true, {}, {320, 180});
  Frame();  // wears the metal
  const auto photo = [](int slot) {
    const auto robot = std::make_shared<CustomRobotData>();
    robot->m_custom_robot_slot = slot;
    robot->m_custom_robot_part_info.fill("kordath");
    CustomRobotHandler::Instance().SaveCustomRobot(robot);
    const auto figure = RobotFigures::Of(PlayerRobotInfo(robot->CustomRobotName()));
    Seconds(0.5f);
    return figure->ToPng();
  };
  const std::string alone = photo(0);
  CustomRobot other("brackmoor", Globals::BYORCubemapName);
  EXPECT_TRUE(photo(1) == alone) << "the shadow of who stands in the ring";
  GameController::Instance().UGUIScreenManagerHandle()->EnablePrefightCamera(true);
  EXPECT_TRUE(photo(2) == alone) << "the lamps of another stage";
}

TEST_F(BuiltRobot, IsPhotographedAnewWithOtherPartsAndPaint) {
  Window::Open(true, {}, {320, 180});
  const auto robot = std::make_shared<CustomRobotData>();
  const auto photo = [&robot] {
    CustomRobotHandler::Instance().SaveCustomRobot(robot);
    const auto figure = RobotFigures::Of(PlayerRobotInfo(robot->CustomRobotName()));
    Seconds(0.5f);
    return figure->ToPng();
  };
  robot->m_custom_robot_part_info.fill("hexley");
  const std::string first = photo();
  robot->m_custom_robot_part_info.fill("vantor");
  const std::string withOtherParts = photo();
  EXPECT_NE(withOtherParts, first);

  RobotColorPackInfo paint(robot->CustomRobotName());
  paint.GetMainColorProperties().m_objColorPackId = COLOR_PACK_ID::COMMON_COLOR_PACK_3;
  paint.SaveAppliedColorForBodyColorType(eRobotBodyColorOptions::MAIN_COLOR);
  EXPECT_NE(photo(), withOtherParts);
}

TEST_F(BuiltRobot, PartsTellHowToGetThem) {
  const std::pair<const char*, const char*> cases[] = {{"RO_hexley", "Unlocked with HEXLEY"},
                                                       {"TM_1_F3", "Unlocked at Tournament Fight 4"},
                                                       {"TA_0_F0", "Unlocked at Time attack Fight 1"},
                                                       {"TM_1", ""},
                                                       {"RO", ""},
                                                       {"None", ""},
                                                       {"", ""}};
  for (const auto& [condition, text] : cases) {
    EXPECT_EQ(MainController::GetMessageForUnlockedCondition(condition), text) << condition;
  }
}

}  // namespace
