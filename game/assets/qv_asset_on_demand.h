#pragma once
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/content/asset.h"
#include "engine/core/enum_names.h"
#include "engine/core/routine.h"
#include "game/assets/asset_list_load.h"
#include "game/assets/asset_pack_log.h"

class QVAsyncHandler;
class QVAsyncOperationHandler;
class SceneLoad;

/// A caller's mistake, or a pack that does not open.
struct QVAssetOnDemandException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// Whether a scene takes the place of the others or stands beside them.
NAMED_ENUM(LoadSceneMode, Single, Additive)

/// Loads assets and scenes by their key, which is their path: those of the game, and those of asset packs that have
/// arrived on the device. Without a key each operation throws QVAssetOnDemandException; a key that nobody knows is a
/// load without result. `tag` is for the caller's own notes. Main thread only.
namespace QVAssetOnDemand {

/// What a new build has to do before its first load. Each operation calls it.
void SetUpOnce();

/// Done in a later frame; meanwhile the game goes on.
template <std::derived_from<Asset> T>
AssetLoad<T> LoadAssetAsync(const std::optional<std::string>& key, const std::string& /*tag*/ = {}) {
  SetUpOnce();
  AssetPackLog::Log("Calling for key:{0}", key.value_or("null"));
  if (!key) throw QVAssetOnDemandException("key should not be null");
  return LoadAssetLater<T>(*key);
}

/// Reads it here and now.
template <std::derived_from<Asset> T>
std::shared_ptr<T> LoadAssetsSync(const std::optional<std::string>& key, const std::string& /*tag*/ = {}) {
  SetUpOnce();
  AssetPackLog::Log("Calling for keys:{0}", key.value_or("null"));
  if (!key) throw QVAssetOnDemandException("keys list should not be null");
  AssetPackLog::Log("Calling for key:{0}", *key);
  return LoadAsset<T>(*key);
}

// The same for several keys. `onEach` may be empty.
template <std::derived_from<Asset> T>
AssetListLoad<T> LoadAssetsAsync(const std::vector<std::string>& keys, MergeMode mode,
                                 typename AssetListLoad<T>::Callback onEach = {}, const std::string& /*tag*/ = {}) {
  SetUpOnce();
  AssetPackLog::Log("Calling for keys:{0}", fmt::format("{}", fmt::join(keys, ",")));
  return AssetListLoad<T>(keys, mode, std::move(onEach));
}
template <std::derived_from<Asset> T>
std::vector<std::shared_ptr<T>> LoadAssetsSync(const std::vector<std::string>& keys, MergeMode mode,
                                               const std::string& /*tag*/ = {}) {
  SetUpOnce();
  AssetPackLog::Log("Calling for keys:{0}", fmt::format("{}", fmt::join(keys, ",")));
  std::vector<std::shared_ptr<T>> found;
  for (const std::string& key : keys) found.push_back(LoadAsset<T>(key));
  return Merge(found, mode);
}

/// The key of a scene is its name between these two.
inline constexpr std::string_view kSceneFolder = "Assets/Scenes/";
inline constexpr std::string_view kSceneFile = ".xml";
/// A scene that is not activated when it is loaded waits for its
/// `Release`. Scenes don't overtake each other, whatever their priority.
std::shared_ptr<SceneLoad> LoadSceneAsync(const std::optional<std::string>& sceneName, LoadSceneMode loadMode,
                                          bool activateOnLoad, int priority, const std::string& tag);

// ---- Packs that come after the game ----

/// Keys that stand for all content of the packs that came with the game, and of those that come later.
inline constexpr const char* TAG_INSTALL_TIME = "install_time";
inline constexpr const char* TAG_ON_DEMAND = "on_demand";

/// Which of them are missing on this device. Answered in a later frame.
std::shared_ptr<QVAsyncHandler> IsAllAssetPacksDownloaded();
/// Downloads what is missing.
std::shared_ptr<QVAsyncOperationHandler> DownloadAllOnDemandAssetPacks();
/// Opens the packs behind a key, so that nobody waits for them later.
RoutineHandle DownloadDependenciesAsync(const std::optional<std::string>& key);
/// The same for several. They must not be empty.
RoutineHandle DownloadDependenciesAsync(const std::vector<std::string>& keys);
RoutineHandle DownloadInstallTimeDependenciesAsync();

/// Bytes of one pack, and of all that were missing at the last look (-1 before the first one).
int64_t GetAssetPackSize(const std::string& packName);
int64_t TotalDownloadSize();

/// Whether the player is to be asked before a download. He is asked once; the service can restrict it to mobile data.
bool CanShowConsentPopupForDownload();
void SetConsentPopupShownToUser(bool isShown);

}  // namespace QVAssetOnDemand
