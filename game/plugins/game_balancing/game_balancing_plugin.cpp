/*
 * Answers the game's questions for variables and tables, preferring a downloaded copy to the one
 * in the build. Form holds what differs between text and bytes, so that Read and ReadLater serve
 * both kinds. What is listed comes from the shared jsonSchema, which can be null: table reads then
 * use the build's copy, variables have no value, and the questions about finished downloads are
 * answered with yes.
 */
#include "game/plugins/game_balancing/game_balancing_plugin.h"

#include "game/plugins/game_balancing/game_balancing_log.h"
#include "game/plugins/game_balancing/game_variable_api.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/qv_unity_manager.h"

using GameVariableAPI::jsonSchema;

namespace {

constexpr const char* kBuildVersion = "qv_plugin_game_balancing_build_version";

bool s_isInitialized = false;
/// How a table is wanted, with the operation's name for the log.
struct Form {
  const char* operation;
  std::function<std::optional<std::string>(const std::string& fileName)> readBuildsCopy;
};
Form Text(bool isLocalFileEncrypted) {
  return {"GetFileData",
          [=](const std::string& fileName) { return JsonSchema::GetLocalFileData(fileName, isLocalFileEncrypted); }};
}
Form Bytes() { return {"GetFileData_Bytes", &JsonSchema::GetLocalFileData_Byte}; }

/// Names without an extension are no tables.
bool IsTable(const Form& form, const std::string& fileName) {
  // A dot anywhere is enough: "levels.json" passes and "levels" doesn't.
  if (fileName.find('.') != fileName.npos) return true;
  GameBalancingPlugin::Log("{0}->>File extension is missing in filename: {1}", form.operation, fileName);
  return false;
}

/// Null when there can be no downloaded copy.
const CDNFileInfo* ListedFile(const Form& form, const std::string& fileName) {
  // Two cases give null, no schema and a name that the schema doesn't list, but only the first is
  // logged here.
  if (!jsonSchema) {
    GameBalancingPlugin::Log("{0}->>Game Balancing Plugin not initialized, fileName: {1}", form.operation, fileName);
  }
  return jsonSchema ? jsonSchema->GetFileInfo(fileName) : nullptr;
}

std::optional<std::string> Read(const Form& form, const std::string& fileName) {
  if (!IsTable(form, fileName)) return std::nullopt;
  // Doesn't ask isFileDownloaded: UpdateFileInfo deletes a copy of another version, so a copy that
  // can be read is used.
  if (const CDNFileInfo* file = ListedFile(form, fileName)) {
    // An empty file counts as missing.
    if (std::optional<std::string> content = Util::ReadFile_Bytes(file->GenerateLocalPath())) return content;
  }
  // Reached for a table that isn't listed and for one whose copy is missing or still on its way,
  // so the build's version bridges the download.
  return form.readBuildsCopy(fileName);
}

void ReadLater(const Form& form, const std::string& fileName, GameBalancingPlugin::FileCallback callback) {
  if (!callback) {
    GameBalancingPlugin::Log("{0}_Asynchronous->>Callback is null for file: {1}", form.operation, fileName);
    return;
  }
  // Here and for an unlisted table the callback runs before this function returns, but after a
  // file read it comes through the asynchronous reader. Callers must be ready for both.
  if (!IsTable(form, fileName)) return callback(std::nullopt);
  const CDNFileInfo* file = ListedFile(form, fileName);
  if (!file) return callback(form.readBuildsCopy(fileName));
  // The lambda copies the form and the name but not the file pointer, which is used only for the
  // path. The schema may therefore change while the read is under way.
  Util::ReadFile_Asynchronous_Bytes(file->GenerateLocalPath(),
                                    [=, callback = std::move(callback)](std::optional<std::string> content) {
                                      callback(content ? std::move(content) : form.readBuildsCopy(fileName));
                                    });
}

bool AreAllThere(const JsonSchema::Files& files) {
  // An empty list gives true, so a service that requires no tables doesn't hold the game up.
  return std::all_of(files.begin(), files.end(), [](const auto& file) { return file->isFileDownloaded; });
}

}  // namespace

std::string GameBalancingPlugin::LogLine(std::string_view msg, const std::vector<TextArgument>& arguments) {
  try {
    // Without arguments the message isn't formatted, so braces in it stay as they are.
    return "GameBalancing->" + (arguments.empty() ? std::string(msg) : FormatText(msg, arguments));
  } catch (const std::runtime_error& error) {
    // A message whose places can't be filled becomes a log line of its own, so that logging
    // doesn't break off the caller's work.
    return std::string("GameBalancing->Exception: ") + error.what();
  }
}

