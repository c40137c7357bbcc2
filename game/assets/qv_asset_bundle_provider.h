#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/core/routine.h"

class AssetBundle;

/// Opens the bundles of asset packs, each once. While it stands in the game, all content below is found as if it were
/// the game's own; where both have a file, the game's own is taken.
namespace QVAssetBundleProvider {

/// Opens it on the calling thread, whichever that is: the game's own copy of the pack, or else what the store
/// delivered. Nothing while the pack isn't on this device; a damaged one is deleted.
std::shared_ptr<AssetBundle> LoadBundle(const std::string& packName);

/// The same for a pack that may have to be downloaded first.
Task Provide(std::string packName,
             std::function<void(std::shared_ptr<AssetBundle> bundle, const std::string& error)> onComplete);

}  // namespace QVAssetBundleProvider
