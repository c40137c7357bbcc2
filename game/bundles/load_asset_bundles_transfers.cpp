// Bundles on their way from the server into the cache.
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "game/assets/asset_bundle.h"
#include "game/bundles/ab_config.h"
#include "game/bundles/ab_utility.h"
#include "game/bundles/load_asset_bundles.h"
#include "game/utils/util.h"

namespace {

/// What its maker says of it.
void UpdateAssetMap(const AssetsBundleInfo& bundle) {
  // Needs the open bundle, so it has to be called before AssetWWW is reset.
  const auto list = bundle.AssetWWW->Bundle()->Read("abai/list.txt");
  const std::string type = NameOf(bundle.BundleType);
  if (!list) return LogWarning("#AB Asset map load error for AB {} {}", bundle.BundleName, type);
  const auto isEnd = [](char c) { return c == '\n' || c == '\r'; };
  LogInfo("#AB Asset map loaded for AB {} {}: {} lines", bundle.BundleName, type,
          std::count_if(list->begin(), list->end(), isEnd) + 1);
}

}  // namespace

void LoadAssetBundles::StartTransfer(const Bundle& bundle) {
  // Set before the transfer starts, since EndTransfer clears it and may come soon when there is no
  // network.
  bDownloadInProgress = true;
  m_transferred = bundle;
  currentABDownload = bundle->BundleName;
  LogInfo("Starting Download : {} {}", bundle->BundleName, UrlForLog(bundle->ServerPath));
  // Left set, it would also hold GetProgress at 100 during the whole download.
  isLoadingCachedAB = false;  // else one in the cache was broken
  if (m_LABState != LOADABSTATE::DOWNLOADING) SetState(LOADABSTATE::DOWNLOADING);
  if (ABConfig::bEnableResumeFunctionality) {
    DownloadABFileASync(*bundle);
  } else {
    m_request = StartRoutine(StartDownloadWWWCache(bundle));
  }
}

void LoadAssetBundles::DownloadABFileASync(const AssetsBundleInfo& bundle) {
  // The time keeps caches between here and the server from answering with an old file.
  const bool isLocal = bundle.ServerPath.starts_with("file://");
  // A local path gets no query, which would become part of the file's name. Start waits for an
  // earlier download to end, so this may block for a moment.
  m_file.Start(isLocal ? bundle.ServerPath : fmt::format("{}?t={}", bundle.ServerPath, Time::Real()), bundle.LocalPath);
}

// The bundle is passed by value so that the routine keeps it alive while it waits. The request
// opens the bundle only to prove it and leave it in the cache; CacheABFromLocalFile opens it again
// from there.
Routine LoadAssetBundles::StartDownloadWWWCache(Bundle bundle) {
  lastwwwLABDownloadedBytes = 0;
  wwwLABTimeout = static_cast<float>(ABConfig::NetworkTimeout);
  if (ABUtility::isInternetAvailable()) {
    const BundleSource source = {bundle->BundleName, bundle->BundleVersion, bundle->ServerPath};
    wwwLAB = std::make_unique<BundleRequest>(source, BundleRequest::Cache::Use);
    co_await Until([this] { return wwwLAB->IsDone(); });
    EndTransfer(wwwLAB->Error());
  } else {
    EndTransfer("no network");
  }
}

/// Ends a request that has stood still for too long.
void LoadAssetBundles::WatchRequest() {
  // There is no request before the routine has made one, nor when the network was missing.
  if (!wwwLAB) return;
  const float progress = wwwLAB->Progress();
  if (m_transferred && progress > 0) {
    constexpr int64_t size = AssetsBundleInfo::kNominalSize;
    // The request tells only a share, so the bytes are reckoned from a nominal size: a share of
    // 0.25 counts as a quarter of kNominalSize.
    m_transferred->DownloadByteCount = static_cast<int64_t>(progress * static_cast<float>(size));
    if (m_transferred->SIZE() == 0) m_transferred->SetSIZE(size);
  }
  // Each gain starts the time limit over, so it measures standstill and not the whole download.
  // With a limit of 10000, ten seconds without a gain end the request; a share that stays at 0
  // counts as standstill too.
  if (progress > lastwwwLABDownloadedBytes) {
    lastwwwLABDownloadedBytes = progress;
    wwwLABTimeout = static_cast<float>(ABConfig::NetworkTimeout);
    return;
  }
  wwwLABTimeout -= Time::RealFrame() * 1000;
  if (wwwLABTimeout >= 0) return;
  // The routine goes first: its condition reads wwwLAB, which EndTransfer resets. Dropping the
  // request also aborts its call.
  m_request.Stop();
  EndTransfer("the server has fallen silent");
}

