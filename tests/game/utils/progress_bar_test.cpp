/*
 * Calls the game's helpers for busy signs and the background image and checks what reaches the
 * device's spinner and film. The helpers depend on the platform being known, so the native manager
 * has to be initialised first; the first call shows that without it nothing appears. Later calls
 * in a test build on the state left by earlier ones, such as pictures handed over before.
 */
#include <gtest/gtest.h>

#include "device/busy_indicator.h"
#include "device/java_class.h"
#include "engine/core/world.h"
#include "game/utils/device_info_android.h"
#include "game/utils/qv_android_native_manager.h"
#include "game/utils/qv_progress_bar.h"
#include "game/utils/qv_progress_bar_circle.h"
#include "game/utils/unity_bg_image_manager.h"

namespace {

TEST(ProgressBar, ShowsTheSpinnerWithItsPictures) {
  QVProgressBar_Circle::ShowProgressBar(ProgressBarPosition::CENTER);
  EXPECT_FALSE(BusySpinner().isShown) << "the platform is not known yet";
  QVAndroidNativeManager::Initilize();
  DeviceInfoAndroid::Initialize();
  using Directions = std::vector<RotationDirection>;
  // Two pictures are asked for but one direction is given, so the list may be shorter than the
  // number of pictures.
  QVProgressBar_Circle::ShowProgressBar(ProgressBarPosition::RIGHT_BOTTOM, 2, Directions{RotationDirection::Reverse});
  EXPECT_TRUE(BusySpinner().isShown);
  EXPECT_EQ(BusySpinner().position, "RIGHT_BOTTOM");
  EXPECT_EQ(BusySpinner().padding, 10);
  ASSERT_EQ(BusySpinner().turning.size(), 2u);
  // Reverse shows as a negative angle. Picture names count from 0, so the second one ends in _1.
  EXPECT_EQ(BusySpinner().turning[0].degrees, -2);
  EXPECT_EQ(BusySpinner().turning[1].picture, "HalvaneGamesPlugins/ProgressBar/loading_rotate_1.png");
  QVProgressBar_Circle::HideProgressBar();
  QVProgressBar_Circle::ShowProgressBar(ProgressBarPosition::LEFT_TOP);
  EXPECT_EQ(BusySpinner().turning.size(), 2u) << "pictures are handed over once";
  QVProgressBar_Circle::HideProgressBar();
  // Hiding twice must do no harm: the second call finds nothing shown and leaves it so.
  QVProgressBar_Circle::HideProgressBar();
  EXPECT_FALSE(BusySpinner().isShown || QVProgressBar_Circle::IsProgressBarActive());

  // A film without frames is still shown, just with an empty list.
  QVProgressBar::ShowFrameProgressBar(ProgressBarPosition::CENTER, 0);
  EXPECT_TRUE(BusyFilm().isShown && BusyFilm().film.empty());
  QVProgressBar::ShowFrameProgressBar(ProgressBarPosition::CENTER, 3);
  // Frames are also numbered from 0, so the last of three is 2.png.
  EXPECT_EQ(BusyFilm().film.back(), "HalvaneGamesPlugins/ProgressBar/2.png");
}

TEST(BackgroundImage, TellsWhetherItCouldBeRead) {
  QVAndroidNativeManager::Initilize();
  std::string answers;
  const auto note = [&](bool isRead) { answers += isRead ? "read " : "missing "; };
  UnityBGImageManager::InitializeImage("none.jpg", note);
  EXPECT_FALSE(UnityBGImageManager::IsImageAlreadyInitialized());
  UnityBGImageManager::InitializeImage("ProgressBar/loading_rotate.png", note);
  // The flag is already set before a frame has run. It follows from the second image, since the
  // first could not be read and left it false.
  EXPECT_TRUE(UnityBGImageManager::IsImageAlreadyInitialized());
  for (int i = 0; i < 2; ++i) World::Get().RunFrame(1.0 / 30);
  EXPECT_EQ(answers, "missing read ");
}

}  // namespace
