#pragma once
#include "engine/core/component.h"
#include "engine/core/object.h"
#include "game/plugins/ads/ad_request_info.h"

/// Speaks to one network of advertisers. Placements are by the network's own names. How a show ends it reports to
/// `AdMediationManager`. It outlives all scenes.
class QVAdSDK : public Component {
 public:
  virtual void PreloadVideoAd(const std::string& placement) = 0;
  virtual void ShowVideoAd(const std::string& placement, const AdRequestInfo& info) = 0;
  virtual void PreloadInterstitialAds(const std::string& placement) = 0;
  virtual void ShowInterstitialAds(const std::string& placement, const AdRequestInfo& info) = 0;
  virtual bool IsRewardVideoAvailable(const std::string& placement) = 0;
  virtual bool IsInterstitialAvailable(const std::string& placement) = 0;

  void Created() override { object->MakePersistent(); }
};
