#include "game/utils/qv_progress_bar_circle.h"

#include "game/utils/android_native_manager.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"

namespace {

using Bridge = AndroidNativeManager;
constexpr const char* kClass = "com.halvanegames.plugins.progressbar.circle.ProgressBarCircleManager";

std::string s_position;
int s_padding = 0;
bool s_isActive = false;

/// Elsewhere there is a log line instead of a spinner.
bool IsSupported(const char* operation) {
  if (DeviceInfoManager::IsAndroidFamily()) return true;
  QVPluginsLogs::LogFormat("{0} not supported platform", operation);
  return false;
}

std::vector<std::string> RotatingImages(int count) {
  using QVProgressBar_Circle::GetImagePath;
  if (count < 1) return {GetImagePath("loading_rotate.png")};
  std::vector<std::string> images;
  for (int i = 0; i < count; ++i) images.push_back(GetImagePath(fmt::format("loading_rotate_{}.png", i)));
  return images;
}

}  // namespace

bool QVProgressBar_Circle::IsProgressBarActive() { return s_isActive; }

std::string QVProgressBar_Circle::GetImagePath(const std::string& imageName) {
  return "HalvaneGamesPlugins/ProgressBar/" + imageName;
}

void QVProgressBar_Circle::ShowProgressBar(ProgressBarPosition layoutPosition, int imageToRotateCount,
                                           const std::vector<RotationDirection>& rotationDirection,
                                           int rotateDegreeConstant, int padding) {
  s_position = NameOf(layoutPosition);
  s_padding = padding;
  if (!IsImagesAlredyInitialized()) {
    std::vector<int> directions;
    for (RotationDirection direction : rotationDirection) directions.push_back(static_cast<int>(direction));
    Bridge::CallStatic(kClass, "setImagesAndLayout",
                       {Bridge::GetContextForAndroid(), RotatingImages(imageToRotateCount),
                        GetImagePath("loading_not_rotate.png"), directions.empty() ? JavaValue() : JavaValue(directions),
                        rotateDegreeConstant});
  }
  ShowProgressBar();
}

void QVProgressBar_Circle::ShowProgressBar() {
  QVPluginsLogs::LogFormat("QVProgressBar.ShowProgressBar()->>Called, IsProgressBarActive:{0}", s_isActive);
  s_isActive = true;
  if (IsSupported("ShowProgressBar")) {
    Bridge::CallStatic(kClass, "showProgressBar", {Bridge::GetContextForAndroid(), s_position, s_padding});
  }
}

void QVProgressBar_Circle::HideProgressBar() {
  QVPluginsLogs::LogFormat("QVProgressBar.HideProgressBar()->>Called, IsProgressBarActive:{0}", s_isActive);
  s_isActive = false;
  if (IsSupported("HideProgressBar")) {
    Bridge::CallStatic(kClass, "hideProgressBar", {Bridge::GetContextForAndroid()});
  }
}

bool QVProgressBar_Circle::IsImagesAlredyInitialized() {
  return !IsSupported("IsImagesAlredyInitialized") || Bridge::CallStatic<bool>(kClass, "isImagesAlreadyInitialized");
}
