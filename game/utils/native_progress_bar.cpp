#include "game/utils/native_progress_bar.h"

#include "game/utils/android_native_manager.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"

namespace {

using Bridge = AndroidNativeManager;

bool IsSupported(const char* operation) {
  if (DeviceInfoManager::IsAndroidFamily()) return true;
  QVPluginsLogs::LogFormat("{0} not supported platform", operation);
  return false;
}

}  // namespace

void NativeProgressBar::SetPlace(ProgressBarPosition position, int padding) {
  m_position = NameOf(position);
  m_padding = padding;
}

void NativeProgressBar::Show() const {
  if (!IsSupported("ShowProgressBar")) return;
  Bridge::CallStatic(m_javaClass, "showProgressBar", {Bridge::GetContextForAndroid(), m_position, m_padding});
}

void NativeProgressBar::Hide() const {
  if (!IsSupported("HideProgressBar")) return;
  Bridge::CallStatic(m_javaClass, "hideProgressBar", {Bridge::GetContextForAndroid()});
}

bool NativeProgressBar::HasImages() const {
  return !IsSupported("IsImagesAlredyInitialized") ||
         Bridge::CallStatic<bool>(m_javaClass, "isImagesAlreadyInitialized");
}

std::string NativeProgressBar::GetImagePath(const std::string& imageName) {
  return "HalvaneGamesPlugins/ProgressBar/" + imageName;
}
