#include "game/plugins/game_balancing/game_variable_api.h"

#include <fmt/format.h>

#include <map>

#include "engine/core/text.h"
#include "engine/net/http.h"
#include "game/plugins/game_balancing/game_balancing_log.h"
#include "game/plugins/game_balancing/game_balancing_plugin.h"
#include "game/plugins/game_balancing/game_variable_news.h"
#include "game/utils/crypto_util.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/network_util.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/qv_unity_manager.h"
#include "game/utils/util.h"

using GameBalancingPlugin::Log;

std::shared_ptr<const JsonSchema> GameVariableAPI::jsonSchema;
bool GameVariableAPI::isAllRequiredFilesDownload = false;

namespace {

constexpr const char* KEY_LOCAL_GAME_VARIABLES_VERSION = "local_game_variable_version";
constexpr const char* KEY_LOCAL_COHORT_ID = "local_cohort_id";
constexpr const char* pathDefaultData = "HalvaneGamesData/game_variable_api_files/game_variable_android";
constexpr int kTimeout = 3;  // seconds: the game's start waits for it, and has what was saved

/// The version of each table that the build carries.
std::map<std::string, std::string> s_versionsOfBuild;

std::string fileLocalUpdatedData() { return Util::CombinePersistancePath("GameVariable_JSON.bin"); }

float GetLocalGameVariablesVersion() { return QVPlayerPref::GetFloat(KEY_LOCAL_GAME_VARIABLES_VERSION); }
int GetLocalCohortId() { return std::max(0, QVPlayerPref::GetInt(KEY_LOCAL_COHORT_ID)); }

// ---- Documents ----

bool HasKeys(const JsonValue& json) { return json.AsMap() && !json.AsMap()->IsEmpty(); }

/// Null for what is no document.
JsonValue Decrypted(const std::optional<std::string>& text, const char* copyForTesters) {
  const std::optional<std::string> plain = text ? CryptoUtil::DecryptData(*text) : std::nullopt;
  if (!plain || plain->empty()) return {};
  QVPluginsLogs::SaveServerResponse(copyForTesters, *plain);
  try {
    JsonValue document = JsonValue::Parse(*plain);
    return document.AsMap() ? document : JsonValue();
  } catch (const JsonError& error) {
    Log("{0}->>Exception: {1}", copyForTesters, error);
    return {};
  }
}

JsonValue GetLocalUpdatedData() { return Decrypted(Util::ReadFile(fileLocalUpdatedData()), "GVLocalUpdatedData"); }
JsonValue GetLocalDefaultData() {
  Log("GetLocalDefaultData->>Reading Default Local data");
  return Decrypted(Util::ReadFileFromResourceFolder(pathDefaultData), "GVDefaultData");
}
/// The last document of the service or else that of the build.
JsonValue GetLocalJsonData() {
  JsonValue document = GetLocalUpdatedData();
  return HasKeys(document) ? document : GetLocalDefaultData();
}

bool UpdateLocalUpdatedJson(const JsonValue& document) {
  const std::optional<std::string> text = CryptoUtil::EncryptData(document.ToJson());
  const bool isSaved = text && Util::WriteFile(fileLocalUpdatedData(), *text, false);
  if (!isSaved) Log("UpdateLocalUpdatedJson->>Unable To save Updated Server Json");
  return isSaved;
}

JsonSchema::Files ParseFilesDataFromJSON(const JsonValue& document) {
  JsonSchema::Files files;
  const JsonValue::List* entries = document["files"].AsList();
  if (!entries) Log("ParseFilesDataFromJSON->>No Files Present in Json Response from server");
  for (const JsonValue& entry : entries ? *entries : JsonValue::List()) {
    try {
      files.push_back(std::make_shared<CDNFileInfo>(entry));
    } catch (const std::runtime_error& error) {
      LogWarning("An entry in the service's list of data tables is left out: {}", error.what());
    }
  }
  return files;
}

/// Throws for a document that can't be used. One without variables takes those that the device has.
std::shared_ptr<const JsonSchema> Parse(JsonValue document, bool isServerData) {
  auto schema = std::make_shared<JsonSchema>();
  const float version = Util::GetFloatFromJson(document, "gameVariableVersion");
  const int cohortId = Util::GetIntFromJson(document, "cohortId");
  JsonValue& variables = (*document.AsMap())["gameVariables"];
  if (!variables.IsNull() && !variables.AsMap()) throw JsonError("\"gameVariables\" is no object");
  if (!HasKeys(variables)) variables = GetLocalJsonData()["gameVariables"];
  schema->gameVariables = variables;

  JsonSchema::Files files = ParseFilesDataFromJSON(document);
  for (const auto& file : files) {
    file->UpdateFileInfo();
    Log("ParseFilesDataFromJSON->>CDN Files Data:{0}", file->ToString());
  }
  schema->SetFiles(std::move(files));
  schema->newsFeedList = GameVariableNews::ParseNewsFeedsFromJSON(document);

  if (isServerData && version != GetLocalGameVariablesVersion() && UpdateLocalUpdatedJson(document)) {
    QVPlayerPref::SetFloat(KEY_LOCAL_GAME_VARIABLES_VERSION, version);
  }
  if (cohortId != GetLocalCohortId()) QVPlayerPref::SetInt(KEY_LOCAL_COHORT_ID, cohortId);
  return schema;
}

std::shared_ptr<const JsonSchema> ParseJSONData(JsonValue document, bool isServerData) {
  try {
    return Parse(std::move(document), isServerData);
  } catch (const std::exception& error) {
    Log("ParseJSONData->>Exception: {0}", error);
    return nullptr;
  }
}

/// Notes which tables the build has. After an update of the game they count as what the device has.
void InitializeMD5ForFile() {
  const JsonValue document = GetLocalDefaultData();
  if (!HasKeys(document)) Log("InitializeMD5ForFile->>Error in getting Default QV Game Balancing Data");
  const bool isNewBuild = GameBalancingPlugin::IsBuildVersionChanged();
  s_versionsOfBuild.clear();
  for (const auto& file : ParseFilesDataFromJSON(document)) {
    s_versionsOfBuild[file->name] = file->md5;
    if (isNewBuild) file->UpdateLocalMD5(file->md5);
  }
}

// ---- The exchange ----

std::string GetDataToSendToServer(const std::string& gameId, bool isNewsFeedsEnabled) {
  return fmt::format(
      "?gameId={}&uniqueId={}&gameVariableVersion={}&cohortId={}&buildVersion={}&isNewsFeedRequired={}&language={}",
      EscapeForUrl(gameId), EscapeForUrl(DeviceInfoManager::GetDeviceUniqueIdentifier()),
      GetLocalGameVariablesVersion(), GetLocalCohortId(), EscapeForUrl(DeviceInfoManager::GetBuildVersion()),
      isNewsFeedsEnabled, EscapeForUrl(DeviceInfoManager::GetLanguage()));
}

/// Null when the service has not answered with a document.
JsonValue ServersDocument(const std::optional<std::string>& body) {
  JsonValue document = Decrypted(body, "GVServerResponse");
  if (document["status"].IsNull()) return document;
  return ToLower(Util::GetStringFromJson(document, "status")) == "ok" ? document : JsonValue();
}

void UseDocument(JsonValue document, bool shouldDownloadNewsFeedImages) {
  const bool isServerData = HasKeys(document);
  if (!isServerData) {
    Log("Initialize->>Unable To get data from server, Trying Local data");
    document = GetLocalJsonData();
  }
  if (HasKeys(document)) {
    GameVariableAPI::jsonSchema = ParseJSONData(std::move(document), isServerData);
    GameVariableAPI::isAllRequiredFilesDownload = GameBalancingPlugin::IsAllRequiredFilesDownloadComplete();
  }
  if (GameVariableAPI::jsonSchema) {
    GameVariableAPI::jsonSchema->DownloadFiles();
    GameVariableNews::UpdateLocalNewsFeedData(*GameVariableAPI::jsonSchema, shouldDownloadNewsFeedImages);
  } else {
    GameVariableAPI::jsonSchema = std::make_shared<JsonSchema>();
    Log("Initialize->>Unable to load Game Variable Data");
  }
}

Routine GetJSONFromServer(std::string url, std::string query, bool shouldDownloadNewsFeedImages,
                          std::function<void()> callback) {
  JsonValue document;
  co_await NetworkUtil::WebRequest(
      std::move(url), std::move(query), kTimeout,
      [&](const std::optional<std::string>& body, const ResponseHeader&) { document = ServersDocument(body); },
      HTTPMethod::GET, "GameBalancing.GetJSONFromServer->>");
  UseDocument(std::move(document), shouldDownloadNewsFeedImages);
  callback();
}

Routine GetChangesFromServer(std::string address, std::function<void(bool)> callback) {
  const HttpResponse answer = co_await Send({.url = std::move(address)});
  Log("IsAnyRequiredFileChangeOnServer->>isError: {0}, ErrorString: {1}", !answer.IsSuccess(), answer.error);
  bool isChanged = false;
  const JsonValue document = answer.IsSuccess() ? ServersDocument(answer.body) : JsonValue();
  for (const auto& file : ParseFilesDataFromJSON(document)) {
    isChanged = isChanged || (file->isRequiredOnLaunch && !file->IsVersionThere());
  }
  if (callback) callback(isChanged);
}

}  // namespace

