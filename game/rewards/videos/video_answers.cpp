// What the career, the garage and the store ask about videos, see game/career/upper_offers.h.
#include "game/career/upper_offers.h"
#include "game/rewards/videos/ad_monetization_handler.h"
#include "game/rewards/videos/qv_ad_support_manager.h"

static const bool s_answers = [] {
  UpperOffers::IsVideoAvailable = &QVAdSupportManager::IsVideoAvailable;
  UpperOffers::IsInterstitialAvailable = &QVAdSupportManager::IsInterstitialAvailable;
  UpperOffers::ShowVideoRewardAd = [](const std::string& placement) {
    QVAdSupportManager::ShowVideoRewardAd(placement);
  };
  UpperOffers::ShowInterstitialAd = [](const std::string& placement) {
    QVAdSupportManager::ShowInterstitialAd(placement);
  };
  UpperOffers::IsAdAvailable = [](const UpperOffers::AdQuestion& question) {
    return AdMonetizationHandler::Instance().IsAdAvailable(question);
  };
  return true;
}();