/// Takes over how the other thread stands.
void LoadAssetBundles::WatchFile() {
  // Read before the counts: if the thread has ended by then, the numbers below are its last ones.
  const bool isUnderWay = m_file.IsUnderWay();
  const int64_t size = m_file.Bytes().size, received = m_file.Bytes().received;
  if (m_transferred && received > 0) m_transferred->DownloadByteCount = received;
  if (m_transferred && m_transferred->SIZE() == 0) m_transferred->SetSIZE(size);
  if (!isUnderWay) EndTransfer(m_file.Error());
}

void LoadAssetBundles::EndTransfer(const std::string& error) {
  if (!error.empty()) {
    LogWarning("the asset bundle {} did not arrive: {}", currentABDownload, error);
    bDownloadError = true;
  }
  bDownloadInProgress = false;
  // Comes last because the error may be a reference into this very request.
  wwwLAB.reset();
}

void LoadAssetBundles::FollowTransfer() {
  if (bDownloadInProgress) ABConfig::bEnableResumeFunctionality ? WatchFile() : WatchRequest();
  // Asked anew, since the watchers above may have ended the transfer. After a cancel or a new
  // LoadAB m_transferred is empty, and what arrives marks no bundle.
  if (bDownloadInProgress || bDownloadError || !m_transferred) return;
  // Kept as the bundle itself: two of them may be of the same type.
  m_transferred->IsDownloadComplete = true;
  m_transferred->STATE = ABSTATE::DOWNLOAD_COMPLETED;
  m_transferred = nullptr;
}

Routine LoadAssetBundles::CacheABFromLocalFile(Bundle bundle) {
  LogInfo("Start : CacheABFromLocalFile {}", bundle->BundleName);
  bundle->STATE = ABSTATE::CACHING;
  const bool isFile = ABConfig::bEnableResumeFunctionality;
  // A resumed download lies in a local file, which the request copies into the cache like any
  // other source. Otherwise the transfer has already put the bundle there, and the request finds
  // it by the same name, version and address.
  const BundleSource source = {bundle->BundleName, bundle->BundleVersion,
                               isFile ? "file://" + bundle->LocalPath : bundle->ServerPath};
  bundle->AssetWWW = std::make_unique<BundleRequest>(
      source, ABConfig::bUseCachedAB ? BundleRequest::Cache::Use : BundleRequest::Cache::PassBy);
  // AssetWWW may be reset from outside during the wait, by UnloadAssetBundle for example. That
  // ends the wait as well and counts as a failure.
  co_await Until([bundle] { return !bundle->AssetWWW || bundle->AssetWWW->IsDone(); });
  const bool isOpen = bundle->AssetWWW && bundle->AssetWWW->Error().empty();
  isOpen ? RegisterSuccessfulBundleDownload(*bundle) : RegisterBundleDownloadFail(*bundle);
}

void LoadAssetBundles::RegisterSuccessfulBundleStart(const AssetsBundleInfo& bundle) {
  OnABDownloadStarted(bundle.BundleName, bundle.BundleVersion);
  scenelistToDelete = bundle.SceneList;
}

void LoadAssetBundles::RegisterSuccessfulBundleDownload(AssetsBundleInfo& bundle) {
  OnABDownloadSuccess(bundle.BundleName, bundle.BundleVersion);
  // IsDownloadNeeded compares this number with the list at the next start, so it is saved only
  // after the bundle has been opened.
  ABUtility::SetIntPlayerPrefs("AB_" + bundle.BundleName, bundle.BundleVersion);
  ABUtility::SavePlayerPrefs();
  scenelistToDelete.clear();
  UpdateAssetMap(bundle);
  bundle.STATE = ABSTATE::LOADED;
  // The cache has its own copy by now. Without the cache the local file is what later starts look
  // for, so it stays.
  if (ABConfig::bUseCachedAB) Util::DeleteFile(bundle.LocalPath);
  bundle.AssetWWW.reset();
  if (m_downloadedABList.insert(bundle.BundleName).second) ++m_dloadingDoneCount;
}

void LoadAssetBundles::RegisterBundleDownloadFail(AssetsBundleInfo& bundle) {
  OnABDownloadFail(bundle.BundleName, bundle.BundleVersion);
  LogWarning("FAILED : {} {}", bundle.BundleName, bundle.AssetWWW ? bundle.AssetWWW->Error() : "it was closed");
  bundle.AssetWWW.reset();
  ABUtility::DeleteStreamedScenes(bundle.SceneList);
  scenelistToDelete.clear();
  ABUtility::DeleteCorruptedData();
  Util::DeleteFile(bundle.LocalPath);
  // Together with the state below, this makes StartNext take the bundle for missing and fetch it
  // again. A second failure under the same name sets bDownloadError, and Update then goes to ERROR
  // and its delayed retry.
  bundle.IsDownloadComplete = bundle.IsABDownloadInProgress = bundle.HasError = bundle.IsCachedToDisk = false;
  bundle.STATE = ABSTATE::DOWNLOAD_NEEDED;
  // It is fetched again at once, but only once: a bundle that is broken on the server would cost the player a download
  // after the other.
  if (!m_failedABList.insert(bundle.BundleName).second) bDownloadError = true;
}
