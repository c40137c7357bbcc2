#include "device/java_value.h"
#include "engine/content/content_files.h"
#include "engine/content/text_file.h"
#include "engine/core/text.h"
#include "engine/net/http.h"
#include "game/utils/android_native_manager.h"
#include "game/utils/android_permission_util.h"
#include "game/utils/android_util.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/qv_unity_manager.h"
#include "game/utils/util.h"

namespace {

/// Resources are asked for without extension. The last dot counts wherever it stands: "data.v2/prices" is "data".
std::string_view ResourcePath(std::string_view path) {
  const size_t dot = path.rfind('.');
  if (dot != path.npos && dot > 0) path = path.substr(0, dot);
  QVPluginsLogs::Log("Resource Path: " + std::string(path));
  return path;
}

}  // namespace

std::optional<std::string> Util::ReadFileFromResourceFolder(std::string_view filePath) {
  const std::optional<std::string> text = LoadText(ResourcePath(filePath));
  return text ? std::optional(std::string(Trimmed(*text))) : std::nullopt;
}

std::optional<std::string> Util::ReadFileFromResourceFolder_Bytes(std::string_view filePath) {
  return LoadBytes(ResourcePath(filePath));
}

bool Util::IsFileExistInStreamingAssets(const std::string& filePath) {
  return AndroidUtil::IsFileExistInAssetFolder(filePath);
}

std::optional<std::string> Util::ReadFileFromStreamingAssets(const std::string& filePath) {
  return AndroidUtil::ReadFileBytesFromAndroidAssetFolder(filePath);
}

Routine Util::ReadFileFromStreamingAssets_Coroutine(std::string fileName, FileCallback callback) {
  const std::string file = (ContentFiles::StreamingFolder() / "HalvaneGamesPlugins" / fileName).string();
  const HttpResponse answer = co_await Send({.url = FileAddress(file), .mayReadFiles = true});
  if (answer.IsSuccess()) {
    QVPluginsLogs::LogImportant("Read Image Successfully: {0}", fileName);
  } else {
    QVPluginsLogs::LogImportant("Error in reading image: {0}", answer.error);
  }
  if (callback) callback(answer.IsSuccess() ? std::optional(answer.body) : std::nullopt);
}

std::string Util::GetExternalStoragePath() {
  std::string folder;
  if (DeviceInfoManager::IsAndroidFamily()) {
    folder = AndroidNativeManager::GetExternalStoragePath();
    QVPluginsLogs::Log("External Path for Android: " + folder);
  }
  return folder.empty() ? QVUnityManager::GetQVPluginsDataFolderPath() : folder;
}

std::optional<std::string> Util::WriteFileInExternal_Android(const std::string& fileName, const std::string& data) {
  return AndroidNativeManager::CallStatic<std::optional<std::string>>(AndroidNativeManager::CLASS_UTIL,
                                                                      "writeFileInExternalStorage", {fileName, data});
}

std::optional<std::string> Util::ReadFromExternalStorage_Android(const std::string& fileName) {
  if (!AndroidPermissionUtil::IsPermissionGranted(AndroidPermissionUtil::PERMISSION_WRITE_EXTERNAL_STORAGE)) {
    return std::nullopt;
  }
  return AndroidNativeManager::CallStatic<std::optional<std::string>>(
      AndroidNativeManager::CLASS_UTIL, "readFileFromExternalStorage",
      {AndroidNativeManager::GetContextForAndroid(), fileName});
}
