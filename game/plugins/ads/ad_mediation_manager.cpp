/*
 * Takes the game's questions and wishes for ads, checks them against the loaded table and passes
 * them to a QVAdRequest. The methods for preloading and showing all go through ProcessAdRequest,
 * which keeps a request to show in s_currentAdRequest; the reports on how the show went then find
 * it there. InitializeAdMediation has to come first, because loading the table ends with a call on
 * s_instance. Adapters are accepted only for networks that the loaded table enables.
 */
#include "game/plugins/ads/ad_mediation_manager.h"

#include <map>

#include "engine/core/text.h"
#include "game/plugins/ads/ad_mediation_config.h"
#include "game/plugins/ads/qv_ad_request.h"
#include "game/plugins/ads/qv_ad_sdk.h"
#include "game/plugins/plugins_manager.h"
#include "game/utils/debug.h"
#include "game/utils/qv_player_pref.h"

namespace {

constexpr const char* kAge = "QV_AD_MEDIATION_CURRENT_AGE";

// Null until the first InitializeAdMediation, which is how that call knows that it is the first. A
// later call puts its own manager here.
AdMediationManager* s_instance = nullptr;
std::map<AdSdk, Ref<QVAdSDK>> s_adapters;
// Shared, as it must outlive the call that made it until the show has ended. Preloads are not kept
// here.
std::shared_ptr<QVAdRequest> s_currentAdRequest;  // to show an ad

/// One that the configuration doesn't know has the usual networks and no limit.
QVAdPlacement FindPlacement(const std::string& name) {
  // Ask IsConfigured first, since GetInstance is null without a table. The result is a copy, so a
  // new table that arrives during a show doesn't take the placement away.
  if (const QVAdPlacement* known = AdMediationConfig::GetInstance()->GetPlacementInfo(name)) return *known;
  QVPluginsLogs::LogFormat(
      "QVAdMediationManager.IsAdAvailable()->>Placement is not exist in ad mediation config file, Using defualt "
      "settings, Placement is: {0}",
      name);
  return {.name = name};
}

bool IsConfigured(const std::string& placement) {
  if (AdMediationConfig::GetInstance()) return true;
  QVPluginsLogs::LogFormat("QVAdMediationManager.IsAdAvailable()->>Ad Mediation Config Not initialize, Placement: {0}",
                           placement);
  return false;
}

}  // namespace

void AdMediationManager::Log(const std::string& message) { QVPluginsLogs::Log("QVAdMediation->" + message); }

// ---- Start ----

void AdMediationManager::InitializeAdMediation(float age) {
  const bool isFirst = !s_instance;
  // Set before the table is loaded below, because the static loader reaches the manager through
  // this pointer.
  s_instance = this;
  QVPlayerPref::SetFloat(kAge, age);
  // On a second call these steps would count the session again and add another listener.
  if (isFirst) {
    AdMonetizationManager::SetSessionStartTime();
    AdMonetizationManager::SaveUserSessionCount();
    TierWiseAdMonetizationConfig::SetFirstLaunchDate();
    // A table that is downloaded later goes the same way as the one at the start. The listener
    // captures no manager and so works with the current one.
    GameBalancingPlugin::OnFileDownloadComplete.Add([](const std::string& fileName) {
      if (fileName == FILE_NAME_AD_MEDIATION_CONFIG) InitializeQVAdMediationPlugin();
    });
  }
  InitializeQVAdMediationPlugin();
}

void AdMediationManager::InitializeQVAdMediationPlugin() {
  const std::string text = PluginsManager::GetFileData(FILE_NAME_AD_MEDIATION_CONFIG).value_or("");
  // Without text the table loaded before stays in use, whereas text that can't be read clears it
  // in AdMediationConfig::Initialize.
  if (text.empty()) {
    return QVPluginsLogs::Log("QVAdMediationManager.InitializeQVAdMediationPlugin()->> fileData is null or empty");
  }
  AdMediationConfig::Initialize(text);
  // Comes after the table, as RegisterAdSDK turns away networks that the table doesn't enable.
  s_instance->InitializeAdSdks();
}

float AdMediationManager::GetCurrentAgeFromPref() { return QVPlayerPref::GetFloat(kAge); }

// ---- Questions and requests of the game ----

bool AdMediationManager::IsAdAvailable(const std::string& placement, AdType adType, int spendAmount, int userXP) {
  if (placement.empty() || !IsConfigured(placement)) return false;
  if (s_instance) s_instance->InitializeAdSdks();  // the player's country may have been unknown at the start
  // Made only for the question: it has no callback and isn't kept, so a show that is under way is
  // not disturbed.
  const QVAdRequest request({.placementKey = placement, .adTypeEnum = adType, .adRequestType = RequestType::AD_PRELOAD},
                            FindPlacement(placement), nullptr);
  return CheckAllMonetizationCondition(request, spendAmount, userXP) && request.IsAdAvailable();
}

void AdMediationManager::ProcessAdRequest(const AdRequestInfo& info, OnAdRequestResult callback, int spendAmount,
                                          int userXP) {
  const std::string& placement = info.placementKey;
  const bool isConfigured = IsConfigured(placement);
  // Made even without a table, so that the refusal below can reach the callback with the caller's
  // details.
  const auto request = std::make_shared<QVAdRequest>(
      info, isConfigured ? FindPlacement(placement) : QVAdPlacement{.name = placement}, std::move(callback));
  if (!isConfigured || !CheckAllMonetizationCondition(*request, spendAmount, userXP)) {
    // The callback can therefore run before this method returns.
    return OnAdRequestFailedFinal(*request);
  }
  // Kept before it is processed: if a report comes during that call, it must find this request and
  // not the one before.
  if (info.adRequestType == RequestType::AD_SHOW) s_currentAdRequest = request;
  if (!placement.empty()) request->ProcessAdRequest();
}

