/*
 * Runs the steps that lead from app start to loading bundles: check the stored list, fetch it if
 * need be, read it, compare it with the device, then hand over to `LoadAssetBundles`. `SetState`
 * both records a state and does its work at once, so one call can pass through several states.
 * `Update` does what has to wait for a frame: it leaves START and polls the download of the list.
 * `m_hasLocalFile` and `m_needToUpdateLocalXML` carry what is known about the stored list from one
 * step to the next.
 */
#include "game/bundles/ab_download_manager.h"

#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/storage/data_folder.h"
#include "game/bundles/ab_config.h"
#include "game/bundles/ab_utility.h"
#include "game/bundles/asset_bundle_xml_reader.h"
#include "game/bundles/bundle_cache.h"
#include "game/bundles/load_asset_bundles.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/util.h"

using enum ABDownloadManager::ABDM_STATE;

namespace {

const RegisterComponent<ABDownloadManager> s_class;

constexpr const char* kClearedFor = "ClearCacheOneTimeForVersion";

}  // namespace

void ABDownloadManager::Initialize() {
  // The flag is set before the work, so a later call returns here at once.
  if (std::exchange(m_isInitialized, true)) return;
  m_loadAssetBundle = &object->Need<LoadAssetBundles>();
  m_loadAssetBundle->Init();
  object->MakePersistent();
  m_AB_XML_LocalDir = (DataFolder() / "AssetsVersions").native();
  // The leading slash matters: the name is appended as it is to the folder and to the address.
  m_AB_XML_FileName = "/AssetsVersions.xml";
  m_AB_XML_URL = fmt::format("{}xmlDefinitions/{}{}", m_loadAssetBundle->BasePath(), m_loadAssetBundle->XmlVersion(),
                             m_AB_XML_FileName);
  if (ABConfig::buildFor == BUILDTYPE::BUILDTYPE_WITHOUTAB) {
    m_loadAssetBundle->SetCompleted();
  } else {
    SetState(START);
  }
}

void ABDownloadManager::SetState(ABDM_STATE state) {
  // The state is stored before its work starts, because that work may call `SetState` again.
  // CHECK_FOR_UPDATE with a good list ends in LOAD_AB; storing the state afterwards would
  // overwrite that.
  m_currentState = state;
  switch (state) {
    case START:
      m_loadAssetBundle->SetState(LOADABSTATE::VERIFYING);
      return CheckForLocalXML();
    case CHECK_FOR_UPDATE:
      GenerateABList();
      return CompareLocalVersions();
    case DOWNLOAD_XML_INSTANT:
    case DOWNLOAD_XML_LATER:
      return DownloadABXml();
    case LOAD_AB:
    case LOAD_AB_INTERMEDIATE:
      m_loadAssetBundle->InterABLoad = state == LOAD_AB_INTERMEDIATE;
      return m_loadAssetBundle->LoadAB();
    default:
      return;
  }
}

void ABDownloadManager::Update() {
  // START lasts until the next frame. A list download begun here is already polled by the line
  // below in the same frame.
  if (m_currentState == START) SetState(m_hasLocalFile ? CHECK_FOR_UPDATE : DOWNLOAD_XML_INSTANT);
  if (m_currentState == DOWNLOAD_XML_INSTANT || m_currentState == DOWNLOAD_XML_LATER) FollowABXml();
}

// ---- The list of bundles ----

void ABDownloadManager::CheckForLocalXML() {
  const std::string build = DeviceInfoManager::GetBuildVersion();
  // With the switch on, the cache is emptied once per build. The build is noted only after the
  // cleaning, so a run that ends in between cleans again.
  if (m_loadAssetBundle->ClearCacheOneTimeForVersion && ABUtility::GetStringPlayerPrefs(kClearedFor) != build) {
    ABUtility::CleanCache();
    ABUtility::SetStringPlayerPrefs(kClearedFor, build);
    Util::DeleteFile(StoredList());
  }
  // The preference holds the version of the stored list. If "7" is stored and "8" is wanted, the
  // file goes and a new one will be fetched.
  if (ABUtility::GetStringPlayerPrefs(m_AB_XML_FileName) != m_loadAssetBundle->XmlVersion()) {
    Util::DeleteFile(StoredList());
    ABUtility::SetIntPlayerPrefs("ABVideoPlayed", 0);
  }
  // This is asked last, since both steps above may have deleted the file.
  m_hasLocalFile = std::filesystem::exists(StoredList());
}

void ABDownloadManager::DownloadABXml() {
  m_fileCreator = std::make_unique<ABTextFileCreator>();
  m_fileCreator->InitilizeDownload(m_AB_XML_LocalDir, m_AB_XML_FileName, m_AB_XML_URL, m_loadAssetBundle->XmlVersion());
}

