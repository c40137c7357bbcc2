#include "game/plugins/game_balancing/json_schema.h"

#include "game/plugins/game_balancing/game_balancing_log.h"
#include "game/plugins/game_balancing/game_balancing_plugin.h"
#include "game/utils/crypto_util.h"
#include "game/utils/qv_unity_manager.h"
#include "game/utils/util.h"

using GameBalancingPlugin::Log;

namespace {

template <class Read>
std::optional<std::string> ReadBuildsCopy(const std::string& fileName, std::string_view operation, Read read) {
  std::optional<std::string> content = read(JsonSchema::folderLocalCDNFilesPath + fileName);
  if (!content || content->empty()) {
    Log("GameBalancing->>{0}->>Didn't Find File in Plateform Specific Folder, Now reading platform independent folder, "
        "fileName: {1}",
        operation, fileName);
    content = read(JsonSchema::folderDefaultCDNFilesPath + fileName);
  }
  if (!content) Log("GameBalancing->>{0}->>Didn't Find File in any location: {1}", operation, fileName);
  return content;
}

}  // namespace

void JsonSchema::SetFiles(Files all) {
  files = std::move(all);
  for (const auto& file : files) (file->isRequiredOnLaunch ? requiredFiles : nonRequiredFiles).push_back(file);
  Log("ParseJSONData->>Required Files List Size: {0}", requiredFiles.size());
  Log("ParseJSONData->>NonRequired Files List Size: {0}", nonRequiredFiles.size());
}

const CDNFileInfo* JsonSchema::GetFileInfo(std::string_view fileName) const {
  const auto found = std::find_if(files.begin(), files.end(), [&](const auto& file) { return file->name == fileName; });
  return found == files.end() ? nullptr : found->get();
}

std::optional<std::string> JsonSchema::GetVariableValue(const std::string& variableName) const {
  if (gameVariables[variableName].IsNull()) return std::nullopt;
  return Util::GetValueFromDictonary(gameVariables, variableName);
}

void JsonSchema::DownloadFiles() const {
  StartFilesDownload(GameBalancingPlugin::IsAllRequiredFilesDownloadComplete() ? nonRequiredFiles : requiredFiles);
}

void JsonSchema::StartFilesDownload(const Files& files) {
  for (const auto& file : files) {
    if (file->shouldDownloadFile) QVUnityManager::unityManager->StartRoutine(CDNFileInfo::DownloadFile_Bytes(file));
  }
}

std::optional<std::string> JsonSchema::GetLocalFileData(const std::string& fileName, bool isLocalFileEncrypted) {
  std::optional<std::string> text = ReadBuildsCopy(fileName, "GetLocalFileData", &Util::ReadFileFromResourceFolder);
  return text && isLocalFileEncrypted ? CryptoUtil::DecryptData(*text) : text;
}

std::optional<std::string> JsonSchema::GetLocalFileData_Byte(const std::string& fileName) {
  return ReadBuildsCopy(fileName, "GetLocalFileData_Byte", &Util::ReadFileFromResourceFolder_Bytes);
}
