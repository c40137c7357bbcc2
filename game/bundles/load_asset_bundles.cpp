/*
 * Runs the download of asset bundles as a state machine that Update drives. LoadAB takes the
 * manager's list, marks which bundles take part and which are missing, and picks the first state.
 * Each frame then follows the running transfer, works down the list to start the next transfer or
 * caching routine, and completes once all that take part are LOADED and a started video has ended.
 * An error leads through SetState(ERROR) to a delayed AutoRetry and an internet check, whose
 * success ends in RestartDownload. Init has to come first, as Update does nothing without the
 * manager.
 */
#include "game/bundles/load_asset_bundles.h"

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/members.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/render/screen.h"
#include "game/bundles/ab_config.h"
#include "game/bundles/ab_download_manager.h"
#include "game/bundles/ab_utility.h"
#include "game/bundles/asset_bundle_identifier.h"
#include "game/bundles/native_video.h"

using enum LOADABSTATE;

namespace {

const auto s_class = RegisterComponent<LoadAssetBundles>().Operation("VideoFinished", &LoadAssetBundles::VideoFinished);

constexpr const char* kVideoPlayed = "ABVideoPlayed";

/// Phones with chips of these makers have bundles of their own.
std::string FolderForChip() {
  const std::string maker = ToLower(Screen::DeviceVendor());
  for (const char* known : {"Qualcomm", "Imagination", "Nvidia"}) {
    if (maker.find(ToLower(known)) != maker.npos) return known;
  }
  return "Other";
}

/// What the screens show of a state; nothing new for the others.
std::optional<ABUISTATE> ShownAs(LOADABSTATE state) {
  switch (state) {
    case CONNECTING:
      return ABUISTATE::ABUISTATE_CONNECTING;
    case DOWNLOADING:
      return ABUISTATE::ABUISTATE_DOWNLOADING;
    case COMPLETED:
      return ABUISTATE::ABUISTATE_COMPLETED;
    case ERROR:
      return ABUISTATE::ABUISTATE_ERROR;
    case LOAD_CACHE_AD:
      return ABUISTATE::ABUISTATE_CACHING;
    default:
      return std::nullopt;
  }
}

}  // namespace

void LoadAssetBundles::Describe(Members& m) {
  m("testWithLocalAssetBundles", testWithLocalAssetBundles)("localAssetBundlePath_Device", localAssetBundlePath_Device);
  m("httpServerPath_Editor", httpServerPath_Editor)("Andriod_HttpServerPath", Andriod_HttpServerPath);
  m("iOS_HttpServerPath", iOS_HttpServerPath)("Amazon_HttpServerPath", Amazon_HttpServerPath);
  m("xmlVersion", xmlVersion)("ClearCacheOneTimeForVersion", ClearCacheOneTimeForVersion);
}

// ---- Addresses ----

void LoadAssetBundles::Init() {
  m_ABDownloadManager = object->Get<ABDownloadManager>();
  SetBasePath();
}

void LoadAssetBundles::SetBasePath() {
  basePath.clear();
  if (ABConfig::buildFor == BUILDTYPE::BUILDTYPE_WITHAB) {
    const std::map<PLATFORM, const std::string*> servers = {{PLATFORM::PLATFORM_ANDROID, &Andriod_HttpServerPath},
                                                            {PLATFORM::PLATFORM_AMAZON, &Amazon_HttpServerPath},
                                                            {PLATFORM::PLATFORM_IOS, &iOS_HttpServerPath}};
    const auto server = servers.find(ABConfig::platform);
    basePath = testWithLocalAssetBundles ? localAssetBundlePath_Device
               : server != servers.end() ? *server->second
                                         : httpServerPath_Editor;
  }
  basePath += "Android/";
  bundlesPath = basePath + (ABConfig::bUseGPUSpecificAB ? FolderForChip() : "AB") + "/";
}

std::string LoadAssetBundles::GetServerAssetbundlePath(const AssetsBundleInfo& bundle) const {
  return fmt::format("{}{}/{}/{}.ab3d", bundlesPath, bundle.BundleName, bundle.BundleVersion, bundle.BundleName);
}

// The version is part of the name, so the rest of an older version is never taken for the
// beginning of a new one: "cars" in version 3 is "cars_3.ab3d".
std::string LoadAssetBundles::GetlocalAssetbundlePath(const AssetsBundleInfo& bundle) const {
  return ABUtility::GetLocalABDirPath() / fmt::format("{}_{}.ab3d", bundle.BundleName, bundle.BundleVersion);
}

// ---- What is missing ----

bool LoadAssetBundles::IslocalVersionCached(const AssetsBundleInfo& bundle) const {
  std::error_code none;
  return std::filesystem::exists(GetlocalAssetbundlePath(bundle), none);
}