void GameVariableAPI::Initialize(const std::string& gameId, const std::string& url, bool shouldDownloadNewsFeedImages,
                                 std::function<void()> callback, bool isNewsFeedsEnabled) {
  if (!GameBalancingPlugin::IsAllFilesDownloaded()) {
    Log("Initialize->>Initialization/File Downloading already in progress");
    return callback();
  }
  try {
    InitializeMD5ForFile();
    QVUnityManager::unityManager->StartRoutine(GetJSONFromServer(url, GetDataToSendToServer(gameId, isNewsFeedsEnabled),
                                                                 shouldDownloadNewsFeedImages, callback));
  } catch (const std::exception& error) {
    Log("Initialize->>Exception:{0}", error);
    callback();
  }
}

std::optional<std::string> GameVariableAPI::GetFilePath(const std::string& fileName) {
  const CDNFileInfo* file = GetFileInfo(fileName);
  if (file) return file->GenerateLocalPath().native();
  Log("GetFilePath->>Didn't Find File: {0}", fileName);
  return std::nullopt;
}
const CDNFileInfo* GameVariableAPI::GetFileInfo(const std::string& fileName) {
  return jsonSchema ? jsonSchema->GetFileInfo(fileName) : nullptr;
}
JsonSchema::Files GameVariableAPI::GetAllFilesInfo() { return jsonSchema ? jsonSchema->files : JsonSchema::Files(); }
JsonSchema::Files GameVariableAPI::GetAllRequiredFilesInfo() {
  return jsonSchema ? jsonSchema->requiredFiles : JsonSchema::Files();
}

bool GameVariableAPI::IsMD5SameAsDefaultBuildData(const CDNFileInfo& file) {
  const auto known = s_versionsOfBuild.find(file.name);
  return known != s_versionsOfBuild.end() && known->second == file.md5;
}

void GameVariableAPI::AskForChanges(const std::string& gameId, const std::string& url,
                                    std::function<void(bool)> callback) {
  QVUnityManager::unityManager->StartRoutine(
      GetChangesFromServer(url + GetDataToSendToServer(gameId, false), std::move(callback)));
}
