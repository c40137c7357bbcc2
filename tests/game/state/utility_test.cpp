#include <gtest/gtest.h>

#include "engine/animation/clip.h"
#include "engine/core/world.h"
#include "engine/render/picture.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/widget.h"
#include "game/effects/motion/utility_buttons.h"
#include "game/state/labels/utility_text.h"
#include "game/state/utility_geometry.h"
#include "game/state/utility_pictures.h"
#include "game/state/utility_scene.h"

namespace {

TEST(Utility, WritesTimesAsClocksDo) {
  using namespace Utility;
  const std::pair<std::string, const char*> kCases[] = {
      {getTimeMinAndSec(5), "00:05"},
      {getTimeMinAndSec(65.4f), "01:05"},
      {getTimeMinAndSec(3725), "02:05"},
      {getTimeMinAndSec(59.9999f), "01:00"},
      {getTimeMil(1.007f), "007"},
      {getTimeInSecFormat(5.4f), "05"},
      {getTimeInSecFormat(123.6f), "124"},
      {GetTimeRemainingText(90061), "1d:1h"},
      {GetTimeRemainingText(90061, true), "1D:1H"},
      {GetTimeRemainingText(86700, false, 2), "24h:05m"},
      {GetTimeRemainingText(125, false, 2), "02m:05s"},
      {GetTimeRemainingText(86399.9996), "24h:0m"},
      {GetTimeRemainingText(3661), "1h:1m"},
      {GetTimeRemainingText(3659), "60m:59s"},
      {GetTimeRemainingText(59.9994), "0m:59s"},
      {GetTimeRemainingText(-90), "-1m:-30s"},
  };
  for (const auto& [written, expected] : kCases) EXPECT_EQ(written, expected);
}

TEST(Utility, ComparesVersionsByTheirNumbers) {
  const std::tuple<const char*, const char*, int> kCases[] = {
      {"1,10", "1.9", 1},  {"2.0", "2.0", 0},        {"1.2", "1.2.0", -1},         {"1.2.0", "1.2", 1},
      {"2", "1.0", -1},    {"null", "1.0.99", -1},   {"1.0", "null", -1},          {"1.-1", "1.0", -1},
      {"1.2.", "1.0", -1}, {"1.2.3.4.5", "1.0", -1}, {"99999999999.0", "1.0", -1},
  };
  for (const auto& [a, b, expected] : kCases) EXPECT_EQ(Utility::CompareVersions(a, b), expected) << a << " " << b;
}

TEST(Utility, WritesTitlesAndColours) {
  EXPECT_EQ(Utility::ToTitleCase("the iron RAM, don't sTOP écran"), "The Iron RAM, Don't Stop Écran");
  EXPECT_EQ(Utility::ConvertUGUIColorTag("[#F8C949]a[#F8C949ff]b[#F8C949f]c[#]d[#F8C94G]"),
            "<color=#F8C949>a<color=#F8C949ff>b[#F8C949f]c[#]d[#F8C94G]");
}

TEST(Utility, HealthRunsFromRedToGreen) {
  const std::pair<float, Color> kCases[] = {{-3, {1, 0, 0, 1}},
                                            {0.25f, {1, 0.46078432f, 0.0078431375f, 1}},
                                            {0.5f, {1, 0.92156863f, 0.015686275f, 1}},
                                            {7, {0, 1, 0, 1}},
                                            {NAN, {1, 0, 0, 1}}};
  for (const auto& [progress, expected] : kCases) EXPECT_EQ(Utility::GetHealthBarColor(progress), expected) << progress;
}

TEST(Utility, ShufflesEachNumberOnce) {
  std::vector<int> numbers = Utility::GenerateRandomIntArray(50);
  EXPECT_FALSE(std::ranges::is_sorted(numbers));
  std::ranges::sort(numbers);
  for (int i = 0; i < 50; ++i) EXPECT_EQ(numbers[static_cast<size_t>(i)], i);
  EXPECT_TRUE(Utility::GenerateRandomIntArray(-1).empty());
}

TEST(Utility, FindsBonesAndTakesTheirPositionsFromClips) {
  Object* model = Object::Make("model");
  Object* pelvis = Object::Make("Robot", model);
  Object* spine = Object::Make("Robot Spine", pelvis);
  Object::Make("Weapon Dummy Robot", spine);
  Object* second = Object::Make("Robot Spine", model);
  EXPECT_EQ(Utility::FindTransform(model, "Robot Spine"), spine) << "depth-first";
  EXPECT_EQ(Utility::FindTransform(model, "model"), model);
  EXPECT_EQ(Utility::FindTransform(nullptr, "model"), nullptr);
  EXPECT_EQ(Utility::GetCompleteBoneNameInHierarchy(model, spine), "model/Robot/Robot Spine");

  Clip clip;
  for (const char* path :
       {"", "Robot", "Robot/Robot Spine", "Robot/Robot Spine/Weapon Dummy Robot", "Robot Spine", "Tail"}) {
    clip.nodes.push_back({path, {glm::vec3(1)}, {}, {}});
  }
  Utility::ClearPositionCurveRecursively(model, "", clip);
  std::string left;
  for (const Clip::Node& node : clip.nodes) left += node.positions.empty() ? "" : node.path + ";";
  EXPECT_EQ(left, "Robot;Robot/Robot Spine/Weapon Dummy Robot;Tail;");
  EXPECT_EQ(second->Parent(), model);
}

TEST(Utility, ButtonsSlideInWhileTapsWait) {
  const auto arePassing = [] { return Taps::ArePassing(Kit::Canvas) && Taps::ArePassing(Kit::Sprites); };
  Object* button = Object::Make("button");
  button->Add<Widget>();
  button->SetLocalPosition({5, 7, 0});
  Utility::AnimateButtonX(button, 100, 0.4f, 0.2f);
  EXPECT_EQ(button->LocalPosition().x, 105);
  EXPECT_EQ(button->Get<Widget>()->alpha, 0);
  EXPECT_FALSE(arePassing());
  for (int i = 0; i < 8; ++i) World::Get().RunFrame(1.0 / 30);
  EXPECT_TRUE(arePassing()) << "it can be seen";
  EXPECT_GT(button->LocalPosition().x, 5);
  for (int i = 0; i < 8; ++i) World::Get().RunFrame(1.0 / 30);
  EXPECT_NEAR(button->LocalPosition().x, 5, 0.001);

  Utility::AnimateButtonY(button, 100, 0.4f, 0.2f, 5);
  EXPECT_FALSE(arePassing());
  button->Destroy();
  World::Get().RunFrame(1.0 / 30);
  EXPECT_TRUE(arePassing()) << "the screen has gone";
}

TEST(Utility, ShowsTheRobotsPhotoOrAPictureForAnyRobot) {
  const auto slotPicture = [](int slot) { return Utility::GetRobotSnapshot(slot, eSnapshotType::ICON); };
  const auto anyRobot = slotPicture(1);
  ASSERT_TRUE(anyRobot);
  const std::filesystem::path folder = DataFolder().parent_path() / "Documents/CustomRobot/SnapShots";
  EXPECT_TRUE(WriteFile(folder / "ROBOT_ICON_SNAP_1.png", "no picture"));
  EXPECT_TRUE(Utility::IsRobotSnapshotExists(1, eSnapshotType::ICON));
  EXPECT_EQ(slotPicture(1), anyRobot);
  EXPECT_TRUE(WriteFile(folder / "ROBOT_ICON_SNAP_2.png", Picture::Make(3, 5)->ToPng()));
  EXPECT_EQ(slotPicture(2)->Height(), 5);
  EXPECT_FALSE(Utility::IsRobotSnapShotExist(2)) << "there is no portrait";
}

}  // namespace
