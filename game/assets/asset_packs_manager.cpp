/*
 * Finds the missing on-demand packs by trying to open each one, and keeps that list with the time
 * of the look. Questions gather in s_waiting; one queued Answer serves them together from the kept
 * list, after it has told the analytics of a changed status.
 */
#include "game/assets/asset_packs_manager.h"

#include "engine/app/device_clock.h"
#include "engine/core/main_thread.h"
#include "game/assets/asset_pack_log.h"
#include "game/assets/qv_asset_bundle_provider.h"
#include "game/plugins/analytics/qva_event.h"

namespace {

constexpr double kHowLongAnAnswerHolds = 30;

std::optional<QVAssetPacks> s_missing;  // at the last look
Stopwatch s_sinceLastLook;
std::vector<std::shared_ptr<QVAsyncHandler>> s_waiting;
std::optional<bool> s_lastStatus;  // as the analytics know it

/// What doesn't open counts as missing: then it is downloaded again.
QVAssetPacks FindMissing() {
  QVAssetPacks missing;
  for (const QVAssetPack& pack : AssetPackBundleConfig::Instance().GetAllOnDemandAssetPacksWithSize()) {
    bool isHere = false;
    Guarded(pack.name, [&] { isHere = QVAssetBundleProvider::LoadBundle(pack.name) != nullptr; });
    if (isHere) {
      AssetPackLog::Log("AssetPack already downloaded will not download it, AssetPack:{0}", pack.name);
    } else {
      AssetPackLog::Log("Asset Pack not download, Name:{0}, Size:{1}", pack.name, pack.size);
      missing.push_back(pack);
    }
  }
  return missing;
}

void SendStatus() {
  // Only Answer calls this, and it is queued after a look, so the -1 of RemainingDownloadSize
  // can't pass for a finished download here.
  const bool isDownloaded = AssetPacksManager::RemainingDownloadSize() < 1;
  if (s_lastStatus == isDownloaded) return;
  s_lastStatus = isDownloaded;
  QVPlugins::QVA::QVAEvent event;
  event.name = "AAB_Asset_Download_Status";
  event.subEvent = isDownloaded ? "IsDownloaded=True" : "IsDownloaded=False";
  event.param_1 = DeviceClock::Now().Text();
  event.Send();
}

void Answer() {
  AssetPackLog::Log("RemainingDownloadSize:{0}", AssetPacksManager::RemainingDownloadSize());
  SendStatus();
  // The list is emptied before the handlers run: a callback may ask again, and its question then
  // queues another Answer instead of growing the vector under this loop.
  for (const auto& handler : std::exchange(s_waiting, {})) handler->OnOperationComplete(*s_missing);
}

}  // namespace

std::shared_ptr<QVAsyncHandler> AssetPacksManager::IsAllAssetPacksDownloaded() {
  if (!s_missing || s_sinceLastLook.Seconds() > kHowLongAnAnswerHolds) {
    s_missing = FindMissing();
    s_sinceLastLook.Restart();
  }
  // Must come before the new handler joins: an empty list means that no Answer is queued yet.
  if (s_waiting.empty()) QueueOnMainThread(&Answer);
  return s_waiting.emplace_back(std::make_shared<QVAsyncHandler>());
}

int64_t AssetPacksManager::RemainingDownloadSize() { return s_missing ? TotalSize(*s_missing) : -1; }
