// Which ads there are for whom, and how a request finds its way through the networks.
#include <gtest/gtest.h>

#include "device/ad_service.h"
#include "engine/app/device_clock.h"
#include "engine/core/world.h"
#include "engine/net/network.h"
#include "game/plugins/ads/ad_mediation_config.h"
#include "game/plugins/ads/ad_mediation_manager.h"
#include "game/plugins/ads/qv_google_mobile_ads.h"
#include "game/plugins/ads/qv_iron_source_manager.h"
#include "game/plugins/qv_country_util.h"
#include "game/utils/qv_player_pref.h"

namespace {

using AdService::troubles, AdService::Viewings;
using Tier = TierWiseAdMonetizationConfig::Tier;

class Ads : public testing::Test {
 protected:
  Ads() {
    QVPlayerPref::SetString(QVCountryUtil::PREF_KEY_COUNTRY_CODE, "US");
    QVPlayerPref::SetString(QVCountryUtil::PREF_KEY_COUNTRY_NAME, "UNITED STATES");
    DeviceClock::Set(kStart);
    Viewings().AnswerByHand();
  }
  static void Frames() {
    for (int i = 0; i < 5; ++i) World::Get().RunFrame(1.0 / 30);
  }
  static void Start(const std::string& rest) {
    AdMediationConfig::Initialize(
        R"({"enabledAdSdk": ["ironsource", "FYBER"], "sdkKeys": {"ironsourceAndroidKey": "k", )"
        R"("interstitialAndroidAdUnitId": "i"}, "defaultSdkOrderForVideoRewardAds": ["IRONSOURCE", "FYBER"], )"
        R"("defaultSdkOrderForInterstitialAds": ["IRONSOURCE"], )" +
        rest + "}");
    QVIronSourceManager::Initialize();
    Frames();
  }
  void ShowVideo() {
    AdMediationManager::ShowVideoAd("GIFT", [this](const AdRequestInfo& info) { answers.push_back(info); });
  }
  void Watch(bool isToTheEnd) {
    Frames();
    Viewings().AnswerNext(isToTheEnd);
    Frames();
  }

  const DateTime kStart = DateTime(2026, 3, 1, 12);
  std::vector<AdRequestInfo> answers;
};

TEST_F(Ads, InterstitialsArePaced) {
  const AdMonetizationKeys keys{.interstitialDelayOnConsecutiveLaunch = 2, .interstitialDelayAfterLaunchInSec = 60};
  const struct {
    int sessions;
    double seconds;
    bool isDue;
  } cases[] = {{2, 90, false}, {3, 60, false}, {3, 60.5, true}};
  for (const auto& [sessions, seconds, isDue] : cases) {
    DeviceClock::Set(kStart);
    AdMonetizationManager::SetSessionStartTime();
    QVPlayerPref::SetInt(AdMonetizationManager::kSessionCount, sessions);
    DeviceClock::Set(kStart.AddSeconds(seconds));
    EXPECT_EQ(AdMonetizationManager::IsInterstitialDue(keys), isDue) << sessions << " " << seconds;
  }
}

TEST_F(Ads, TiersGoByCountryAndSpending) {
  Start(R"("tierWiseAdMonetizationConfig": {"paidUserRangeToShowAds": {"OTHERS": {"min": 1, "max": 100}},
           "minDaysToShowRewardedAds": {"OTHERS": 2},
           "countriesTierForRewardedAds": {"TIER_10": ["France", "United States"], "TIER_2": ["United States"]}})");
  const auto& tiers = AdMediationConfig::GetInstance()->tierWiseAdMonetizationConfig;
  EXPECT_EQ(tiers.GetUserTierBasedOnCountry(AdType::AD_REWARD_VIDEO), Tier::TIER_10) << "the first in the file";
  EXPECT_EQ(tiers.GetUserTierBasedOnCountry(AdType::AD_INTERSTITIAL), Tier::OTHERS);
  const struct {
    int spent;
    bool hasInterstitials, hasVideos;
  } cases[] = {{0, true, true}, {1, false, true}, {100, false, true}, {101, false, false}};
  for (const auto& [spent, hasInterstitials, hasVideos] : cases) {
    EXPECT_EQ(tiers.CanShowAdToPaidUsers(AdType::AD_INTERSTITIAL, Tier::TIER_3, spent), hasInterstitials) << spent;
    EXPECT_EQ(tiers.CanShowAdToPaidUsers(AdType::AD_REWARD_VIDEO, Tier::TIER_3, spent), hasVideos) << spent;
  }
  TierWiseAdMonetizationConfig::SetFirstLaunchDate();
  EXPECT_FALSE(tiers.IsMinDaysExpiredToShowAds(Tier::TIER_3, AdType::AD_REWARD_VIDEO));
  DeviceClock::Set(kStart.AddDays(2.1));
  TierWiseAdMonetizationConfig::SetFirstLaunchDate();
  EXPECT_TRUE(tiers.IsMinDaysExpiredToShowAds(Tier::TIER_3, AdType::AD_REWARD_VIDEO));
}

