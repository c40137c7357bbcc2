#pragma once
#include <functional>

#include "game/plugins/ads/ad_request_info.h"
#include "game/plugins/ads/qv_ad_placement.h"

/// One request on its way through the networks of its placement, until one of them serves it. It keeps its placement
/// also when a new configuration comes meanwhile.
class QVAdRequest {
 public:
  using Callback = std::function<void(const AdRequestInfo&)>;

  /// A placement without networks of its own asks the usual ones.
  QVAdRequest(AdRequestInfo info, QVAdPlacement placement, Callback callback);

  /// Whether a network has an ad now.
  bool IsAdAvailable() const;
  /// Asks the next network. After the last one the request has failed.
  void ProcessAdRequest();
  void OnAdRequestFailed();

  AdRequestInfo adReqInfo;
  const QVAdPlacement placementInfo;
  const Callback callback;
  /// The player sees it: a network that can't load another one doesn't matter any more.
  bool isOpen = false;

 private:
  size_t m_nextSdk = 0;
};
