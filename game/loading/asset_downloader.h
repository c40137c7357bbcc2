#pragma once
#include <functional>

#include "game/assets/asset_on_demand.h"

/// The asset packs that come with the game or after it.
namespace AssetOnDemand {

inline bool IsAllOnDemandAssetProcessCompleted = false;

/// Brings the packs to the device and opens them. It tries until they are there, however often the line breaks; the
/// player plays on meanwhile, or watches the popup of AssetDownload_Manager. Main thread only.
namespace Downloader {

/// With `isAllDownloaded` they only need to be opened.
void DownloadAllOnDemandAssetPacks(bool isAllDownloaded);
/// 0 to 1, as it was when the device was last online.
double OnDemandAssetDownloadProgress();

/// Makes those that came with the game ready.
void CacheInstallTimeAssetInfo(std::function<void()> onComplete);

}  // namespace Downloader
}  // namespace AssetOnDemand
