#pragma once
#include <memory>
#include <optional>
#include <set>
#include <string>

#include "engine/core/component.h"
#include "engine/core/enum_names.h"
#include "engine/core/event.h"
#include "engine/core/routine.h"
#include "game/bundles/assets_bundle_info.h"
#include "game/bundles/file_download.h"

class ABDownloadManager;

/// What the downloader does. LOAD_CACHE_AD: nothing is missing, and it only opens what the cache has.
NAMED_ENUM(LOADABSTATE, NONE, CONNECTING, DOWNLOADING, COMPLETED, ERROR, CONFIRM, CANCEL, RETRY, VERIFYING,
           LOAD_CACHE_AD)

/// What its screens show.
NAMED_ENUM(ABUISTATE, ABUISTATE_NONE, ABUISTATE_DOWNLOADING, ABUISTATE_ERROR, ABUISTATE_CONNECTING, ABUISTATE_CANCEL,
           ABUISTATE_VERIFYING, ABUISTATE_CACHING, ABUISTATE_COMPLETED)

/// Downloads the asset bundles that `ABDownloadManager`, on the same object, has found in their list: one after the
/// other, each into `BundleCache`. After an error it waits until the internet answers, and goes on, until it has all.
/// The screens follow it by `OnStateChanged`.
class LoadAssetBundles final : public Component {
 public:
  // ---- For the screens ----
  /// Comes with each `SetState`, also when nothing has changed for the player: once for each attempt that failed.
  static inline Event<ABUISTATE> OnStateChanged;
  static inline Event<> OnDownloadCompleted;
  // With the bundle's name and version.
  static inline Event<std::string, int> OnABDownloadStarted;
  static inline Event<std::string, int> OnABDownloadSuccess;
  static inline Event<std::string, int> OnABDownloadFail;

  LOADABSTATE GetCurrentState() const { return m_LABState; }
  ABUISTATE UISTATE() const { return m_UIState; }
  bool isDownloadCompleted() const { return downloadCompleted; }
  /// Every bundle that takes part has been opened.
  bool DownloadComplete() const { return bAllABCacheDone; }
  bool DownloadError() const { return bDownloadError; }
  /// 0 to 100, over all bundles that take part.
  float GetProgress() const;
  int DownloadingCount() const { return m_dloadingCount; }
  int DownloadingDoneCount() const { return m_dloadingDoneCount; }
  const std::string& CURRENTABDOWNLOADNAME() const { return currentABDownload; }
  /// The phone's video has ended: the player may go on as soon as everything is there.
  void VideoFinished();

  // ---- For the manager ----
  /// Finds the manager and the server. Everything else comes after it.
  void Init();
  /// Starts a download of what is missing in the manager's list: at the start of the game what all players need, with
  /// `InterABLoad` what the manager was asked for.
  void LoadAB();
  bool InterABLoad = false;
  void SetState(LOADABSTATE state);
  void SetCompleted();
  void RestartDownload();
  /// What is on its way arrives, but nobody waits for it.
  void CancelDownload();
  bool IsDownloadNeeded(const AssetsBundleInfo& bundle) const;
  bool IslocalVersionCached(const AssetsBundleInfo& bundle) const;

  const std::string& BasePath() const { return basePath; }
  const std::string& BundlesPath() const { return bundlesPath; }
  const std::string& XmlVersion() const { return xmlVersion; }
  /// BASE/AB/NAME/VERSION/NAME.ab3d
  std::string GetServerAssetbundlePath(const AssetsBundleInfo& bundle) const;
  std::string GetlocalAssetbundlePath(const AssetsBundleInfo& bundle) const;

  /// For whoever begins a bundle by himself: until it is there, the end of the program removes its scenes.
  void RegisterSuccessfulBundleStart(const AssetsBundleInfo& bundle);

  // ---- Bundles that are open ----
  void UnloadAssetBundle(eAssetBundleType type);
  void LoadNecessaryAB();
  /// Closes all bundles in a game that has some.
  void LoadSelectiveAB();
  /// Closes them, and lets the manager go on as after a download.
  void AssignAssetBundleHandles();

  // ---- Set by the scene ----
  /// The folder on the device takes the server's place.
  bool testWithLocalAssetBundles = true;
  std::string localAssetBundlePath_Device = "file:///mnt/sdcard/Device Path/";
  // Servers by `ABConfig::platform`; their addresses end in "/".
  std::string httpServerPath_Editor;
  std::string Andriod_HttpServerPath;
  std::string iOS_HttpServerPath;
  std::string Amazon_HttpServerPath;
  /// Of the list of bundles.
  std::string xmlVersion = "1_0_0";
  /// The first start of each build empties the cache.
  bool ClearCacheOneTimeForVersion = false;

  void Describe(Members& m) override;
  void Update() override;
  void Paused(bool paused) override;
  void Quitting() override;

 private:
  using Bundle = std::shared_ptr<AssetsBundleInfo>;

  void SetBasePath();
  bool TakesPart(const AssetsBundleInfo& bundle) const;
  void PlayDownloadVideo();
  void PlayOtherVideo();
  void ContinueManager();

  // One frame's work.
  void FollowTransfer();
  void StartNext();
  void CompleteWhenAllIsLoaded();

  // After an error.
  void AutoRetry();
  void DoInternetCheck();
  void StopInternetCheck();

  // Transfers and the way into the cache, in load_asset_bundles_transfers.cpp.
  void StartTransfer(const Bundle& bundle);
  void DownloadABFileASync(const AssetsBundleInfo& bundle);
  void WatchFile();
  void EndTransfer(const std::string& error);
  Routine StartDownloadWWWCache(Bundle bundle);
  void WatchRequest();
  Routine CacheABFromLocalFile(Bundle bundle);
  void RegisterSuccessfulBundleDownload(AssetsBundleInfo& bundle);
  void RegisterBundleDownloadFail(AssetsBundleInfo& bundle);

  Ref<ABDownloadManager> m_ABDownloadManager;
  AssetsBundleList m_abList;  // the manager's, when this download began
  std::string basePath;
  std::string bundlesPath;

  LOADABSTATE m_LABState = LOADABSTATE::NONE;
  ABUISTATE m_UIState = ABUISTATE::ABUISTATE_VERIFYING;
  bool m_isDownloadCacheIntialized = false;  // LoadAB has run
  bool downloadCompleted = false;
  bool bAllABCacheDone = false;
  bool isLoadingCachedAB = false;
  bool isLoadingSelectiveAB = false;
  int m_dloadingCount = 0;
  int m_dloadingDoneCount = 0;
  // Names, as long as this component lives.
  std::set<std::string> m_downloadedABList;
  std::set<std::string> m_failedABList;

  // The transfer that is under way: a request that ends in the cache, or a file that can be resumed.
  bool bDownloadInProgress = false;
  bool bDownloadError = false;
  Bundle m_transferred;
  std::string currentABDownload;
  std::unique_ptr<BundleRequest> wwwLAB;
  RoutineHandle m_request;
  float lastwwwLABDownloadedBytes = 0;  // a share, from 0 to 1
  float wwwLABTimeout = 0;              // milliseconds
  FileDownload m_file;

  RoutineHandle m_caching;
  std::string scenelistToDelete;

  bool m_ischekingInternet = false;
  std::optional<HttpCall> wwwTest;

  bool m_bVideoPlayStarted = false;
  bool m_bVideoPlayFinished = false;
};
