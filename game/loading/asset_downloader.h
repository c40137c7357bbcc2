#pragma once
#include <functional>

/// The asset packs that come with the game or after it.
namespace AssetOnDemand::Downloader {

/// Makes those that came with the game ready. There are none: all content lies in the game itself.
inline void CacheInstallTimeAssetInfo(const std::function<void()>& onCompleted) { onCompleted(); }

}  // namespace AssetOnDemand::Downloader
