#include "game/assets/qv_asset_on_demand.h"

#include "engine/scene/scenes.h"

std::shared_ptr<SceneLoad> QVAssetOnDemand::LoadSceneAsync(const std::optional<std::string>& sceneName,
                                                           LoadSceneMode loadMode, bool activateOnLoad,
                                                           int /*priority*/, const std::string& /*tag*/) {
  AssetPackLog::Log("Calling for SceneName:{0}", sceneName.value_or("null"));
  if (!sceneName) throw QVAssetOnDemandException("keys list should not be null");
  std::string_view name = *sceneName;
  if (name.starts_with(kSceneFolder)) name.remove_prefix(kSceneFolder.size());
  if (name.ends_with(kSceneFile)) name.remove_suffix(kSceneFile.size());
  return loadMode == LoadSceneMode::Additive ? Scenes::LoadAdditive(name, !activateOnLoad)
                                             : Scenes::Load(name, !activateOnLoad);
}