bool LoadAssetBundles::IsDownloadNeeded(const AssetsBundleInfo& bundle) const {
  const bool isResumable = ABConfig::bEnableResumeFunctionality;
  const std::string lastLoaded = "AB_" + bundle.BundleName;
  // Without resuming, a file under the local path is enough, whatever version was loaded last.
  // With resuming it may be half a file, so it doesn't count here.
  if (ABConfig::bUseCachedAB && !isResumable && IslocalVersionCached(bundle)) return false;
  // A bundle that isn't essential is needed when the manager has been asked for it. Otherwise it
  // is looked at further only if it was loaded once before, which its saved key tells.
  if (!bundle.IsEssential) {
    if (m_ABDownloadManager->isDLCInDownlodList(bundle.BundleType)) return true;
    if (!ABUtility::HasKey(lastLoaded)) return false;
  }
  const std::string address = isResumable ? GetlocalAssetbundlePath(bundle) : GetServerAssetbundlePath(bundle);
  const bool isHere = ABConfig::bUseCachedAB ? BundleCache::Holds({bundle.BundleName, bundle.BundleVersion, address})
                                             : IslocalVersionCached(bundle);
  // Being here is not enough: when the saved version is 2 and the list has 3, the bundle is
  // needed. RegisterSuccessfulBundleDownload saves that number once the bundle has been opened.
  return !isHere || ABUtility::GetIntPlayerPrefs(lastLoaded) != bundle.BundleVersion;
}

// In the middle of the game only what was asked for takes part. At the start it is the essential
// bundles and those that this player has loaded before, so that they are kept up to date.
bool LoadAssetBundles::TakesPart(const AssetsBundleInfo& bundle) const {
  if (InterABLoad) return m_ABDownloadManager->isDLCInDownlodList(bundle.BundleType);
  return bundle.IsEssential || ABUtility::HasKey("AB_" + bundle.BundleName);
}

void LoadAssetBundles::LoadAB() {
  m_dloadingCount = m_dloadingDoneCount = 0;
  bDownloadError = downloadCompleted = bAllABCacheDone = false;
  m_transferred = nullptr;  // if one still runs, its bundle is asked for again and is there at once
  // The bundles themselves are shared with the manager, so the marks set below show in its list
  // too.
  m_abList = m_ABDownloadManager->m_localABList;
  LogInfo("LoadAssetBundle LoadAB is {} download", InterABLoad ? "caching/middle" : "starting");

  for (const Bundle& bundle : m_abList) {
    bundle->HasError = false;
    bundle->IsABCachingNeeded = TakesPart(*bundle);
    if (!bundle->IsABCachingNeeded) continue;
    const bool isMissing = IsDownloadNeeded(*bundle);
    m_dloadingCount += isMissing;
    // One that is here counts as downloaded, and StartNext goes straight to opening it. It also
    // keeps its STATE, so one that is already LOADED isn't opened again.
    bundle->IsDownloadComplete = !isMissing;
    bundle->IsABDownloadInProgress = bundle->IsCachedToDisk = false;
    if (isMissing) bundle->STATE = ABSTATE::DOWNLOAD_NEEDED;
  }
  LogInfo("#### Downloading Count : {}", m_dloadingCount);

  // Nothing missing means that no network is needed, so the internet is asked about only in the
  // other case.
  isLoadingCachedAB = m_dloadingCount == 0;
  if (isLoadingCachedAB) {
    SetState(LOAD_CACHE_AD);
    PlayOtherVideo();
  } else if (!ABUtility::isInternetAvailable()) {
    SetState(ERROR);
  } else {
    PlayDownloadVideo();
    SetState(DOWNLOADING);
  }
  m_isDownloadCacheIntialized = true;
}

// ---- The video meanwhile ----

void LoadAssetBundles::PlayDownloadVideo() {
  if (ABConfig::NativeVideoName.empty() || m_bVideoPlayStarted || InterABLoad) return;
  m_bVideoPlayStarted = true;
  NativeVideo& video = NativeVideo::Instance();
  video.PlayVideo(ABConfig::NativeVideoName);
  video.ShowImage("loading_circle", "strong_wifi", "weak_wifi", static_cast<float>(Screen::Width() - 50),
                  static_cast<float>(Screen::Height() - 50), 1000);
  // Read before it is written: the first time only leaves the mark, and a later start finds 1 and
  // shows the real progress.
  if (ABUtility::GetIntPlayerPrefs(kVideoPlayed) == 1) ABConfig::ShowRealProgress = true;
  ABUtility::SetIntPlayerPrefs(kVideoPlayed, 1);
}

