#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/routine.h"
#include "game/assets/asset_pack_bundle_config.h"

struct AssetPackRequest;

/// The download of all packs that are missing, for its caller to poll. It begins by asking which they are, and is over
/// when each of them has arrived or failed; another try is another download. The analytics hear of its start and end.
class QVAsyncOperationHandler {
 public:
  static std::shared_ptr<QVAsyncOperationHandler> DownloadAllOnDemandAssetPacks();

  bool IsDone() const { return m_isDone; }
  /// 0 to 1, the mean of all packs.
  float Progress() const;
  /// When it is done: something did not arrive.
  bool IsAnyDownloadRequestFailed() const;
  int64_t TotalDownloadSize() const { return m_totalDownloadSize; }

  /// A pack waits for Wi-Fi, or for the player's consent to use mobile data.
  bool CanShowCellularDataWarning() const { return m_canShowCellularDataWarning; }
  /// Asks him. The callback gets whether he accepted, and what went wrong.
  void ShowCellularDataWarningPopup(std::function<void(bool isAccepted, const std::string& error)> callback) const;

  /// Five packs in each text, for the analytics.
  std::vector<std::string> GetRequestDataForQVA() const;

 private:
  static Task StartDownloadMonitoring(std::shared_ptr<QVAsyncOperationHandler> self);
  void SendEvent(const char* subEvent) const;

  std::vector<std::shared_ptr<const AssetPackRequest>> m_requests;
  int64_t m_totalDownloadSize = 0;
  bool m_isDone = false;
  bool m_canShowCellularDataWarning = false;
};