TEST_F(Ads, NetworksAreOnByCountryAndAge) {
  const struct {
    const char* rules;
    float age;
    bool isOn;
  } cases[] = {
      {R"("x": 0)", 16, true},
      {R"("disabledCountryList": ["US"])", 16, false},
      {R"("disabledCountryList": ["US"], "enabledCountryList": ["US"])", 16, true},
      {R"("enableAdSdkForCountry": {"IRONSOURCE": ["US"]}, "disableAdSdkForCountry": {"IRONSOURCE": ["US"]})", 16,
       true},
      {R"("enableAdSdkForCountry": {"IRONSOURCE": ["us"]})", 16, false},
      {R"("safeAgeForChildren": 0, "sdkNotAllowedForChildrenList": ["ironsource"])", 12.5, false},
      {R"("safeAgeForChildren": 0, "sdkNotAllowedForChildrenList": ["ironsource"])", 13, true},
      {R"("safeAgeForChildren": 0, "sdkNotAllowedForChildrenList": ["ironsource"])", -1, true},
      {R"("enabledAdSdk": 5)", 16, false},  // can't be read: no ads at all
  };
  for (const auto& [rules, age, isOn] : cases) {
    AdMediationConfig::Initialize(std::string(R"({"enabledAdSdk": ["ironsource"], )") + rules + "}");
    EXPECT_EQ(AdMediationManager::IsSDkEnabled(AdSdk::IRONSOURCE, age), isOn) << rules << " " << age;
  }
  ShowVideo();
  EXPECT_TRUE(answers.size() == 1 && answers[0].isRequestFailed);
}

TEST_F(Ads, APlacementHasItsNumberADay) {
  Start(R"("placements": [{"name": "Gift", "frequencyPerDay": {"Others": 3, "India": 1}}])");
  for (int i = 0; i < 3; ++i) {
    EXPECT_TRUE(AdMediationManager::IsVideoAdAvailable("GIFT")) << i;
    ShowVideo();
    Watch(true);
  }
  EXPECT_EQ(answers.size(), 3u);
  EXPECT_FALSE(AdMediationManager::IsVideoAdAvailable("GIFT"));
  DeviceClock::Set(kStart.Date().AddDays(1));
  EXPECT_TRUE(AdMediationManager::IsVideoAdAvailable("GIFT"));
}

TEST_F(Ads, AVideoThatCannotBeShownFailsOnce) {
  Start(R"("x": 0)");
  troubles.canShowNone = true;
  ShowVideo();
  EXPECT_TRUE(answers.empty());
  AdMediationManager::PreloadVideoAd("GIFT", nullptr);
  Frames();
  ASSERT_EQ(answers.size(), 1u);
  EXPECT_TRUE(answers[0].isRequestFailed && !answers[0].shouldReleaseReward);
}

