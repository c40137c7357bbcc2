/*
 * Connects the ad manager to ironSource through AdService. Initialize makes one component, which
 * registers itself as the adapter and then starts the service with keys from the configuration, so
 * that has to be loaded before. A request to show an ad is either passed to the service or refused
 * at once, which gives the next network its turn. What becomes of the ad arrives later in OnNews,
 * which translates it into calls and events of AdMediationManager. Banners bypass the manager and
 * its requests: their static methods work directly on the one instance.
 */
#include "game/plugins/ads/qv_iron_source_manager.h"

#include <random>

#include "game/plugins/ads/ad_mediation_config.h"
#include "game/plugins/ads/ad_mediation_manager.h"
#include "game/utils/debug.h"
#include "game/utils/logger.h"
#include "game/utils/qv_player_pref.h"

namespace {

using AdService::Format, AdService::News;

const RegisterComponent<QVIronSourceManager> s_class;

constexpr const char* kUserId = "QV_IRONSOURCE_GUID";
// The component that registered first. The banner methods do nothing while it is empty.
Ref<QVIronSourceManager> s_instance;

/// Random, and the same for good.
std::string GetGUID() {
  std::string id = QVPlayerPref::GetString(kUserId);
  if (!id.empty()) return id;
  std::random_device random;
  const auto group = [&] { return random() & 0xffff; };
  // Has the usual 8-4-4-4-12 digits of a GUID. The last twelve are put together from a 32-bit and
  // a 16-bit number, as one call gives no more than eight digits.
  id = fmt::format("{:08x}-{:04x}-{:04x}-{:04x}-{:08x}{:04x}", random(), group(), group(), group(), random(), group());
  QVPlayerPref::SetString(kUserId, id);
  return id;
}

// How the mediated networks want to hear that the player is a child.
constexpr const char* kChildKeys[] = {"do_not_sell",
                                      "is_deviceid_optout",
                                      "is_child_directed",
                                      "Google_Family_Self_Certified_SDKS",
                                      "AppLovin_AgeRestrictedUser",
                                      "BidMachine_COPPA",
                                      "AdMob_TFCD",
                                      "AdMob_TFUA",
                                      "Chartboost_Coppa",
                                      "DT_IsChild",
                                      "DT_COPPA",
                                      "HyprMX_ageRestricted",
                                      "InMobi_AgeRestricted",
                                      "Vungle_coppa",
                                      "Meta_Mixed_Audience",
                                      "Mintegral_COPPA",
                                      "LevelPlay_ChildDirected",
                                      "Moloco_COPPA",
                                      "Pangle_COPPA",
                                      "UnityAds_coppa",
                                      "Yandex_COPPA"};

// Collects what the service is told about the player's age, for itself and for the networks behind
// it.
AdService::Facts FactsAboutAge() {
  const AdMediationConfig* config = AdMediationConfig::GetInstance();
  // Cuts off the fraction, so a player of 12.9 counts as 12. With a safe age of 13 that is a
  // child, and at 13.0 it no longer is.
  const int age = static_cast<int>(AdMediationManager::GetCurrentAgeFromPref());
  const bool isChild = age < (config ? config->safeAgeForChildren : AdMediationConfig::kUsualSafeAge);
  AdService::Facts facts;
  // The service's segments have these names whatever the configured age is.
  facts["segment"] = fmt::format("{}, {}", isChild ? "Age below 13" : "Age above 13", age);
  for (const char* key : kChildKeys) facts[key] = isChild ? "true" : "false";
  // Has to follow the loop, which has just written "true" or "false" under this key: Pangle gets a
  // digit instead.
  facts["Pangle_COPPA"] = isChild ? "1" : "0";
  // Set for children only. For everybody else this function says nothing about consent.
  if (isChild) facts["consent"] = "false";
  return facts;
}

}  // namespace

// ---- Start ----

void QVIronSourceManager::Initialize() {
  if (!s_instance) Object::Make("IronSourceEvents")->Add<QVIronSourceManager>();
}

void QVIronSourceManager::Created() {
  QVAdSDK::Created();
  // A further component stays unregistered; otherwise each piece of news would be handled twice.
  if (s_instance) return;
  s_instance = this;
  AdMediationManager::RegisterAdSDK(AdSdk::IRONSOURCE, this);
  AdService::OnNews.Add(this, &QVIronSourceManager::OnNews);
}

