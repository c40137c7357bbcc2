/*
 * Fetches the asset packs on demand, trying again until no request has failed, then opens them and
 * announces the end. While a download runs, a loop looks at it at intervals, notes the progress
 * for the popup, and raises the questions about internet and mobile data. Progress and the
 * permission to ask are shared by the whole file without a lock, so everything has to stay on one
 * thread.
 */
#include "game/loading/asset_downloader.h"

#include "engine/app/device_clock.h"
#include "game/assets/qv_asset_on_demand.h"
#include "game/assets/qv_async_operation_handler.h"
#include "game/loading/asset_download_manager.h"
#include "game/plugins/analytics/qva_event.h"
#include "game/plugins/internet/qv_internet_connection.h"

namespace {

/// Between two looks, and so between two tries as well.
constexpr double kLookAgain = 2;

double s_progress = 0;
// Once the player has accepted mobile data he is not asked again. After a refusal he is, but one question at a time.
bool s_mayAskForMobileData = true;

void CheckForInternetConnection() {
  AssetDownload_Manager& manager = AssetDownload_Manager::Instance();
  // Someone who has left the popup and plays on isn't disturbed by the message.
  if (!manager.IsDownloadPopUpActive() || QVInternetConnection::IsInternetConnected()) return;
  manager.ShowNoInternetConnectionPopUp();
}

void CheckAndShowCellularDataWarning(const QVAsyncOperationHandler& download) {
  if (!s_mayAskForMobileData || !download.CanShowCellularDataWarning()) return;
  // Checked before the permission is taken away: otherwise a question that was never shown would
  // block the later ones.
  if (!AssetDownload_Manager::Instance().IsDownloadPopUpActive()) return;
  s_mayAskForMobileData = false;
  download.ShowCellularDataWarningPopup(
      [](bool isAccepted, const std::string&) { s_mayAskForMobileData = !isAccepted; });
}

void SendCacheStatus(const char* subEvent) {
  QVPlugins::QVA::QVAEvent event;
  event.name = "AAB_Asset_Cache_Status";
  event.subEvent = subEvent;
  event.param_1 = DeviceClock::Now().Text();
  event.Send();
}

/// Until all packs have arrived, in as many downloads as it takes.
Task DownloadAll() {
  QVInternetConnection::StartInternetMonitoring();
  AssetOnDemand::IsAllOnDemandAssetProcessCompleted = false;
  for (;;) {
    AssetPackLog::Log("Starting All On Demand Asset Pack Process inside GameManager");
    s_progress = 0;
    const auto download = QVAssetOnDemand::DownloadAllOnDemandAssetPacks();
    while (!download->IsDone()) {
      // Offline the last value stands, so the bar doesn't drop when the line breaks.
      if (QVInternetConnection::IsInternetConnected()) s_progress = download->Progress();
      CheckForInternetConnection();
      CheckAndShowCellularDataWarning(*download);
      co_await RealSeconds(kLookAgain);
    }
    // One failed request is enough for another round, which asks for all packs on demand again and
    // counts its progress from 0.
    if (!download->IsAnyDownloadRequestFailed()) co_return;
    AssetPackLog::Log("Retrying as some of Asset Pack Failed to download");
  }
}

// Packs that are already there skip the download, and with it the monitoring of the internet, but
// are opened and announced like the others.
Task Run(bool isAllDownloaded) {
  if (!isAllDownloaded) co_await DownloadAll();
  AssetPackLog::Log("On Demand Asset Pack Download Complete inside GameManager");
  SendCacheStatus("Start");
  AssetDownload_Manager::Instance().HideNoInternetConnectionPopUp();
  co_await QVAssetOnDemand::DownloadDependenciesAsync(QVAssetOnDemand::TAG_ON_DEMAND);
  SendCacheStatus("End");
  // Set before the event, so that its listeners already find the process completed.
  AssetOnDemand::IsAllOnDemandAssetProcessCompleted = true;
  AssetOnDemand::onAssetDownloadProcessCompleted();
  AssetPackLog::Log("All On Demand Asset Pack Process Finish inside GameManager");
}

// Tag and callback are taken by value because the task goes on after its caller has returned;
// references could dangle by the time it resumes.
Task Cache(std::string tag, std::function<void()> onComplete) {
  co_await QVAssetOnDemand::DownloadDependenciesAsync(tag);
  onComplete();
}

}  // namespace

double AssetOnDemand::Downloader::OnDemandAssetDownloadProgress() { return s_progress; }

void AssetOnDemand::Downloader::DownloadAllOnDemandAssetPacks(bool isAllDownloaded) { Run(isAllDownloaded); }

void AssetOnDemand::Downloader::CacheInstallTimeAssetInfo(std::function<void()> onComplete) {
  Cache(QVAssetOnDemand::TAG_INSTALL_TIME, std::move(onComplete));
}
