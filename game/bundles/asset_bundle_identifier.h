#pragma once
#include <functional>

/// Which set of bundles a scene needs.
enum class eBundleIdentifier { LOADING_SCENE, LOADING_SCENE_GAME, COUNT };

/// Tells a scene when the bundles that it needs are there. Main thread only.
namespace AssetBundleIdentifier {

/// Without downloaded bundles the callback comes at once, else after the next download. It is dropped when that set was
/// asked for last.
void SetBundleIdentifier(eBundleIdentifier a_bundleIdentifier, std::function<void()> a_delegate = {});
/// The downloader has everything.
void Complete();

}  // namespace AssetBundleIdentifier