// Without an app key the service isn't started, and OnInit is never called.
void QVIronSourceManager::Start() {
  const std::string appKey = AdMediationConfig::GetConfigKeyForSDK("ironsourceAndroidKey");
  m_interstitialAdUnitId = AdMediationConfig::GetConfigKeyForSDK("interstitialAndroidAdUnitId");
  m_bannerAdUnitId = AdMediationConfig::GetConfigKeyForSDK("bannerAndroidAdUnitId");
  if (appKey.empty()) return Logger::Log("[QVIronSourceManager.Start] API key is null or empty.");
  AdService::Tell({{"user id", GetGUID()},
                   {"network tracking", "false"},
                   {"adapters debug", Logger::IsLogEnabled() ? "true" : "false"}});
  // Told before Initialize, so the service knows about a child before it starts to load ads.
  AdService::Tell(FactsAboutAge());
  // The answer may come after this component is gone, so the reference is checked before it is
  // used.
  AdService::Initialize(appKey, [self = Ref(this)](const std::string& error) {
    if (self) self->OnInit(error);
  });
  Logger::Log("[QVIronSourceManager.Start] Initializing End");
}

// Interstitials are switched on only here, after a successful start and with an ad unit id. Videos
// don't need that id and work without it.
void QVIronSourceManager::OnInit(const std::string& error) {
  if (!error.empty()) return Logger::LogError("[QVIronSourceManager.OnInitFail] Error:" + error);
  if (m_interstitialAdUnitId.empty()) {
    return Logger::LogError(
        "[QVIronSourceManager.InitializeInterstitialAd] Interstitial Ad Unit ID is null or empty, dev need to add this "
        "key in qv_ad_mediation_config.txt file");
  }
  m_hasInterstitials = true;
  AdService::Load(Format::INTERSTITIAL);
}

void QVIronSourceManager::Paused(bool paused) { AdService::Tell({{"paused", paused ? "true" : "false"}}); }

// ---- Requests ----

bool QVIronSourceManager::IsRewardVideoAvailable(const std::string& placement) {
  // Readiness belongs to the format as a whole, the cap to the single placement: a loaded video is
  // still refused where the placement has reached its cap.
  const bool isReady = AdService::IsReady(Format::VIDEO), isCapped = AdService::IsCapped(placement);
  QVPluginsLogs::LogFormat("[QVIronsourceManager.IsRewardVideoAvailable] Placement:{0}, isReady:{1}, isCapped:{2}",
                           placement, isReady, isCapped);
  return isReady && !isCapped;
}

bool QVIronSourceManager::IsInterstitialAvailable(const std::string& placement) {
  const bool isReady = AdService::IsReady(Format::INTERSTITIAL), isCapped = AdService::IsCapped(placement);
  QVPluginsLogs::LogFormat("[QVIronsourceManager.IsInterstitialAvailable] Placement:{0}, isReady:{1}, isCapped:{2}",
                           placement, isReady, isCapped);
  // Asking also starts a load, so a "no" now can become a "yes" at a later question. The answer
  // below uses the state from before that load.
  PreloadInterstitialAds(placement);
  return m_hasInterstitials && isReady && !isCapped;
}

/// The service keeps one loaded by itself.
void QVIronSourceManager::PreloadVideoAd(const std::string& placement) {
  // Only writes the state to the log; nothing is requested.
  QVPluginsLogs::LogFormat("[QVIronsourceManager.PreloadVideoAd] isRewardedVideoAvailable:{0}",
                           IsRewardVideoAvailable(placement));
}

void QVIronSourceManager::PreloadInterstitialAds(const std::string&) {
  // Before the start has succeeded there is nothing to load into, so the request is dropped. The
  // placement doesn't matter, as an interstitial is loaded for all of them.
  if (m_hasInterstitials) AdService::Load(Format::INTERSTITIAL);
}

void QVIronSourceManager::ShowVideoAd(const std::string& placement, const AdRequestInfo& info) {
  // Checked again, because the ad may have gone since the game asked. The failure is reported
  // inside this call, so the next network can be asked before it returns.
  if (!IsRewardVideoAvailable(placement)) return AdMediationManager::OnAdRequestFailed();
  const AdMediationConfig* config = AdMediationConfig::GetInstance();
  // Looked up by the game's own name for the placement, while the service is given the network's
  // name. Without an entry the video is shown with no currency and a quantity of 0.
  const QVAdPlacement* agreed = config ? config->GetPlacementInfo(info.placementKey) : nullptr;
  AdService::Show(
      {Format::VIDEO, placement, agreed ? agreed->rewardCurrency : "", agreed ? agreed->rewardQuantity : 0});
}

