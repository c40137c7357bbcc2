// The plugins' general Java helper: folders, files, toasts. Its permission methods are in permission_classes.cpp.
#include "device/java_class.h"
#include "device/phone.h"
#include "device/toasts.h"
#include "engine/content/content_files.h"
#include "engine/core/log.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"

namespace {

bool s_writesLog = true;

std::filesystem::path SharedStorage() { return DataFolder().parent_path() / "shared"; }

std::optional<std::string> ReadShared(const std::string& fileName) {
  const auto file = PathInside(SharedStorage(), fileName);
  return file ? ReadFile(*file) : std::nullopt;
}

/// Answers where the file lies.
std::optional<std::string> WriteShared(const std::string& fileName, const std::string& text) {
  const auto file = PathInside(SharedStorage(), fileName);
  if (!file || !WriteFile(*file, text)) return std::nullopt;
  return file->string();
}

std::optional<std::string> ReadAsset(const std::string& path) {
  const auto file = ContentFiles::StreamingFile(path);
  return file ? ReadFile(*file) : std::nullopt;
}

JavaValue ReadAssetBytes(JavaObject, std::string path) {
  const auto bytes = ReadAsset(path);
  return bytes ? JavaValue(std::vector<uint8_t>(bytes->begin(), bytes->end())) : JavaValue();
}

const JavaClass s_util =
    JavaClass("com.halvanegames.plugins.utilities.Util")
        .Method("setContext", [](JavaObject) {})
        .Method("setDebugFlag", [](bool isOn) { s_writesLog = isOn; })
        .Method("printLog",
                [](std::string tag, std::string message) {
                  if (s_writesLog) WriteLog(LogLevel::Info, tag + message);
                })
        .Method("getLanguageCode", [](std::string language) { return std::string(Phone::LanguageCode(language)); })
        .Method("isAppInPinnedMode", [](JavaObject) { return false; })
        .Method("restartApplication", [](JavaObject) { Phone::RestartApp(); })
        .Method("showToast",
                [](JavaObject, std::string message, int length) { ShowToast(message, length ? 3.5 : 2.0); })
        // Folders and files. The data folder is the engine's own, so that all files of the game lie together.
        .Method("getAppDataDir", [](JavaObject) { return DataFolder().string(); })
        .Method("getExternalStoragePath", [](JavaObject) { return SharedStorage().string(); })
        .Method("getExternalStoragePath", [] { return SharedStorage().string(); })
        .Method("writeFileInExternalStorage", &WriteShared)
        .Method("readFileFromExternalStorage", [](JavaObject, std::string fileName) { return ReadShared(fileName); })
        .Method("readFileFromAsset", [](JavaObject, std::string path) { return ReadAsset(path); })
        .Method("readFileBytesFromAssetFolder", &ReadAssetBytes)
        .Method("isFileExistsInAssetFolder", [](JavaObject, std::string folder, std::string name) {
          return ContentFiles::StreamingFile(folder.empty() ? name : folder + "/" + name).has_value();
        });

}  // namespace