bool AdMediationManager::IsVideoAdAvailable(const std::string& placement, int spendAmount, int userXP) {
  return IsAdAvailable(placement, AdType::AD_REWARD_VIDEO, spendAmount, userXP);
}
bool AdMediationManager::IsInterstitialAdAvailable(const std::string& placement, int spendAmount, int userXP) {
  return IsAdAvailable(placement, AdType::AD_INTERSTITIAL, spendAmount, userXP);
}
void AdMediationManager::PreloadVideoAd(const std::string& placement, OnAdRequestResult callback, int spendAmount,
                                        int userXP) {
  ProcessAdRequest({placement, AdType::AD_REWARD_VIDEO, RequestType::AD_PRELOAD}, std::move(callback), spendAmount,
                   userXP);
}
void AdMediationManager::PreloadInterstitialAd(const std::string& placement, OnAdRequestResult callback,
                                               int spendAmount, int userXP) {
  ProcessAdRequest({placement, AdType::AD_INTERSTITIAL, RequestType::AD_PRELOAD}, std::move(callback), spendAmount,
                   userXP);
}
void AdMediationManager::ShowVideoAd(const std::string& placement, OnAdRequestResult callback, int spendAmount,
                                     int userXP) {
  ProcessAdRequest({placement, AdType::AD_REWARD_VIDEO, RequestType::AD_SHOW}, std::move(callback), spendAmount,
                   userXP);
}
void AdMediationManager::ShowInterstitialAd(const std::string& placement, OnAdRequestResult callback, int spendAmount,
                                            int userXP) {
  ProcessAdRequest({placement, AdType::AD_INTERSTITIAL, RequestType::AD_SHOW}, std::move(callback), spendAmount,
                   userXP);
}

// ---- Adapters ----

AdSdk AdMediationManager::ParseSdk(const std::string& name) { return EnumOf<AdSdk>(ToUpper(name), AdSdk::NONE); }

QVAdSDK* AdMediationManager::GetSdkInstance(AdSdk sdk) {
  const auto found = s_adapters.find(sdk);
  // Null for a network whose adapter was refused or never registered.
  return found == s_adapters.end() ? nullptr : found->second.Get();
}

void AdMediationManager::RegisterAdSDK(AdSdk sdk, QVAdSDK* adapter) {
  const AdMediationConfig* config = AdMediationConfig::GetInstance();
  if (!config || std::ranges::find(config->enabledAdSdk, NameOf(sdk)) == config->enabledAdSdk.end()) {
    return QVPluginsLogs::LogFormat("QVAdMediationManager.RegisterAdSDK()->>{0} is disabled from Config file", sdk);
  }
  // A second adapter for the same network replaces the first. An adapter stays here when a later
  // table drops its network; IsSDkEnabled checks the table anew.
  s_adapters[sdk] = adapter;
}

// ---- How a show ends. The request is held: its callback may ask for the next one ----

void AdMediationManager::OnAdOpened() {
  // From now on OnAdLoadFailed leaves this request alone.
  if (s_currentAdRequest) s_currentAdRequest->isOpen = true;
}

void AdMediationManager::OnAdRequestFailed() {
  // The request stays current here; OnAdRequestFailedFinal is what lets go of it.
  if (const auto request = s_currentAdRequest) request->OnAdRequestFailed();
}

void AdMediationManager::OnAdLoadFailed(AdType adType) {
  const auto request = s_currentAdRequest;
  // A report on loading may concern another ad than the one to be shown. So a failed interstitial
  // doesn't end a waiting video, and an ad that is already open isn't ended by a failed load of
  // its type.
  if (request && !request->isOpen && request->adReqInfo.adTypeEnum == adType) request->OnAdRequestFailed();
}

void AdMediationManager::OnAdRequestSuccess(const std::string& currency, int quantity, bool isVGP) {
  const auto request = s_currentAdRequest;
  if (!request) return QVPluginsLogs::Log("QVAdMediationManager.OnAdRequestSuccess()->> currentAdRequest is null");
  AdRequestInfo& info = request->adReqInfo;
  info.currency = currency;
  info.quantity = quantity;
  info.isVGPRequested = isVGP;
  if (!request->callback) return;
  // An interstitial succeeds too, but releases no reward.
  info.shouldReleaseReward = info.adTypeEnum == AdType::AD_REWARD_VIDEO;
  info.isRequestSuccessfull = true;
  // Comes before the callback, so that a request made from inside it meets the updated frequency.
  request->placementInfo.SetFrequencyValueForDays();
  // Let go before the callback, not after: a show that the callback asks for stores its own
  // request here, and that one must stay.
  s_currentAdRequest = nullptr;
  request->callback(info);
}

void AdMediationManager::OnAdRequestFailedFinal(QVAdRequest& request) {
  QVPluginsLogs::LogFormat("QVAdMediationManager.OnAdRequestFailedFinal()->> {0}", request.adReqInfo.ToString());
  // Preloads and refused requests end here too and must not clear the show of another request,
  // hence the comparison by address. The caller has to hold the request, since this may drop the
  // other owner while it is still used below.
  if (s_currentAdRequest.get() == &request) s_currentAdRequest = nullptr;
  request.adReqInfo.isRequestFailed = true;
  if (request.callback) request.callback(request.adReqInfo);
}
