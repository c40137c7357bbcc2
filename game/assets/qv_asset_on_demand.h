#pragma once
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>

#include "engine/content/asset.h"
#include "engine/core/enum_names.h"
#include "engine/core/routine.h"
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

}  // namespace QVAssetOnDemand
