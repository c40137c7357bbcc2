#include "game/utils/android_util.h"

#include "device/phone.h"
#include "game/utils/android_native_manager.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"

namespace {

using Bridge = AndroidNativeManager;

/// Who showed the dialogs that lie on the screen, the newest last.
std::vector<AndroidUtil::onClicked> s_callbacks;

}  // namespace

void AndroidUtil::ShowNativeDialog(const std::string& msg, const std::string& txtPositiveBtn,
                                   const std::string& txtNegativeBtn, const std::string& txtNeutralBtn,
                                   onClicked callbackFunction) {
  s_callbacks.push_back(std::move(callbackFunction));
  Bridge::CallStatic(Bridge::CLASS_ANDROID_DIALOG_UTIL, "showDialog",
                     {Bridge::GetContextForAndroid(), msg, txtPositiveBtn, txtNegativeBtn, txtNeutralBtn});
}

DialogButton AndroidUtil::ParseStringToDialogButton(std::string_view buttonName) {
  if (buttonName == "positive") return DialogButton::POSITIVE;
  if (buttonName == "negative") return DialogButton::NEGATIVE;
  return buttonName == "neutral" ? DialogButton::NEUTRAL : DialogButton::NONE;
}

void AndroidUtil::InvokeNativeDialogCallback(DialogButton clickedButton) {
  if (s_callbacks.empty()) return;
  const onClicked callback = std::move(s_callbacks.back());
  s_callbacks.pop_back();  // first, since it may show the next dialog
  if (callback) callback(clickedButton);
}

void AndroidUtil::ShowSystemDialog(const std::string& title, const std::string& message,
                                   const std::string& positiveButton, const std::string& negativeButton,
                                   const std::string& neutralButton, onClicked callback, bool isCancellable) {
  Dialogs().Ask({title, message, positiveButton, negativeButton, neutralButton, isCancellable},
                [callback = std::move(callback)](DialogButton button) {
                  if (callback && button != DialogButton::NONE) callback(button);
                });
}

void AndroidUtil::ShowToast(const std::string& msg, ToastDuration duration) {
  if (DeviceInfoManager::isEditor) return;
  Bridge::CallStatic(Bridge::CLASS_UTIL, "showToast",
                     {Bridge::GetContextForAndroid(), msg, static_cast<int>(duration)});
}

void AndroidUtil::RestartGame() {
  QVPluginsLogs::Log("AndroidUtil->RestartGame->>Called");
  Bridge::CallStatic(Bridge::CLASS_UTIL, "restartApplication", {Bridge::GetContextForAndroid()});
}

std::optional<std::string> AndroidUtil::ReadFileDataFromAndroidAssetFolder(const std::string& filePath) {
  QVPluginsLogs::LogFormat("AndroidUtil->ReadFileFromAndroidAssetFolder->>Path:{0}", filePath);
  return Bridge::CallStatic<std::optional<std::string>>(Bridge::CLASS_UTIL, "readFileFromAsset",
                                                        {Bridge::GetContextForAndroid(), filePath});
}

std::optional<std::string> AndroidUtil::ReadFileBytesFromAndroidAssetFolder(const std::string& filePath) {
  const auto bytes = Bridge::CallStatic<std::vector<uint8_t>>(Bridge::CLASS_UTIL, "readFileBytesFromAssetFolder",
                                                              {Bridge::GetContextForAndroid(), filePath});
  return bytes.empty() ? std::nullopt : std::optional<std::string>(std::in_place, bytes.begin(), bytes.end());
}

bool AndroidUtil::IsFileExistInAssetFolder(const std::string& filePath) {
  const std::filesystem::path path = filePath;
  if (path.filename().empty()) return false;
  return Bridge::CallStatic<bool>(
      Bridge::CLASS_UTIL, "isFileExistsInAssetFolder",
      {Bridge::GetContextForAndroid(), path.parent_path().string(), path.filename().string()});
}

std::string AndroidUtil::GetAndoridOSVersion() { return Phone::kAndroidVersion; }
int AndroidUtil::GetAPILevel() { return Phone::kApiLevel; }
std::string AndroidUtil::GetBrandName() { return Phone::kManufacturer; }
std::string AndroidUtil::GetDeviceManufacturer() { return Phone::kManufacturer; }
int64_t AndroidUtil::GetApplicationVersionCode() { return Phone::AppVersionCode(); }
std::optional<std::string> AndroidUtil::GetMetaDataValue(const std::string& key) { return Phone::AppMetaData(key); }
JavaObject AndroidUtil::GetActivity() { return Bridge::GetContextForAndroid(); }
