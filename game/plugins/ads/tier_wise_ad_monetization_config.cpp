#include "game/plugins/ads/tier_wise_ad_monetization_config.h"

#include <algorithm>

#include "engine/core/text.h"
#include "game/plugins/ads/ad_clock.h"
#include "game/plugins/game_balancing/game_balancing_plugin.h"
#include "game/plugins/qv_country_util.h"
#include "game/utils/debug.h"
#include "game/utils/qv_player_pref.h"

namespace {

using Config = TierWiseAdMonetizationConfig;

constexpr const char* kFirstLaunch = "QV_Ad_First_Launch_Date";
constexpr double kSecondsPerDay = 86'400;

/// What holds for the tier, or nothing.
template <class T>
const T* GetValueFromDictByTier(const OrderedMap<T>& values, Config::Tier tier, const char* what) {
  if (const T* own = values.Find(NameOf(tier))) return own;
  QVPluginsLogs::LogFormat("TierWiseAdMonetizationConfig->>{0} does not contains {1}, will search for OTHERS key", what,
                           tier);
  return values.Find(NameOf(Config::Tier::OTHERS));
}
int NumberFor(const OrderedMap<int>& values, Config::Tier tier, const char* what) {
  const int* number = GetValueFromDictByTier(values, tier, what);
  return number ? *number : 0;
}

}  // namespace

void TierWiseAdMonetizationConfig::Describe(Members& m) {
  m("countriesTierForRewardedAds", countriesTierForRewardedAds);
  m("countriesTierForInterstitialAds", countriesTierForInterstitialAds);
  m("minDaysToShowInterstitialAds", minDaysToShowInterstitialAds);
  m("minDaysToShowRewardedAds", minDaysToShowRewardedAds);
  m("minUserXPToShowInterstitialAds", minUserXPToShowInterstitialAds);
  m("minUserXPToShowRewardedAds", minUserXPToShowRewardedAds);
  m("paidUserRangeToShowAds", paidUserRangeToShowAds);
}

bool TierWiseAdMonetizationConfig::IsTierConditionsSatisfied(int spendAmount, AdType adType, int userXP) const {
  const Tier tier = GetUserTierBasedOnCountry(adType);
  return IsMinDaysExpiredToShowAds(tier, adType) && CanShowAdToPaidUsers(adType, tier, spendAmount) &&
         IsMinXPLevelExpiredToShowAds(tier, adType, userXP);
}

std::string TierWiseAdMonetizationConfig::PlayerCountry() {
  const std::string forTests = GameBalancingPlugin::GetVariableValue("QV_AD_COUNTRY_TEMP").value_or("");
  return ToLower(forTests.empty() ? QVCountryUtil::GetCountry() : forTests);
}

Config::Tier TierWiseAdMonetizationConfig::GetUserTierBasedOnCountry(AdType adType) const {
  const std::string country = PlayerCountry();
  const Countries& countries =
      adType == AdType::AD_INTERSTITIAL ? countriesTierForInterstitialAds : countriesTierForRewardedAds;
  const auto found = std::ranges::find_if(countries, [&](const Countries::Item& tier) {
    return !country.empty() && EnumOf<Tier>(tier.first) &&
           std::ranges::find(tier.second, country, &ToLower) != tier.second.end();
  });
  const Tier tier = found == countries.end() ? Tier::OTHERS : *EnumOf<Tier>(found->first);
  QVPluginsLogs::LogFormat(
      "TierWiseAdMonetizationConfig.GetUserTierBasedOnCountry()->>userTier = {0}, UserCountry: {1}", tier, country);
  return tier;
}

void TierWiseAdMonetizationConfig::SetFirstLaunchDate() {
  if (QVPlayerPref::GetString(kFirstLaunch).empty()) AdClock::StoreNow(kFirstLaunch);
}

bool TierWiseAdMonetizationConfig::IsMinDaysExpiredToShowAds(Tier tier, AdType adType) const {
  const int minDays =
      NumberFor(adType == AdType::AD_INTERSTITIAL ? minDaysToShowInterstitialAds : minDaysToShowRewardedAds, tier,
                "minDaysToShowAds");
  const bool isNew = QVPlayerPref::GetString(kFirstLaunch).empty();
  const double days = isNew ? 0 : AdClock::SecondsSince(kFirstLaunch) / kSecondsPerDay;
  QVPluginsLogs::LogFormat(
      "TierWiseAdMonetizationConfig.isMinDaysExpiredToShowAds()->>minDaysForTier:{0}, isMinDaysExpires:{1}, "
      "AdType:{2}, {3}",
      minDays, days >= minDays, adType, days);
  return days >= minDays;
}

bool TierWiseAdMonetizationConfig::CanShowAdToPaidUsers(AdType adType, Tier tier, int spendAmount) const {
  const Range* range = GetValueFromDictByTier(paidUserRangeToShowAds, tier, "paidUserRangeToShowAds");
  if (!range || !range->min || !range->max) return true;
  const bool isWithin = spendAmount >= *range->min && spendAmount <= *range->max;
  const bool isBelow = !isWithin && spendAmount < *range->max;
  QVPluginsLogs::LogFormat(
      "TierWiseAdMonetizationConfig.CanShowAdToPaidUsers()->>AdType:{0}, UserTierCountry:{1}, SpendAmount:{2}, {3}, "
      "min: {4}, max: {5}",
      adType, tier, spendAmount,
      isWithin  ? "Rewarded will show"
      : isBelow ? "All Ads will show"
                : "No Ad will show",
      *range->min, *range->max);
  return isBelow || (isWithin && adType == AdType::AD_REWARD_VIDEO);
}

bool TierWiseAdMonetizationConfig::IsMinXPLevelExpiredToShowAds(Tier tier, AdType adType, int userXP) const {
  const int minXP =
      NumberFor(adType == AdType::AD_INTERSTITIAL ? minUserXPToShowInterstitialAds : minUserXPToShowRewardedAds, tier,
                "minUserXPToShowAds");
  QVPluginsLogs::LogFormat(
      "TierWiseAdMonetizationConfig.isMinXPLevelExpiredToShowAds()->>minXPForTier:{0}, isMinXPExpired:{1}, AdType:{2}, "
      "userXP:{3}",
      minXP, userXP >= minXP, adType, userXP);
  return userXP >= minXP;
}