void GameBalancingPlugin::Initialize(const std::string& language, bool shouldDownloadNewsFeedImages,
                                     std::function<void()> callback, bool isNewsFeedsEnabled) {
  DeviceInfoManager::language = language;
  const ProjectManager* project = ProjectManager::GetInstance();
  GameVariableAPI::Initialize(
      project ? project->GameId() : "", project ? project->gameVariableApiUrl : "", shouldDownloadNewsFeedImages,
      [callback = std::move(callback)] {
        // Set before the notification and the callback, so that both find IsInitialized true.
        s_isInitialized = true;
        OnGameBalancingInitializeComplete();
        if (callback) callback();
      },
      isNewsFeedsEnabled);
  // From here on IsBuildVersionChanged gives false until a build with another version runs, so it
  // has to be asked earlier. Whatever the call above runs at once still sees the previous version.
  QVPlayerPref::SetString(kBuildVersion, DeviceInfoManager::GetBuildVersion());
}

bool GameBalancingPlugin::IsInitialized() { return s_isInitialized; }
bool GameBalancingPlugin::IsBuildVersionChanged() {
  // The default "-1" makes the first start on a device count as a change.
  return DeviceInfoManager::GetBuildVersion() != QVPlayerPref::GetString(kBuildVersion, "-1");
}

std::optional<std::string> GameBalancingPlugin::GetVariableValue(const std::string& variableName) {
  if (!jsonSchema) Log("GetVariableValue->>Game Variable API has been not Initialized");
  return jsonSchema ? jsonSchema->GetVariableValue(variableName) : std::nullopt;
}

std::optional<std::string> GameBalancingPlugin::GetFileData(const std::string& fileName, bool isLocalFileEncrypted) {
  return Read(Text(isLocalFileEncrypted), fileName);
}
std::optional<std::string> GameBalancingPlugin::GetFileData_Bytes(const std::string& fileName) {
  return Read(Bytes(), fileName);
}
void GameBalancingPlugin::GetFileData_Asynchronous(const std::string& fileName, FileCallback callback,
                                                   bool isLocalFileEncrypted) {
  ReadLater(Text(isLocalFileEncrypted), fileName, std::move(callback));
}
void GameBalancingPlugin::GetFileData_Asynchronous_Bytes(const std::string& fileName, FileCallback callback) {
  ReadLater(Bytes(), fileName, std::move(callback));
}
std::optional<std::string> GameBalancingPlugin::GetDefaultFileData(const std::string& fileName,
                                                                   bool isLocalFileEncrypted) {
  // Goes straight to the build's copy, without the check for an extension and without looking for
  // a download.
  return JsonSchema::GetLocalFileData(fileName, isLocalFileEncrypted);
}

bool GameBalancingPlugin::IsFileExist(const std::string& fileName) {
  const CDNFileInfo* file = jsonSchema ? jsonSchema->GetFileInfo(fileName) : nullptr;
  if (!file) Log("IsFileExist->>File not found in JsonSchema, Name: {0}", fileName);
  // Tells only of a downloaded copy: a table that the device has just from the build gives false.
  return file && file->IsFileExist();
}
bool GameBalancingPlugin::IsFileChangeOnServer(const std::string& fileName) {
  const CDNFileInfo* file = jsonSchema ? jsonSchema->GetFileInfo(fileName) : nullptr;
  return file && file->isFileChangedOnServer;
}

// Without a schema there is nothing to wait for, so the answer is yes.
bool GameBalancingPlugin::IsAllFilesDownloaded() { return !jsonSchema || AreAllThere(jsonSchema->files); }
bool GameBalancingPlugin::IsAllRequiredFilesDownloadComplete() {
  return !jsonSchema || AreAllThere(jsonSchema->requiredFiles);
}
bool GameBalancingPlugin::IsAllRequiredFilesDownload() { return GameVariableAPI::isAllRequiredFilesDownload; }

void GameBalancingPlugin::DownloadNonRequiredFiles() {
  Log("DownloadNonRequiredFiles->>Calling Non Required Files Download Function");
  // Called when the last required table is stored, which keeps these downloads from competing with
  // the required ones.
  if (jsonSchema) JsonSchema::StartFilesDownload(jsonSchema->nonRequiredFiles);
}

void GameBalancingPlugin::IsAnyRequiredFileChangeOnServer(std::function<void(bool)> callback) {
  const ProjectManager* project = ProjectManager::GetInstance();
  // While a listed table is still missing the answer is false without a request, and the callback
  // then runs before this function returns.
  if (!IsAllFilesDownloaded() || !project || !QVUnityManager::unityManager) {
    Log("IsAnyRequiredFileChangeOnServer->>Returning False");
    if (callback) callback(false);
    return;
  }
  GameVariableAPI::AskForChanges(project->GameId(), project->gameVariableApiUrl, std::move(callback));
}
