#pragma once
#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/enum_names.h"
#include "game/bundles/bundle_request.h"

/// What a bundle brings.
NAMED_ENUM(eAssetBundleType, NONE, AB_MENUPREFABS, AB_ROBOTS1, AB_SCENES, COUNT)

/// How far a bundle is on its way into the game.
NAMED_ENUM(ABSTATE, NONE, DOWNLOAD_NEEDED, DOWNLOADING, DOWNLOAD_COMPLETED, ERROR, LOADED, UNLOADED, CACHING)

/// A downloadable asset bundle: what the list of them says, and how its download stands. `ABDownloadManager` has them
/// all, `LoadAssetBundles` downloads them.
class AssetsBundleInfo {
 public:
  // ---- From the list ----
  std::string BundleName;
  int BundleVersion = -1;
  eAssetBundleType BundleType = eAssetBundleType::NONE;
  /// Each player needs it; the others come when somebody asks for their type.
  bool IsEssential = false;
  std::string SceneList;  ///< "port_ellery,gullhaven"

  // ---- Where it comes from and where its file lies meanwhile ----
  std::string ServerPath;  ///< an "http://" or "file://" address
  std::string LocalPath;

  // ---- The present download ----
  ABSTATE STATE = ABSTATE::NONE;
  bool IsABCachingNeeded = false;  ///< takes part in it
  bool IsDownloadComplete = false;
  bool IsABDownloadInProgress = false;
  bool IsCachedToDisk = false;  ///< was there before
  bool HasError = false;
  /// Holds the bundle open, once it has taken it into the cache.
  std::unique_ptr<BundleRequest> AssetWWW;
  int64_t DownloadByteCount = 0;

  /// In bytes; 0 while it isn't known. The preferences keep it for this version, as a float: too rough to tell whether
  /// a large file is complete.
  int64_t SIZE();
  void SetSIZE(int64_t size);
  /// The same, but asks the server if need be, and blocks meanwhile. Without resumable downloads every bundle counts as
  /// `kNominalSize`.
  int64_t GetServerABSize();
  static constexpr int64_t kNominalSize = 10000;

  /// 0 to 1. The last twentieth is the way into the cache.
  float Progress();

  /// Fetches the file or the rest of it, and blocks until it is there or STATE is ERROR.
  void StartDownload();

  // Look at what lies on the disk.
  void UpdateLocalABSize();
  void UpdateDownloadStatus();
  void UpdateStatus();

  std::string ToString() const;

 private:
  std::string VersionKey() const { return "ABVERSION_" + BundleName; }
  std::string SizeKey() const { return "ABSIZE_" + BundleName; }

  int64_t m_size = 0;
};

using AssetsBundleList = std::vector<std::shared_ptr<AssetsBundleInfo>>;
