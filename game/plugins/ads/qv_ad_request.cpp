/*
 * Leads one request through the networks of its placement in their configured order.
 * ProcessAdRequest takes the next network, and each failure, found here or reported later, comes
 * back through OnAdRequestFailed and takes the one after. When the order is used up, the manager
 * is told that the request has failed for good. IsAdAvailable goes through the same list but
 * leaves the request's position alone.
 */
#include "game/plugins/ads/qv_ad_request.h"

#include "engine/core/text.h"
#include "game/plugins/ads/ad_mediation_config.h"
#include "game/plugins/ads/ad_mediation_manager.h"
#include "game/plugins/ads/qv_ad_sdk.h"
#include "game/utils/debug.h"

namespace {

QVAdPlacement WithNetworks(QVAdPlacement placement, AdType adType) {
  const AdMediationConfig* config = AdMediationConfig::GetInstance();
  // Without a configuration the order stays empty, and the request fails at its first step.
  if (config && placement.sdkOrder.empty()) placement.sdkOrder = config->GetDefaultSdkOrder(adType);
  return placement;
}

}  // namespace

std::string AdRequestInfo::ToString() const {
  return FormatText(
      "Placementkey: {0}, requestedSDK: {1}, adType: {2}, AdRequestType: {3}, IsRequestSuccessfull: {4}, Currency: "
      "{5}, "
      "Quantity: {6}, IsVGP: {7}",
      {placementKey, requestedSdk, adTypeEnum, adRequestType, isRequestSuccessfull, currency, quantity,
       isVGPRequested});
}

// The type is read from adReqInfo because info has been moved from by then. This relies on
// adReqInfo being declared before placementInfo in the class, as members are initialized in that
// order.
QVAdRequest::QVAdRequest(AdRequestInfo info, QVAdPlacement placement, Callback callback)
    : adReqInfo(std::move(info)),
      placementInfo(WithNetworks(std::move(placement), adReqInfo.adTypeEnum)),
      callback(std::move(callback)) {}

bool QVAdRequest::IsAdAvailable() const {
  for (const std::string& name : placementInfo.sdkOrder) {
    const AdSdk sdk = AdMediationManager::ParseSdk(name);
    // A network that is switched off or not allowed at the player's age is passed over, even if it
    // has an ad loaded.
    if (!AdMediationManager::IsSDkEnabled(sdk, AdMediationManager::GetCurrentAgeFromPref())) continue;
    QVAdSDK* network = AdMediationManager::GetSdkInstance(sdk);
    if (!network) {
      QVPluginsLogs::LogFormat("QVAdRequest.IsAdAvailable()->>sdkInstance is null for:  = {0}", name);
      continue;
    }
    const std::string key = placementInfo.GetPlacementKeyForSDK(name);
    const bool isInterstitial = adReqInfo.adTypeEnum == AdType::AD_INTERSTITIAL;
    // The first network with an ad settles it. Any type other than an interstitial is asked for as
    // a rewarded video.
    if (isInterstitial ? network->IsInterstitialAvailable(key) : network->IsRewardVideoAvailable(key)) return true;
  }
  QVPluginsLogs::LogFormat("QVAdRequest.IsAdAvailable()->>No Ad Available for placement: {0}", placementInfo.name);
  return false;
}

void QVAdRequest::ProcessAdRequest() {
  // Ends the chain of failures: with two networks the position goes 0, 1, 2, and at 2 the request
  // is given up.
  if (m_nextSdk >= placementInfo.sdkOrder.size()) {
    QVPluginsLogs::Log("QVAdRequest.ShowVideoAd()->>Index Greater Than SDK Order");
    return AdMediationManager::OnAdRequestFailedFinal(*this);
  }
  // The position moves on before the network is asked, because a network may report its failure
  // inside the call and so enter this method again. Otherwise the same one would be asked without
  // end.
  const std::string& name = placementInfo.sdkOrder[m_nextSdk++];
  const AdSdk sdk = AdMediationManager::ParseSdk(name);
  // Set before the checks below, so the request names this network even if it is skipped.
  adReqInfo.requestedSdk = sdk;
  QVAdSDK* network = AdMediationManager::GetSdkInstance(sdk);
  if (!network) {
    QVPluginsLogs::LogFormat("QVAdRequest.ProcessAdRequest()->>sdkInstance is null: Requested SDK = {0}", name);
    return OnAdRequestFailed();
  }
  if (!AdMediationManager::IsSDkEnabled(sdk, AdMediationManager::GetCurrentAgeFromPref())) {
    QVPluginsLogs::LogFormat("QVAdRequest.ProcessAdRequest()->>sdk is disabled: Requested SDK = {0}", name);
    return OnAdRequestFailed();
  }
  QVPluginsLogs::LogFormat("QVAdRequest.ProcessAdRequest()->> Ad Request : {0}", adReqInfo.ToString());
  const std::string key = placementInfo.GetPlacementKeyForSDK(name);
  const bool isInterstitial = adReqInfo.adTypeEnum == AdType::AD_INTERSTITIAL;
  if (adReqInfo.adRequestType == RequestType::AD_SHOW) {
    if (isInterstitial) {
      // Stamped before the call, for each network that is handed the show, so the pacing in
      // IsInterstitialDue counts from the latest attempt.
      AdMonetizationManager::SetLastInterstitialAdShownTime();
      network->ShowInterstitialAds(key, adReqInfo);
    } else {
      AdMonetizationManager::SetLastRewardedAdShownTime();
      network->ShowVideoAd(key, adReqInfo);
    }
  } else if (isInterstitial) {
    // A preload normally stops at the first usable network. Behind Upsight the next one is asked
    // to load as well, to have a substitute.
    network->PreloadInterstitialAds(key);
    if (sdk == AdSdk::UPSIGHT) ProcessAdRequest();  // its ads are sometimes empty
  } else {
    network->PreloadVideoAd(key);
  }
}

void QVAdRequest::OnAdRequestFailed() {
  QVPluginsLogs::LogFormat("QVAdRequest.OnAdRequestFailed()->>Failed to show Video Reward Ad, {0}",
                           adReqInfo.ToString());
  // The position already points behind the network that failed, so this asks the following one.
  ProcessAdRequest();
}