void LoadAssetBundles::PlayOtherVideo() {
  if (!ABConfig::NonNativeVideoName.empty() && !m_bVideoPlayStarted && !InterABLoad) {
    m_bVideoPlayStarted = true;
    LogInfo("there is no video {}", ABConfig::NonNativeVideoName);
    // Called at once, because CompleteWhenAllIsLoaded would otherwise wait for the end of a video
    // that never began.
    VideoFinished();
  }
  ABConfig::ShowProgressBar = true;
}

void LoadAssetBundles::VideoFinished() {
  m_bVideoPlayFinished = true;
  ABConfig::ShowProgressBar = true;
  NativeVideo::Instance().VideoFinished();
}

void LoadAssetBundles::Paused(bool paused) {
  paused ? NativeVideo::Instance().Pause() : NativeVideo::Instance().Resume();
}

void LoadAssetBundles::Quitting() {
  if (!scenelistToDelete.empty()) ABUtility::DeleteStreamedScenes(scenelistToDelete);
}

// ---- States ----

void LoadAssetBundles::SetState(LOADABSTATE state) {
  LogInfo("ABUI State: new({}) | old({})", NameOf(state), NameOf(m_LABState));
  m_LABState = state;
  // Has to come before the timer for ERROR is set, or it would cancel that timer. RETRY is left
  // out because AutoRetry enters it with a check just begun, which this would abort.
  if (state != RETRY) StopInternetCheck();
  if (state == ERROR) {
    Time::SetScale(1);
    In<&LoadAssetBundles::AutoRetry>(ABConfig::fAutoRetryTime);
  }
  if (state == COMPLETED) downloadCompleted = true;
  // A state without a picture of its own keeps the last one: RETRY after ERROR still shows
  // ABUISTATE_ERROR. The event is sent all the same.
  m_UIState = ShownAs(state).value_or(m_UIState);
  OnStateChanged(m_UIState);
}

void LoadAssetBundles::SetCompleted() {
  // Listeners hear this while GetCurrentState still gives the state before COMPLETED.
  OnDownloadCompleted();
  SetState(COMPLETED);
  isLoadingSelectiveAB = false;
  ContinueManager();
  AssetBundleIdentifier::Complete();
}

void LoadAssetBundles::ContinueManager() {
  using enum ABDownloadManager::ABDM_STATE;
  m_ABDownloadManager->SetState(InterABLoad ? MAX : DOWNLOAD_XML_LATER);
}

// A running transfer isn't stopped, and bDownloadInProgress stays set so that Update follows it to
// its end. With m_transferred empty, no bundle is marked by it, and the cleared
// m_isDownloadCacheIntialized keeps Update from starting another.
void LoadAssetBundles::CancelDownload() {
  for (const Bundle& bundle : m_abList) bundle->IsABCachingNeeded = false;
  bDownloadError = bAllABCacheDone = m_isDownloadCacheIntialized = false;
  m_dloadingCount = 0;
  m_transferred = nullptr;
  ABUtility::DeleteCorruptedData();
  if (!scenelistToDelete.empty()) ABUtility::DeleteStreamedScenes(scenelistToDelete);
  SetState(NONE);
}

// The mean of the shares, whatever the sizes: bundles at 1, 0.5 and 0 give 1.5 / 3 * 100 = 50. An
// empty list gives 0, but a list in which nothing takes part gives 100.
float LoadAssetBundles::GetProgress() const {
  if (isLoadingSelectiveAB || isLoadingCachedAB) return 100;
  float sum = 0;
  int count = 0;
  for (const Bundle& bundle : m_abList) {
    if (!bundle->IsABCachingNeeded) continue;
    sum += bundle->Progress();
    ++count;
  }
  if (count == 0) return m_abList.empty() ? 0 : 100;
  return sum / static_cast<float>(count) * 100;
}

// ---- Each frame ----

void LoadAssetBundles::Update() {
  if (!m_ABDownloadManager) return;
  if (m_ischekingInternet) DoInternetCheck();
  // Comes before the look at bDownloadError, so a transfer that fails here leads to ERROR in the
  // same frame.
  FollowTransfer();
  const bool isLoading = m_LABState == DOWNLOADING || m_LABState == LOAD_CACHE_AD;
  // Asked only in the two loading states, so one failure sets ERROR once and not in each frame.
  if (isLoading && bDownloadError) SetState(ERROR);

  const bool isOver = m_LABState == COMPLETED || m_LABState == CANCEL;
  if (!m_isDownloadCacheIntialized || bDownloadError || isOver || !m_ABDownloadManager->m_ABListIsUpdated) return;
  // LoadAB without a network leaves ERROR but not bDownloadError, so this is reached then. Setting
  // DOWNLOADING also cancels the retry that was waiting.
  if (!isLoading && ABUtility::isInternetAvailable()) SetState(DOWNLOADING);
  if (!bDownloadInProgress) StartNext();
  // Asked again because StartNext may just have begun a transfer.
  if (!bDownloadInProgress) CompleteWhenAllIsLoaded();
}

