#pragma once
#include <set>

#include "device/ad_service.h"
#include "game/plugins/ads/qv_ad_sdk.h"

/// The game's one network of advertisers: hands requests to the phone's ad service and its news to
/// `AdMediationManager`. Which keys it uses and whether the player counts as a child is settled at its start.
class QVIronSourceManager final : public QVAdSDK {
 public:
  /// Makes the adapter if there is none.
  static void Initialize();

  void PreloadVideoAd(const std::string& placement) override;
  void ShowVideoAd(const std::string& placement, const AdRequestInfo& info) override;
  void PreloadInterstitialAds(const std::string& placement) override;
  void ShowInterstitialAds(const std::string& placement, const AdRequestInfo& info) override;
  bool IsRewardVideoAvailable(const std::string& placement) override;
  /// Also has one loaded, for the next question.
  bool IsInterstitialAvailable(const std::string& placement) override;

  // ---- Banners: narrow ads at an edge of the screen, one for each placement ----
  static void LoadBannerAd(const std::string& placement, const std::string& position);
  static void DisplayBannerAd(const std::string& placement, const std::string& position = "BottomCenter");
  static void HideBannerAd(const std::string& placement);
  static void DestroyBannerAd(const std::string& placement);

  void Created() override;
  void Start() override;
  void Paused(bool paused) override;

 private:
  void OnInit(const std::string& error);
  void OnNews(AdService::News news, AdService::Ad ad);

  std::string m_interstitialAdUnitId, m_bannerAdUnitId;
  bool m_hasInterstitials = false;
  std::set<std::string> m_bannerAds;  // placements
};
