/*
 * Reads a picture from the game's assets and hands its bytes to a Java class that shows and hides
 * it. No state is kept here: whether a picture is ready is asked of the phone each time.
 */
#include "game/utils/unity_bg_image_manager.h"

#include "device/later.h"
#include "game/utils/android_native_manager.h"
#include "game/utils/android_util.h"
#include "game/utils/debug.h"

namespace {

using Bridge = AndroidNativeManager;
constexpr const char* kClass = "com.halvanegames.plugins.bgimageunity.UnityBGImageManager";

}  // namespace

void UnityBGImageManager::InitializeImage(const std::string& imgName, std::function<void(bool)> callback) {
  const auto image = AndroidUtil::ReadFileBytesFromAndroidAssetFolder("HalvaneGamesPlugins/" + imgName);
  if (image) {
    QVPluginsLogs::LogImportant("Read Image Successfully: {0}", imgName);
    Bridge::CallStatic(kClass, "initializeBackgroundImage",
                       {Bridge::GetContextForAndroid(), std::vector<uint8_t>(image->begin(), image->end())});
  } else {
    QVPluginsLogs::LogImportant("Error in reading image: {0}", imgName);
  }
  // The picture is already read by now, but the answer waits for a later frame, so the caller's
  // next lines run first. The callback is captured by copy because the parameter is gone by then.
  if (callback) InLaterFrame([=, isRead = image.has_value()] { callback(isRead); });
}

bool UnityBGImageManager::IsImageAlreadyInitialized() {
  return Bridge::CallStatic<bool>(kClass, "isImageAlreadyInitialized");
}

void UnityBGImageManager::ShowImage(const std::string& imgName) {
  // A picture that is already there stays, whatever name is given. If reading fails, the failure
  // is logged and the call to show still goes out.
  if (!IsImageAlreadyInitialized()) InitializeImage(imgName);
  Bridge::CallStatic(kClass, "showBackgroudImage", {Bridge::GetContextForAndroid()});
}

void UnityBGImageManager::HideAndDestroyImage() {
  Bridge::CallStatic(kClass, "hideBackgroudImage", {Bridge::GetContextForAndroid()});
}