TEST_F(Ads, ComeWithTheNetwork) {
  SetNetworkReachability(Reachability::None);
  Start(R"("x": 0)");
  EXPECT_FALSE(AdMediationManager::IsVideoAdAvailable("GIFT"));
  Frames();
  EXPECT_FALSE(AdMediationManager::IsVideoAdAvailable("GIFT"));
  SetNetworkReachability(Reachability::LocalNetwork);
  Frames();
  EXPECT_TRUE(AdMediationManager::IsVideoAdAvailable("GIFT"));
}

TEST_F(Ads, AWatchedVideoPaysWhateverHappensMeanwhile) {
  Start(R"("placements": [{"name": "gift", "rewardCurrency": "cash", "rewardQuantity": 7},
           {"name": "OTHER", "sdkOrder": ["FYBER"]}])");
  ShowVideo();
  troubles.hasNoAds = true;  // the next one, which is loaded during this one
  Frames();
  int refusals = 0;
  AdMediationManager::PreloadVideoAd("OTHER", [&](const AdRequestInfo& info) { refusals += info.isRequestFailed; });
  EXPECT_EQ(refusals, 1) << "nobody delivers for FYBER";
  Watch(true);
  ASSERT_EQ(answers.size(), 1u);
  EXPECT_TRUE(answers[0].isRequestSuccessfull && answers[0].shouldReleaseReward);
  EXPECT_EQ(answers[0].placementKey, "GIFT");
  EXPECT_EQ(answers[0].quantity, 7);
}

TEST_F(Ads, NetworksHearThatThePlayerIsAChild) {
  QVPlayerPref::SetFloat("QV_AD_MEDIATION_CURRENT_AGE", 13.9f);
  Start(R"("safeAgeForChildren": 14)");
  const auto& told = AdService::Told();
  EXPECT_EQ(told.at("segment"), "Age below 13, 13");
  EXPECT_EQ(told.at("AdMob_TFCD") + told.at("Pangle_COPPA") + told.at("consent"), "true1false");
}

TEST_F(Ads, ConsentIsForTheNetworkThatWasNamed) {
  using enum AdConsent::Status;
  using AdConsent::PrivacyOptions;
  const struct {
    AdConsent::Status status;
    PrivacyOptions options;
    const char* providers;
    int error;
    bool isGiven;
  } cases[] = {{NOT_REQUIRED, PrivacyOptions::UNKNOWN, "", 0, true},
               {NOT_REQUIRED, PrivacyOptions::UNKNOWN, "", 3, true},
               {OBTAINED, PrivacyOptions::NOT_REQUIRED, "2~70.2878~dv.", 0, true},
               {OBTAINED, PrivacyOptions::NOT_REQUIRED, "2~70.12878~dv.", 0, false},
               {OBTAINED, PrivacyOptions::NOT_REQUIRED, "2~70~dv.2878", 0, false},
               {OBTAINED, PrivacyOptions::NOT_REQUIRED, "2878", 0, false},
               {OBTAINED, PrivacyOptions::NOT_REQUIRED, "2~2878", 3, false},
               {OBTAINED, PrivacyOptions::REQUIRED, "2~2878", 0, false}};
  for (const auto& [status, options, providers, error, isGiven] : cases) {
    AdConsent::answers = {status, options, providers};
    AdConsent::Forms().AnswerWith(AdConsent::Outcome{error, ""});
    std::vector<bool> heard;
    QVGoogleMobileAds::Instance().AskConsentForIronsource({.PlayerAge = 15, .MinimumAgeForConsent = 16},
                                                          [&](bool answer) { heard.push_back(answer); });
    Frames();
    EXPECT_EQ(heard, std::vector<bool>{isGiven}) << NameOf(status) << providers;
  }
  EXPECT_TRUE(AdConsent::Updates().Requests().back().isUnderAgeOfConsent);
}

}  // namespace
