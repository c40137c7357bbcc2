#pragma once
#include <memory>
#include <string>

#include "engine/core/event.h"
#include "game/assets/qv_asset_on_demand.h"

/// How the game's scenes are loaded. Screens hardly ever call it: `ChangeScene` (game/state/scene_change.h) puts a
/// loading screen between two scenes.
namespace AssetOnDemand {

/// "Menu3Dscene" and the like. The load is over when the scene stands, or when there is none of that name.
std::shared_ptr<SceneLoad> LoadSceneAsync(const std::string& sceneName, LoadSceneMode loadMode = LoadSceneMode::Single,
                                          bool activateOnLoad = true, int priority = 100, const std::string& tag = {});

/// Once for each start of the game: all packs that come after the game are here and open. Without such packs it never
/// comes.
constinit inline Event<> onAssetDownloadProcessCompleted;

/// Assets by their keys, see `QVAssetOnDemand`.
template <std::derived_from<Asset> T>
AssetListLoad<T> LoadAssetsAsync(const std::vector<std::string>& keys, MergeMode mode,
                                 typename AssetListLoad<T>::Callback onEach = {}, const std::string& tag = {}) {
  return QVAssetOnDemand::LoadAssetsAsync<T>(keys, mode, std::move(onEach), tag);
}
template <std::derived_from<Asset> T>
std::shared_ptr<T> LoadAssetsSync(const std::string& key, const std::string& tag = {}) {
  return QVAssetOnDemand::LoadAssetsSync<T>(key, tag);
}

}  // namespace AssetOnDemand
