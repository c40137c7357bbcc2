/*
 * Runs the start, pause and end of the plugin layer's lasting object and offers the layer's shared
 * helpers for the game id, stored data and backups. Created sets the layer up in a fixed order and
 * marks it as ready last. Paused and Quitting both raise OnApplicationPaused, by which plugins
 * learn that the game leaves or returns. A changed build version first raises its event, then
 * clears the plugins' data and stores the new version. Messages of the phone arrive as text and go
 * on as events or to the dialog callback.
 */
#include "game/plugins/plugins_manager.h"

#include "engine/app/platform.h"
#include "engine/core/object.h"
#include "game/plugins/game_balancing/game_variable_news.h"
#include "game/plugins/inbox/inbox.h"
#include "game/plugins/plugins_cloud_pref.h"
#include "game/plugins/qv_country_util.h"
#include "game/utils/android_native_manager.h"
#include "game/utils/android_util.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/qv_unity_main_thread_helper.h"
#include "game/utils/qv_unity_manager.h"
#include "game/utils/qv_www_requester.h"

namespace {

constexpr const char* KEY_BUILD_VERSION = "qv_plugin_build_version";
constexpr const char* kClassName = "QVPlugins.QVPluginsManager";

}  // namespace

std::vector<WWWInfo> PluginsManager::wwwToDestroyList;

void PluginsManager::Created() {
  IsApplicationQuit = false;
  object->MakePersistent();
  _instance = this;
  Platform::OnLink.Add(this, &PluginsManager::onDeepLinkActivated_Internal);
  // A link that opened the game may be there before the listener was added, so it is passed on by
  // hand.
  if (!Platform::Link().empty()) onDeepLinkActivated_Internal(Platform::Link());
  QVUnityManager::Initialize(this);
  QVCountryUtil::Instance()->Initialize();
  // Called for its side effect: it fills the static gameId, and the returned copy is not needed.
  GetGameId();
  // The flag is set only when the check has returned, so listeners of onBuildVersionChanged don't
  // see it updated yet.
  isBuildVersionChanged = CheckIfBuildVersionChanged();
  QVPluginsLogs::LogImportant("Library Selected Plateform={0}", DeviceInfoManager::GetPlatform());
  hasInitilized = true;
}

void PluginsManager::Destroyed() {
  if (FindComponents<PluginsManager>(true).size() > 1) LogInfo("Find Multiple QVPlugins Manager Object");
}

void PluginsManager::Paused(bool paused) {
  QVUnityMainThreadHelper* helper = QVUnityMainThreadHelper::Instance();
  helper->OnApplicationPauseStart(kClassName);
  // Listeners run between the helper's start and end calls, so the whole event falls within that
  // span.
  OnApplicationPaused(paused);
  helper->OnApplicationPauseEnd(kClassName);
}

void PluginsManager::Quitting() {
  // Sent before the flag is set, so listeners that save their data here still find
  // IsApplicationQuit false.
  OnApplicationPaused(true);
  IsApplicationQuit = true;
}

Object* PluginsManager::GetQVPluginManager() { return GetManagerScript()->object; }

PluginsManager* PluginsManager::GetManagerScript() {
  if (!_instance) {
    throw std::runtime_error("Please add Halvane Games Plugin Manager from HalvaneGames Menu option");
  }
  return _instance;
}

std::string PluginsManager::GetGameId() {
  // Without a project the earlier id is kept, which is empty if none was ever set.
  if (const ProjectManager* project = ProjectManager::GetInstance()) gameId = project->GameId();
  QVPluginsLogs::LogImportant(": Selected Game ID={0}", gameId);
  return gameId;
}

bool PluginsManager::CheckIfBuildVersionChanged() {
  const std::string current = DeviceInfoManager::GetBuildVersion();
  // The default differs from a real build version, so a first start counts as a change: saved "-1"
  // against current "57" clears the data and stores "57".
  const std::string saved = QVPlayerPref::GetString(KEY_BUILD_VERSION, "-1");
  const bool isChanged = current != saved;
  QVPluginsLogs::LogImportant("Saved Version: {0}, Current Version: {1}", saved, current);
  QVPluginsLogs::LogImportant("IsBuild Version Changed: {0}", isChanged);
  if (isChanged) {
    onBuildVersionChanged();
    DeleteQVPluginsData();
    // Last: if the game ends before this, the next start clears the data again.
    QVPlayerPref::SetString(KEY_BUILD_VERSION, current);
  }
  return isChanged;
}

