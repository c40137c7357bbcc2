#include "game/state/scene_change.h"

#include "game/assets/asset_on_demand.h"

void ChangeScene(eLoadingType loadingType, const std::string& sceneName) {
  Globals::eCurrLoadingType = loadingType;
  Globals::NextLeveltoLoad = sceneName;
  AssetOnDemand::LoadSceneAsync("Loading");
}
