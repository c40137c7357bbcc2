// How advertisements begin: the player's consent first, then the networks.
#include "game/loading/upper_start.h"
#include "game/plugins/ads/qv_ad_mediation_manager.h"
#include "game/plugins/ads/qv_google_mobile_ads.h"

namespace {

constexpr int kAgeOfConsent = 16;

const bool s_answers = [] {
  UpperStart::AskForConsent = [](int playerAge, std::function<void(bool)> answer) {
    QVGoogleMobileAds::Instance().AskConsentForIronsource({.PlayerAge = playerAge,
                                                           .MinimumAgeForConsent = kAgeOfConsent,
                                                           .DebugGeography = AdConsent::DebugGeography::EEA},
                                                          std::move(answer));
  };
  UpperStart::StartAds = &QVAdMediationManager::Initialize;
  return true;
}();

}  // namespace