void QVIronSourceManager::ShowInterstitialAds(const std::string& placement, const AdRequestInfo&) {
  // This check also requests a load, as every question about interstitials does.
  if (!IsInterstitialAvailable(placement)) return AdMediationManager::OnAdRequestFailed();
  AdService::Show({Format::INTERSTITIAL, placement});
}

// ---- News ----

void QVIronSourceManager::OnNews(News news, AdService::Ad ad) {
  // Every format other than video is treated as an interstitial from here on.
  const bool isVideo = ad.format == Format::VIDEO;
  const AdType adType = isVideo ? AdType::AD_REWARD_VIDEO : AdType::AD_INTERSTITIAL;
  QVPluginsLogs::LogFormat("[QVIronsourceManager.OnNews] {0} {1}, Placement:{2}", adType, news, ad.placement);
  switch (news) {
    case News::LOADED:
      return AdMediationManager::OnAdAvailabilityChange(adType, true);
    case News::LOAD_FAILED:
      // Only videos are announced as unavailable. For an interstitial the failed load is just
      // passed on, and no new load is started from here, which avoids an endless loop while the
      // device is offline.
      if (isVideo) AdMediationManager::OnAdAvailabilityChange(adType, false);
      return AdMediationManager::OnAdLoadFailed(adType);
    case News::OPENED:
      return AdMediationManager::OnAdOpened();
    case News::SHOW_FAILED:
      // The manager hears of the failure first; the replacement is loaded after the switch.
      AdMediationManager::OnAdRequestFailed();
      break;
    case News::REWARDED:
      // For a video the reward is the success, not the closing: a player who leaves early causes
      // CLOSED without it and gets nothing.
      return AdMediationManager::OnAdRequestSuccess(ad.rewardName, ad.rewardAmount, false);
    case News::CLOSED:
      // An interstitial has no reward, so closing it is its success, with an empty currency and 0.
      // This goes out before OnAdClosed, so the request is answered by the time listeners hear
      // that the player is back.
      if (!isVideo) AdMediationManager::OnAdRequestSuccess("", 0, false);
      AdMediationManager::OnAdClosed(adType);
      break;
  }
  // Reached only after a show failed or an ad was closed, as the other news return above. The
  // interstitial is used up then, and the next one is fetched.
  if (!isVideo) AdService::Load(Format::INTERSTITIAL);
}

// ---- Banners ----

void QVIronSourceManager::LoadBannerAd(const std::string& placement, const std::string& position) {
  if (!s_instance) return;
  if (s_instance->m_bannerAdUnitId.empty()) {
    return Logger::LogError(
        "[QVIronSourceManager.LoadBannerAdInternal] Banner Ad Unit ID is null or empty, dev need to add this key in "
        "qv_ad_mediation_config.txt file");
  }
  // Remembers the placement, since the other banner methods act only on those that were loaded.
  s_instance->m_bannerAds.insert(placement);
  AdService::Tell({{"banner " + placement, "loaded at " + position}});
}

void QVIronSourceManager::DisplayBannerAd(const std::string& placement, const std::string& position) {
  if (!s_instance) return;
  // Loads on demand. For a banner that is already loaded the position is ignored, and it stays
  // where it was loaded.
  if (!s_instance->m_bannerAds.contains(placement)) LoadBannerAd(placement, position);
  // Asked a second time because loading is refused without an ad unit id, and then there is
  // nothing to show.
  if (s_instance->m_bannerAds.contains(placement)) AdService::Tell({{"banner " + placement, "shown"}});
}

void QVIronSourceManager::HideBannerAd(const std::string& placement) {
  // The placement stays remembered, so it can be displayed again without a new load.
  if (s_instance && s_instance->m_bannerAds.contains(placement)) AdService::Tell({{"banner " + placement, "hidden"}});
}

void QVIronSourceManager::DestroyBannerAd(const std::string& placement) {
  // Forgets the placement as well: a second call does nothing, and a later display loads the
  // banner anew.
  if (s_instance && s_instance->m_bannerAds.erase(placement)) AdService::Tell({{"banner " + placement, "destroyed"}});
}
