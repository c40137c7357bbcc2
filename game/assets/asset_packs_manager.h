#pragma once
#include <memory>

#include "game/assets/qv_async_handler.h"

/// Knows which on-demand packs are not on this device yet. It looks at most every 30 seconds, and answers from what it
/// saw in between. Changes go to the analytics. Main thread only.
namespace AssetPacksManager {

/// The answer comes in a later frame.
std::shared_ptr<QVAsyncHandler> IsAllAssetPacksDownloaded();

/// Bytes of what was missing at the last look; -1 before the first one.
int64_t RemainingDownloadSize();

}  // namespace AssetPacksManager
