/*
 * Drives the phone's spinner through one shared NativeProgressBar. The long ShowProgressBar sets
 * the place, hands over the pictures if there are none yet, and ends in the short one, which
 * raises the active flag and shows the bar. HideProgressBar lowers the flag again.
 */
#include "game/utils/qv_progress_bar_circle.h"

#include "game/utils/android_native_manager.h"
#include "game/utils/debug.h"

namespace {

constexpr const char* kClass = "com.halvanegames.plugins.progressbar.circle.ProgressBarCircleManager";

NativeProgressBar s_bar(kClass);
// Tells what was asked for last, not what the phone reports: it changes just before the call to
// the bar.
bool s_isActive = false;

std::vector<std::string> RotatingImages(int count) {
  // Without a count there is a single picture whose name has no number. A count of 2 gives
  // loading_rotate_0.png and loading_rotate_1.png instead.
  if (count < 1) return {NativeProgressBar::GetImagePath("loading_rotate.png")};
  std::vector<std::string> images;
  for (int i = 0; i < count; ++i) {
    images.push_back(NativeProgressBar::GetImagePath(fmt::format("loading_rotate_{}.png", i)));
  }
  return images;
}

JavaValue ToJava(const std::vector<RotationDirection>& directions) {
  // No directions become an empty JavaValue rather than an array without elements.
  if (directions.empty()) return {};
  std::vector<int> numbers;
  // The numbers are sent, not the names, so changing the enumerators' values changes what the
  // phone receives.
  for (RotationDirection direction : directions) numbers.push_back(static_cast<int>(direction));
  return numbers;
}

}  // namespace

bool QVProgressBar_Circle::IsProgressBarActive() { return s_isActive; }
bool QVProgressBar_Circle::IsImagesAlredyInitialized() { return s_bar.HasImages(); }

void QVProgressBar_Circle::ShowProgressBar(ProgressBarPosition layoutPosition, int imageToRotateCount,
                                           const std::vector<RotationDirection>& rotationDirection,
                                           int rotateDegreeConstant, int padding) {
  s_bar.SetPlace(layoutPosition, padding);
  // Once the pictures are there, the count, the directions and the degrees of a later call are
  // ignored; its place and padding still count.
  if (!IsImagesAlredyInitialized()) {
    AndroidNativeManager::CallStatic(
        kClass, "setImagesAndLayout",
        {AndroidNativeManager::GetContextForAndroid(), RotatingImages(imageToRotateCount),
         NativeProgressBar::GetImagePath("loading_not_rotate.png"), ToJava(rotationDirection), rotateDegreeConstant});
  }
  ShowProgressBar();
}

void QVProgressBar_Circle::ShowProgressBar() {
  // Logged before the flag changes, so the line shows the state before this call: True means that
  // the spinner was already asked for.
  QVPluginsLogs::LogFormat("QVProgressBar.ShowProgressBar()->>Called, IsProgressBarActive:{0}", s_isActive);
  s_isActive = true;
  s_bar.Show();
}

void QVProgressBar_Circle::HideProgressBar() {
  QVPluginsLogs::LogFormat("QVProgressBar.HideProgressBar()->>Called, IsProgressBarActive:{0}", s_isActive);
  s_isActive = false;
  s_bar.Hide();
}