void ABDownloadManager::FollowABXml() {
  if (!m_fileCreator->IsDoneStatus()) return;
  const bool isStored = m_fileCreator->CreateAndSaveXMLResource();
  if (!isStored) LogWarning("File ERROR {} {}", m_fileCreator->ErrorStatus(), UrlForLog(m_fileCreator->GetURL()));
  // The creator goes before any change of state: `SetState` can lead back to `DownloadABXml`, and
  // a reset after it would destroy the new download.
  m_fileCreator.reset();
  // A list fetched behind the game changes nothing in this run's state, whether it was stored or
  // not.
  if (m_currentState == DOWNLOAD_XML_LATER) return SetState(MAX);
  if (!isStored) {
    m_currentState = ERROR;
    return m_loadAssetBundle->SetState(LOADABSTATE::ERROR);
  }
  // From now on missing bundles no longer make the list old. Otherwise `CompareLocalVersions`
  // would fetch it again and again while a bundle is missing.
  m_needToUpdateLocalXML = false;
  m_hasLocalFile = true;
  SetState(CHECK_FOR_UPDATE);
}

void ABDownloadManager::GenerateABList() {
  m_localABList.clear();
  if (m_hasLocalFile) {
    try {
      using Reader = AssetBundleXmlReader;
      Reader("AssetsVersions/AssetsVersions", Reader::eParserType::LOCAL_DATA, false).FillAllABData(m_localABList);
    } catch (const std::exception& failure) {
      LogError("{}; it is fetched again", failure.what());
      // An unreadable list is treated like none: with the file gone and the flag down,
      // `CompareLocalVersions` asks for a new one.
      Util::DeleteFile(StoredList());
      m_hasLocalFile = false;
    }
  }
  for (const auto& bundle : m_localABList) {
    bundle->LocalPath = m_loadAssetBundle->GetlocalAssetbundlePath(*bundle);
    bundle->ServerPath = m_loadAssetBundle->GetServerAssetbundlePath(*bundle);
    bundle->IsCachedToDisk = !m_loadAssetBundle->IsDownloadNeeded(*bundle);
    if (ABConfig::bEnableResumeFunctionality) bundle->UpdateLocalABSize();
    bundle->GetServerABSize();
    if (ABConfig::bUseCachedAB) BundleCache::KeepOnly(bundle->BundleName, bundle->BundleVersion);
  }
}

// Three cases: a stored list with every bundle present goes to LOAD_AB; a stored list with one
// missing is fetched anew; a list fetched in this run goes to LOAD_AB even if bundles are missing,
// as those are what is to be downloaded.
void ABDownloadManager::CompareLocalVersions() {
  const bool isAnyMissing = std::any_of(m_localABList.begin(), m_localABList.end(), [this](const auto& bundle) {
    return m_loadAssetBundle->IsDownloadNeeded(*bundle);
  });
  // A list from an earlier run is good as long as it asks for nothing new.
  const bool isListOld = !m_hasLocalFile || (isAnyMissing && m_needToUpdateLocalXML);
  m_ABListIsUpdated = !isListOld;
  if (!isListOld) return SetState(LOAD_AB);
  LogInfo("#### Need to update XML");
  Util::DeleteFile(StoredList());
  SetState(DOWNLOAD_XML_INSTANT);
}

// ---- Downloads ----

void ABDownloadManager::RetryDownload() {
  // Only a download of bundles with a good list can go on where it was. In any other state the
  // list is fetched first, and the rest follows from it.
  const bool isLoading = m_currentState == LOAD_AB || m_currentState == LOAD_AB_INTERMEDIATE;
  if (isLoading && m_ABListIsUpdated) return m_loadAssetBundle->RestartDownload();
  SetState(DOWNLOAD_XML_INSTANT);
}

void ABDownloadManager::CancelDownload() {
  m_loadAssetBundle->CancelDownload();
  // In MAX `Update` does nothing, so a list that is still on its way is no longer followed.
  m_currentState = MAX;
}

void ABDownloadManager::DownloadDLCs() {
  ABConfig::ShowRealProgress = true;
  SetState(LOAD_AB_INTERMEDIATE);
}

// Types are checked against the list of bundles, so one added before the list is read is dropped
// silently. Adding a type twice keeps it twice.
void ABDownloadManager::AddDownloadDLC(eAssetBundleType type) {
  const bool isThere = std::any_of(m_localABList.begin(), m_localABList.end(),
                                   [type](const auto& bundle) { return bundle->BundleType == type; });
  if (isThere) m_interABDloadList.push_back(type);
}
void ABDownloadManager::ClearDownloadDLCs() { m_interABDloadList.clear(); }

bool ABDownloadManager::isDLCInDownlodList(eAssetBundleType type) const {
  return std::find(m_interABDloadList.begin(), m_interABDloadList.end(), type) != m_interABDloadList.end();
}
