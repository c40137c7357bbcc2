#pragma once
#include <optional>

#include "engine/core/event.h"
#include "game/assets/asset_pack_bundle_config.h"

/// The question which packs are still missing on this device, for its caller to poll. It is answered once, never in the
/// frame in which it was asked.
class QVAsyncHandler {
 public:
  bool IsDone() const { return m_downloadSizes.has_value(); }
  bool IsAllAssetDownloaded() const { return m_isAllAssetDownloaded; }
  /// Bytes of all that is missing; 0 before the answer.
  int64_t TotalDownloadSize() const;
  /// -1 for a pack that isn't missing, and before the answer.
  int64_t GetDownloadSize(std::string_view packName) const;
  /// The missing packs.
  const std::optional<QVAssetPacks>& AssetPacksWithSize() const { return m_downloadSizes; }

  /// Handlers judge the list that they get: `IsAllAssetDownloaded` is true only after them.
  Event<const QVAssetPacks&> OnComplete;

  /// For AssetPacksManager.
  void OnOperationComplete(const QVAssetPacks& missing);

 private:
  std::optional<QVAssetPacks> m_downloadSizes;
  bool m_isAllAssetDownloaded = false;
};
