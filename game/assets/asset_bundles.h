#pragma once
#include "game/assets/qv_asset_on_demand.h"

/// How all of the game loads its assets: pictures, sounds, tables, templates.
namespace AssetBundles {

/// The asset at that path: the game's own, else the one of an asset pack on this device, else nothing. It goes with its
/// last holder, so nobody has to release it. For a copy of a template in the scene: `Object::Copy(found->Root())`.
template <std::derived_from<Asset> T>
std::shared_ptr<T> LoadResource(const std::string& path) {
  auto builtIn = LoadAsset<T>(path);
  return builtIn ? builtIn : QVAssetOnDemand::LoadAssetsSync<T>(path);
}

}  // namespace AssetBundles
