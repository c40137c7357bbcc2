// Who gets which ads now: the rules of the configuration, in the order in which they are asked.
#include <algorithm>

#include "game/plugins/ads/ad_mediation_config.h"
#include "game/plugins/ads/ad_mediation_manager.h"
#include "game/plugins/ads/qv_ad_request.h"
#include "game/plugins/qv_country_util.h"
#include "game/utils/debug.h"

// The first rule that applies decides, and its reason is logged. The rules on network, age and the
// network's own countries come before the switch for all countries, and that comes before the two
// country lists. So a country in enabledCountryList can't undo an earlier refusal.
bool AdMediationManager::IsSDkEnabled(AdSdk sdk, float age) {
  const AdMediationConfig* config = AdMediationConfig::GetInstance();
  const auto answer = [](const std::string& reason, bool isEnabled) {
    Log("IsSDkEnabled->>" + reason);
    return isEnabled;
  };
  const auto has = [](const std::vector<std::string>& list, const std::string& text) {
    return std::ranges::find(list, text) != list.end();
  };
  if (!config) return answer("AdMediationConfig is not initialize, SDK: " + NameOf(sdk), false);
  if (config->enabledAdSdk.empty()) return answer("AdMediationConfig.enabledAdSdk list is null or empty", false);
  // CreateInstance has put this list into upper case, so the comparison can be exact.
  if (!has(config->enabledAdSdk, NameOf(sdk))) {
    return answer("AdMediationConfig.enabledAdSdk not contains sdk, Returning False", false);
  }
  if (config->IsSDKNotEnabledForChildren(sdk, age)) {
    return answer("IsSDKNotEnabledForChildren->>True, returning False", false);
  }
  if (!config->IsSDKEnabledForCountry(sdk)) return answer("IsSDKEnabledForCountry->>False", false);
  if (config->shouldDisableAdSdksForAllCountries) {
    return answer("shouldDisableAdSdksForAllCountries->>True, Returning False", false);
  }
  // A country in neither list reaches the last line and gets ads.
  const std::string country = QVCountryUtil::GetCountryCode();
  if (has(config->enabledCountryList, country)) return answer("EnabledInCountry->>True, Returning True", true);
  if (has(config->disabledCountryList, country)) return answer("DisabledInCountry->>True, Returning False", false);
  return answer("True", true);
}

bool AdMediationManager::CheckTierWiseAdMonetization(AdType adType, int spendAmount, int userXP) {
  const AdMediationConfig* config = AdMediationConfig::GetInstance();
  // Passes when there is no configuration; IsAdAvailable and ProcessAdRequest refuse that case
  // themselves.
  return !config || config->tierWiseAdMonetizationConfig.IsTierConditionsSatisfied(spendAmount, adType, userXP);
}

/// Only interstitials come unasked, so only they are paced.
bool AdMediationManager::CheckAdMonetizationConditions(AdType adType) {
  const AdMediationConfig* config = AdMediationConfig::GetInstance();
  // An interstitial also passes at once when the table has no adMonetizationKeys, so leaving them
  // out turns the pacing off.
  if (adType != AdType::AD_INTERSTITIAL || !config || !config->adMonetizationKeys) return true;
  return AdMonetizationManager::IsInterstitialDue(*config->adMonetizationKeys);
}

bool AdMediationManager::CheckAllMonetizationCondition(const QVAdRequest& request, int spendAmount, int userXP) {
  const AdType adType = request.adReqInfo.adTypeEnum;
  // Stops at the first rule that says no. The limit of the placement is asked last, and the
  // player's country is fetched only then.
  return CheckTierWiseAdMonetization(adType, spendAmount, userXP) && CheckAdMonetizationConditions(adType) &&
         !request.placementInfo.IsAdFrequencyReached(TierWiseAdMonetizationConfig::PlayerCountry());
}
