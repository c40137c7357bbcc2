/*
 * Tracks one bundle from the unknown size to the finished file. The size comes from memory, then
 * from the preferences, then from the server, and Progress measures the received bytes against it.
 * StartDownload blocks and leaves its outcome in the flags and in STATE, while the Update methods
 * set them from the disk and the cache.
 */
#include "game/bundles/assets_bundle_info.h"

#include <charconv>

#include "engine/core/log.h"
#include "game/bundles/ab_config.h"
#include "game/bundles/ab_utility.h"
#include "game/bundles/bundle_cache.h"
#include "game/bundles/file_download.h"

namespace {

constexpr double kSizeLimit = 5;        // seconds for the question how large a bundle is
constexpr float kCachingShare = 0.05f;  // of the progress

/// -1 without a file.
int64_t LengthOf(const std::string& file) {
  std::error_code none;
  // On failure file_size returns the largest unsigned value, which the cast turns into -1.
  return static_cast<int64_t>(std::filesystem::file_size(file, none));
}

}  // namespace

int64_t AssetsBundleInfo::SIZE() {
  // A remembered size is used for the version it was stored with, so a new version of the bundle
  // doesn't inherit the old one's size.
  if (m_size == 0 && ABUtility::GetIntPlayerPrefs(VersionKey()) == BundleVersion) {
    m_size = static_cast<int64_t>(ABUtility::GetFloatPlayerPrefs(SizeKey()));
  }
  return m_size;
}

void AssetsBundleInfo::SetSIZE(int64_t size) {
  m_size = size;
  // 0 means unknown and isn't stored, so the preferences keep what they have.
  if (size == 0) return;
  ABUtility::SetIntPlayerPrefs(VersionKey(), BundleVersion);
  ABUtility::SetFloatPlayerPrefs(SizeKey(), static_cast<float>(size));
}

int64_t AssetsBundleInfo::GetServerABSize() {
  if (SIZE() != 0) return m_size;
  if (!ABConfig::bEnableResumeFunctionality) {
    SetSIZE(kNominalSize);
    return m_size;
  }
  HttpRequest request = RequestFor(ServerPath);
  request.method = HttpMethod::Head;
  request.timeout = kSizeLimit;
  const HttpResponse answer = SendAndWait(request);
  // Without the header the text is empty, the parsing fails and size keeps its 0.
  const std::string length = answer.Header("Content-Length").value_or("");
  int64_t size = 0;
  std::from_chars(length.data(), length.data() + length.size(), size);
  if (answer.IsSuccess()) {
    SetSIZE(size);
    LogInfo("#### GetServerABSize {} : {}", BundleName, size);
  } else {
    LogWarning("GetServerABSize Failed: {} {}: {}", BundleName, BundleVersion, answer.error);
  }
  // Still 0 after a failure, so the next call asks the server again.
  return m_size;
}

// With 5000 of 10000 bytes the raw share is 0.5, shown as 0.475. A finished file stands at 0.95,
// and half of the caching at 0.975. In the state LOADED the value isn't scaled down, so it can
// reach 1.
float AssetsBundleInfo::Progress() {
  float progress = 0;
  if (IsDownloadComplete || IsCachedToDisk) {
    progress = 1;
  } else if (m_size != 0) {
    progress = static_cast<float>(DownloadByteCount) / static_cast<float>(m_size);
  }
  if (STATE == ABSTATE::CACHING && AssetWWW) {
    progress = AssetWWW->Progress() * kCachingShare + 1 - kCachingShare;
  } else if (STATE != ABSTATE::LOADED) {
    progress *= 1 - kCachingShare;
  }
  // The received bytes can exceed m_size, for instance when that is kNominalSize.
  return std::clamp(progress, 0.0f, 1.0f);
}

void AssetsBundleInfo::StartDownload() {
  IsABDownloadInProgress = true;
  IsDownloadComplete = false;
  HasError = false;
  LogInfo("STARTING Download : {}", BundleName);
  // Declared outside the try block, so that the count can be taken over after a failed download
  // too.
  DownloadedBytes bytes;
  try {
    DownloadFile(ServerPath, LocalPath, bytes);
    IsDownloadComplete = true;
    STATE = ABSTATE::DOWNLOAD_COMPLETED;
  } catch (const std::exception& failure) {
    LogWarning("Download error : {} : {}", UrlForLog(ServerPath), failure.what());
    HasError = true;
    STATE = ABSTATE::ERROR;
  }
  DownloadByteCount = bytes.received;
  IsABDownloadInProgress = false;
}

void AssetsBundleInfo::UpdateLocalABSize() {
  // A missing file leaves the earlier count as it is.
  if (const int64_t length = LengthOf(LocalPath); length >= 0) DownloadByteCount = length;
}

void AssetsBundleInfo::UpdateDownloadStatus() {
  const int64_t length = LengthOf(LocalPath);
  // Both sides are rounded to float because m_size may have passed through the preferences as one.
  // A file of 16777217 bytes is remembered as 16777216, and an exact comparison would never call
  // it complete.
  IsDownloadComplete = length >= 0 && static_cast<float>(length) == static_cast<float>(m_size);
}

// Can raise STATE to DOWNLOAD_COMPLETED but never lowers it. It relies on IsDownloadComplete as it
// stands, so UpdateDownloadStatus has to run first if the file may have changed.
void AssetsBundleInfo::UpdateStatus() {
  const bool isCached = BundleCache::Holds({BundleName, BundleVersion, LocalPath});
  // A different key from VersionKey(), which tells what version the stored size belongs to.
  const bool isLast = ABUtility::GetIntPlayerPrefs("AB_" + BundleName) == BundleVersion;
  if (isCached && isLast && IsDownloadComplete) STATE = ABSTATE::DOWNLOAD_COMPLETED;
}

std::string AssetsBundleInfo::ToString() const {
  const auto text = [](bool value) { return value ? "True" : "False"; };
  return fmt::format("{}\nCaching Needed : {}\nDownload status : {}\nDownload In Progress : {}\nCached to disk : {}{}",
                     BundleName, text(IsABCachingNeeded), text(IsDownloadComplete), text(IsABDownloadInProgress),
                     text(IsCachedToDisk), NameOf(STATE));
}
