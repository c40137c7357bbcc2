/*
 * Makes a scene's key from its bare name, with the fixed folder before it and the fixed file part
 * after it, and passes the rest on unchanged.
 */
#include "game/assets/asset_on_demand.h"

std::shared_ptr<SceneLoad> AssetOnDemand::LoadSceneAsync(const std::string& sceneName, LoadSceneMode loadMode,
                                                         bool activateOnLoad, int priority, const std::string& tag) {
  std::string key(QVAssetOnDemand::kSceneFolder);
  key.append(sceneName).append(QVAssetOnDemand::kSceneFile);
  return QVAssetOnDemand::LoadSceneAsync(key, loadMode, activateOnLoad, priority, tag);
}
