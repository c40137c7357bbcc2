#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/bundles/ab_text_file_creator.h"
#include "game/bundles/assets_bundle_info.h"

class LoadAssetBundles;

/// The front of the older downloader, which fetches the game's content as versioned asset bundles. A download screen
/// calls `Initialize`: then the manager sees to a current list of the bundles, and `LoadAssetBundles`, on the same
/// object, downloads what is missing and tells the screen how it stands. A build without such bundles is complete at
/// once. The object lives through all scenes.
class ABDownloadManager final : public Component {
 public:
  /// DOWNLOAD_XML_INSTANT waits for the list of bundles, DOWNLOAD_XML_LATER fetches it behind the game. MAX rests.
  NAMED_ENUM_IN_CLASS(ABDM_STATE, START, CHECK_FOR_UPDATE, DOWNLOAD_XML_INSTANT, DOWNLOAD_XML_LATER, LOAD_AB,
                      LOAD_AB_INTERMEDIATE, ERROR, MAX)

  // ---- For the screens ----
  /// Only the first call counts. The downloader may be complete before it returns.
  void Initialize();
  void RetryDownload();
  void CancelDownload();

  // ---- Content that not every player needs ----
  /// Downloads the bundles of all types that were added.
  void DownloadDLCs();
  void AddDownloadDLC(eAssetBundleType type);
  void ClearDownloadDLCs();
  bool isDLCInDownlodList(eAssetBundleType type) const;

  // ---- For the downloader ----
  ABDM_STATE CurrentState() const { return m_currentState; }
  void SetState(ABDM_STATE state);
  AssetsBundleList m_localABList;
  /// The list is compared with what the device has.
  bool m_ABListIsUpdated = false;

  void Update() override;

 private:
  void CheckForLocalXML();
  void DownloadABXml();
  void FollowABXml();
  void GenerateABList();
  void CompareLocalVersions();
  std::string StoredList() const { return m_AB_XML_LocalDir + m_AB_XML_FileName; }

  ABDM_STATE m_currentState = ABDM_STATE::MAX;
  bool m_isInitialized = false;
  bool m_hasLocalFile = false;
  bool m_needToUpdateLocalXML = true;  // the stored list is of an earlier run
  std::string m_AB_XML_LocalDir;
  std::string m_AB_XML_FileName;  // also the preference that keeps its version
  std::string m_AB_XML_URL;
  std::vector<eAssetBundleType> m_interABDloadList;
  std::unique_ptr<ABTextFileCreator> m_fileCreator;
  Ref<LoadAssetBundles> m_loadAssetBundle;
};