// ---- News that come with the variables ----

void PluginsManager::GetNewsFeedList(std::function<void(const std::optional<NewsFeeds>&, bool)> callback,
                                     bool shouldLoadImagesInMemory) {
  GameVariableNews::GetNewsFeedList(std::move(callback), shouldLoadImagesInMemory);
}
void PluginsManager::DestroyNewsFeedListImages() { GameVariableNews::DestroyNewsFeedListImages(); }

// ---- The plugins' data ----

std::string PluginsManager::GetQVPluginsDataFolderPath() { return QVUnityManager::GetQVPluginsDataFolderPath(); }
std::string PluginsManager::GetFolderPathForDatabase() { return GetQVPluginsDataFolderPath() + "/QV_Database/"; }

// Resets the stored versions together with the folders, so that no version number outlives the
// files it was saved with.
void PluginsManager::DeleteQVPluginsData() {
  QVPlayerPref::SetFloat("local_game_variable_version", 0);
  QVPlayerPref::SetString("QV_PRICING_DATA_VERSION", "0.0.0");
  for (const char* folder : {"CDN_Files", "News_Feeds_Images", "LogFiles"}) {
    Util::DeleteDirectory(Util::CombinePersistancePath(folder));
  }
  // Removes only the file; a living instance keeps its table in memory and writes it again at its
  // next save.
  PluginsCloudPref::DeleteAll();
}

std::string PluginsManager::BackupQVPluginsData() {
  const std::string config = Util::ReadFromExternalStorage_Android(FILE_NAME_QV_PLUGINS_CONFIG).value_or("");
  const std::string storage = AndroidNativeManager::GetExternalStoragePath();
  // Both are required: the marker word in the configuration file and a known shared storage path.
  // Otherwise nothing is touched and the answer is empty.
  if (config.find("qvpluginsdatabackup") == config.npos || storage.empty()) return {};
  const Util::Path data = GetQVPluginsDataFolderPath();
  // The native files lie beside the data folder, not in it: for data in /a/b they are looked for
  // in /a/QVPluginsNativeFiles.
  const Util::Path nativeData = data.parent_path() / "QVPluginsNativeFiles";
  const Util::Path target = storage + "/QVPluginsBackupData";
  // Emptied first, so files of an earlier backup don't mix with this one. A source folder that
  // doesn't exist is skipped, and the target is returned all the same.
  Util::EmptyDirectoryTree(target);
  if (Util::IsDirectoryExist(data)) Util::CopyDirectory(data, target / "CSharpData", true);
  if (Util::IsDirectoryExist(nativeData)) Util::CopyDirectory(nativeData, target / "CPPData", true);
  return target;
}

void PluginsManager::DestroyWWWObjects() {
  QVPluginsLogs::LogFormat("DestroyWWWObjects()->>Total WWW to Destroy: {0}", wwwToDestroyList.size());
  // Goes by reference, so Dispose acts on the listed entries themselves; the list is cleared only
  // afterwards.
  for (WWWInfo& info : wwwToDestroyList) info.Dispose();
  wwwToDestroyList.clear();
}

void PluginsManager::DestroyRewardListImages() { QVPlugins::InboxSystem::Inbox::DestroyRewardListImages(); }

void PluginsManager::ManageQVPluginsDebugger() {
  QVPluginsLogs::SetDebugLogEnabled(Platform::kIsDevelopmentBuild);
  // Reads the state back from the logger, so the native side follows what is really in force
  // there.
  AndroidNativeManager::SetNativeLogs(QVPluginsLogs::DebugLogEnabled());
  QVPluginsLogs::LogImportant("Dudazazuduz Plugins Logger: {0}", QVPluginsLogs::DebugLogEnabled());
}

// ---- Messages of the phone ----

void PluginsManager::OnAndroidNativeDialogClicked(const std::string& data) {
  QVPluginsLogs::Log("OnAndroidNativeDialogClicked->>data: " + data);
  AndroidUtil::InvokeNativeDialogCallback(AndroidUtil::ParseStringToDialogButton(data));
}

void PluginsManager::OnGPGSUserInfoFetched(const std::string& data) { onGPGSUserInfoFetched(data); }

// Reached from Platform::OnLink while the game runs, and directly from Created for the link that
// started it.
void PluginsManager::onDeepLinkActivated_Internal(const std::string& url) {
  QVPluginsLogs::Log("onDeepLinkActivated_Internal->>" + url);
  onDeepLinkActivated(url);
}