// The first bundle in the list that still needs something decides what is done. With resuming, a
// transfer and a caching routine may run side by side: while A goes into the cache and B is
// already downloaded, the loop passes both and begins to fetch C.
void LoadAssetBundles::StartNext() {
  const bool isCaching = m_caching.IsRunning();
  // A file may be on its way while another one goes into the cache; requests end there by themselves.
  if (isCaching && !ABConfig::bEnableResumeFunctionality) return;
  for (const Bundle& bundle : m_abList) {
    if (!bundle->IsABCachingNeeded || bundle->STATE == ABSTATE::LOADED) continue;
    if (bundle->HasError) {
      bDownloadError = true;
      return;
    }
    if (!bundle->IsCachedToDisk && !bundle->IsDownloadComplete) return StartTransfer(bundle);
    if (!isCaching) {
      m_caching = StartRoutine(CacheABFromLocalFile(bundle));
      return;
    }
  }
}

// Bundles that take no part count as done, so a list without any that do completes at once. While
// a video still runs, this is called again in each frame until it has ended.
void LoadAssetBundles::CompleteWhenAllIsLoaded() {
  const bool isAll = std::all_of(m_abList.begin(), m_abList.end(), [](const Bundle& bundle) {
    return !bundle->IsABCachingNeeded || bundle->STATE == ABSTATE::LOADED;
  });
  if (!isAll) return;
  bAllABCacheDone = true;
  // A video that the phone can't play, or that the player has put away, never tells its end.
  if (m_bVideoPlayStarted && !m_bVideoPlayFinished && !NativeVideo::Instance().isVideoPlaying()) VideoFinished();
  if (!m_bVideoPlayStarted || m_bVideoPlayFinished) SetCompleted();
}

// ---- After an error ----

void LoadAssetBundles::AutoRetry() {
  wwwTest.reset();
  const std::string& address = ABConfig::NetCheckWebAddress;
  if (!address.empty()) wwwTest = Send({.url = fmt::format("{}?t={}", address, Time::Real())});
  m_ischekingInternet = true;
  if (m_LABState != RETRY) SetState(RETRY);
}

void LoadAssetBundles::DoInternetCheck() {
  if (wwwTest && !wwwTest->IsOver()) return;
  // The call is over by now, so its result can be taken without waiting. It must be read before
  // StopInternetCheck throws the call away.
  const bool isThere = wwwTest ? wwwTest->await_resume().IsSuccess() : ABUtility::isInternetAvailable();
  StopInternetCheck();
  LogInfo("DoInternetCheck {}", isThere ? "Sucess" : "Fail");
  // The next try is set after StopInternetCheck, which cancels any that is waiting.
  isThere ? RestartDownload() : In<&LoadAssetBundles::AutoRetry>(ABConfig::fAutoRetryTime);
}

void LoadAssetBundles::StopInternetCheck() {
  Cancel<&LoadAssetBundles::AutoRetry>();
  if (wwwTest && !wwwTest->IsOver()) wwwTest->Abort();
  wwwTest.reset();
  m_ischekingInternet = false;
}

void LoadAssetBundles::RestartDownload() {
  LogInfo("Restarting downloads");
  // Without a list there is nothing to load, and the manager has to try for it first. Otherwise
  // LoadAB looks at all bundles afresh, and those that have arrived are not fetched again.
  if (!m_ABDownloadManager->m_ABListIsUpdated) return m_ABDownloadManager->RetryDownload();
  bDownloadError = bAllABCacheDone = false;
  LoadAB();
}

// ---- Bundles that are open ----

void LoadAssetBundles::UnloadAssetBundle(eAssetBundleType type) {
  for (const Bundle& bundle : m_ABDownloadManager->m_localABList) {
    if (bundle->BundleType != type) continue;
    bundle->AssetWWW.reset();
    return;
  }
}

// Makes GetProgress tell 100 until SetCompleted takes the mark back. A bundle that
// CacheABFromLocalFile still waits for loses its request as well, and that routine then registers
// it as failed.
void LoadAssetBundles::LoadNecessaryAB() {
  isLoadingSelectiveAB = true;
  for (const Bundle& bundle : m_ABDownloadManager->m_localABList) bundle->AssetWWW.reset();
}

void LoadAssetBundles::LoadSelectiveAB() {
  if (ABConfig::buildFor == BUILDTYPE::BUILDTYPE_WITHAB) LoadNecessaryAB();
}

void LoadAssetBundles::AssignAssetBundleHandles() {
  LoadNecessaryAB();
  LogInfo("Assets Bundle Assigned.");
  ContinueManager();
}
