/*
 * Checks and logs what callers ask for and hands the work on: scenes to Scenes, the question of
 * missing packs to AssetPacksManager, their download to QVAsyncOperationHandler, the opening of
 * packs to QVAssetBundleProvider. Loads, questions and downloads run SetUpOnce first; the calls
 * about sizes and consent don't. What SetConsentPopupShownToUser stores decides whether
 * CanShowConsentPopupForDownload can still say yes.
 */
#include "game/assets/qv_asset_on_demand.h"

#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/net/network.h"
#include "engine/scene/scenes.h"
#include "game/assets/asset_pack_backup_manager.h"
#include "game/assets/asset_packs_manager.h"
#include "game/assets/qv_asset_bundle_provider.h"
#include "game/assets/qv_async_operation_handler.h"
#include "game/plugins/plugins_manager.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/qv_player_pref.h"

namespace {

constexpr const char* kConsent = "QV_ASSET_BUNDLE_CONSENT_POPUP";

// Goes through the packs one after another: the second is asked for only when the first has
// arrived or failed, and a failure is logged without stopping the rest. The list is taken by value
// because the coroutine outlives the expression that made it.
Task OpenPacks(QVAssetPacks packs) {
  for (const QVAssetPack& pack : packs) {
    co_await QVAssetBundleProvider::Provide(pack.name, [](std::shared_ptr<AssetBundle>, const std::string& error) {
      if (!error.empty()) LogError("{}", error);
    });
  }
}

}  // namespace

void QVAssetOnDemand::SetUpOnce() {
  static bool isDone = false;
  if (isDone || !DeviceInfoManager::GetInstance()) return;  // until the device can tell which build this is
  // Set before the work, so an exception in it doesn't lead to a second try.
  isDone = true;
  AssetPackBackupManager::ExecuteTasksOnBuildVersionUpdate();
}

std::shared_ptr<SceneLoad> QVAssetOnDemand::LoadSceneAsync(const std::optional<std::string>& sceneName,
                                                           LoadSceneMode loadMode, bool activateOnLoad,
                                                           int /*priority*/, const std::string& /*tag*/) {
  SetUpOnce();
  AssetPackLog::Log("Calling for SceneName:{0}", sceneName.value_or("null"));
  if (!sceneName) throw QVAssetOnDemandException("keys list should not be null");
  // Folder and ending are cut off independently: "Assets/Scenes/Gym.xml" and "Gym" both give
  // "Gym". The view points into sceneName, which lives until the call returns.
  std::string_view name = *sceneName;
  if (name.starts_with(kSceneFolder)) name.remove_prefix(kSceneFolder.size());
  if (name.ends_with(kSceneFile)) name.remove_suffix(kSceneFile.size());
  return loadMode == LoadSceneMode::Additive ? Scenes::LoadAdditive(name, !activateOnLoad)
                                             : Scenes::Load(name, !activateOnLoad);
}

std::shared_ptr<QVAsyncHandler> QVAssetOnDemand::IsAllAssetPacksDownloaded() {
  SetUpOnce();
  return AssetPacksManager::IsAllAssetPacksDownloaded();
}

std::shared_ptr<QVAsyncOperationHandler> QVAssetOnDemand::DownloadAllOnDemandAssetPacks() {
  SetUpOnce();
  AssetPackLog::Log("Starting All On Demand Asset Packs");
  return QVAsyncOperationHandler::DownloadAllOnDemandAssetPacks();
}

RoutineHandle QVAssetOnDemand::DownloadDependenciesAsync(const std::optional<std::string>& key) {
  SetUpOnce();
  AssetPackLog::Log("Calling for key:{0}", key.value_or("null"));
  if (!key) throw QVAssetOnDemandException("key should not be null");
  // What came with the game lies in its own content.
  return key == TAG_ON_DEMAND ? OpenPacks(AssetPackBundleConfig::Instance().GetAllOnDemandAssetPacksWithSize())
                              : RoutineHandle();
}

RoutineHandle QVAssetOnDemand::DownloadDependenciesAsync(const std::vector<std::string>& keys) {
  SetUpOnce();
  AssetPackLog::Log("Calling for keys:{0}", fmt::format("{}", fmt::join(keys, ",")));
  if (keys.empty()) throw QVAssetOnDemandException("key should not be null");
  // One on-demand key anywhere in the list is enough: {"a", "on_demand"} opens the on-demand
  // packs. {"a", "b"} passes on "a", which opens nothing and gives an empty handle.
  const bool isOnDemand = std::ranges::find(keys, TAG_ON_DEMAND) != keys.end();
  return DownloadDependenciesAsync(isOnDemand ? TAG_ON_DEMAND : keys.front());
}
RoutineHandle QVAssetOnDemand::DownloadInstallTimeDependenciesAsync() {
  // This key gets the empty handle: the call sets up and logs, but opens no pack.
  return DownloadDependenciesAsync(TAG_INSTALL_TIME);
}

int64_t QVAssetOnDemand::GetAssetPackSize(const std::string& packName) {
  return AssetPackBundleConfig::Instance().GetSize(packName);
}
int64_t QVAssetOnDemand::TotalDownloadSize() { return AssetPacksManager::RemainingDownloadSize(); }

// ---- The question before a download ----

bool QVAssetOnDemand::CanShowConsentPopupForDownload() {
  if (QVPlayerPref::GetInt(kConsent) != 0) return false;
  AssetPackLog::Log("Consent Popup was not shown to user");
  const std::string value = PluginsManager::GetVariableValue("QV_AB_DOWNLOAD_CONSENT_POPUP").value_or("");
  AssetPackLog::Log("BackendValue:{0}", value.empty() ? "Null" : value);
  if (value.empty()) return true;
  // Case doesn't matter: "Mobile_Only" asks on a mobile connection but not on Wi-Fi, and a text
  // without "mobile" doesn't ask at all.
  return ToLower(value).find("mobile") != std::string::npos && NetworkReachability() == Reachability::Mobile;
}
void QVAssetOnDemand::SetConsentPopupShownToUser(bool isShown) {
  // Stored as 1 or 0; a 0 makes the question possible again.
  QVPlayerPref::SetInt(kConsent, isShown);
  AssetPackLog::Log("SetValue:{0}", QVPlayerPref::GetInt(kConsent));
}
