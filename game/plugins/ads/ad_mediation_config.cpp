/*
 * Reads the ad table from JSON, brings its names into the letter case that later comparisons
 * expect, and answers questions about networks, placements, countries and keys. Initialize puts
 * the result into s_config, which GetInstance and GetConfigKeyForSDK read. The search for a key
 * can go on to two files of the build; these are parsed anew for each search and don't replace the
 * loaded table.
 */
#include "game/plugins/ads/ad_mediation_config.h"

#include <algorithm>

#include "engine/core/text.h"
#include "game/plugins/ads/ad_mediation_manager.h"
#include "game/plugins/game_balancing/game_balancing_plugin.h"
#include "game/plugins/qv_country_util.h"
#include "game/utils/debug.h"
#include "game/utils/qv_json_helper.h"

namespace {

// GetInstance gives out a pointer into this, so don't keep one across a call of Initialize, which
// overwrites the table.
std::optional<AdMediationConfig> s_config;

bool Has(const std::vector<std::string>& list, const std::string& text) {
  return std::ranges::find(list, text) != list.end();
}

// A missing key and an empty value give the same answer, which GetConfigKeyForSDK takes as the
// sign to search on.
std::string ValueOf(const std::map<std::string, std::string>& values, const std::string& key) {
  const auto found = values.find(key);
  return found == values.end() ? "" : found->second;
}

}  // namespace

void AdMediationConfig::Describe(Members& m) {
  m("shouldDisableAdSdksForAllCountries", shouldDisableAdSdksForAllCountries);
  m("safeAgeForChildren", safeAgeForChildren);
  m("sdkNotAllowedForChildrenList", sdkNotAllowedForChildrenList);
  m("enabledCountryList", enabledCountryList);
  m("disabledCountryList", disabledCountryList);
  m("enabledAdSdk", enabledAdSdk);
  m("defaultSdkOrderForVideoRewardAds", defaultSdkOrderForVideoRewardAds);
  m("defaultSdkOrderForInterstitialAds", defaultSdkOrderForInterstitialAds);
  m("sdkKeys", sdkKeys);
  m("adMonetizationKeys", adMonetizationKeys);
  m("enableAdSdkForCountry", enableAdSdkForCountry);
  m("disableAdSdkForCountry", disableAdSdkForCountry);
  m("placements", placements);
  m("tierWiseAdMonetizationConfig", tierWiseAdMonetizationConfig);
}

std::optional<AdMediationConfig> AdMediationConfig::CreateInstance(const std::string& text) {
  std::optional<AdMediationConfig> config = QVJsonHelper::Deserialize<AdMediationConfig>(text);
  if (!config) return config;
  // These lists are compared exactly with the names of AdSdk. The children's list is left as it
  // is, since IsSDKNotEnabledForChildren compares it in lower case.
  for (auto* names :
       {&config->enabledAdSdk, &config->defaultSdkOrderForVideoRewardAds, &config->defaultSdkOrderForInterstitialAds}) {
    for (std::string& name : *names) name = ToUpper(name);
  }
  // With a limit of 0 or less no age would count as a child's.
  if (config->safeAgeForChildren < 1) config->safeAgeForChildren = kUsualSafeAge;
  // Done on the table itself, so the copies that requests take later have the changed keys too.
  for (QVAdPlacement& placement : config->placements) placement.ChangeFrequencyDictKeysToLower();
  return config;
}

void AdMediationConfig::Initialize(const std::string& text) { s_config = CreateInstance(text); }
const AdMediationConfig* AdMediationConfig::GetInstance() { return s_config ? &*s_config : nullptr; }

const QVAdPlacement* AdMediationConfig::GetPlacementInfo(const std::string& name) const {
  // Of two names that differ only in letter case the first one wins.
  const auto found = std::ranges::find(placements, ToLower(name),
                                       [](const QVAdPlacement& placement) { return ToLower(placement.name); });
  // Points into this table's list and is valid only as long as the table is.
  return found == placements.end() ? nullptr : &*found;
}

const std::vector<std::string>& AdMediationConfig::GetDefaultSdkOrder(AdType adType) const {
  // Any type other than an interstitial gets the order for videos.
  return adType == AdType::AD_INTERSTITIAL ? defaultSdkOrderForInterstitialAds : defaultSdkOrderForVideoRewardAds;
}

bool AdMediationConfig::IsSDKNotEnabledForChildren(AdSdk sdk, float age) const {
  // With a limit of 13 the ages from 0 to just below 13 count as a child's; 13 and negative ages
  // do not.
  return age >= 0 && age < static_cast<float>(safeAgeForChildren) &&
         Has(sdkNotAllowedForChildrenList, ToLower(NameOf(sdk)));
}

bool AdMediationConfig::IsSDKEnabledForCountry(AdSdk sdk) const {
  const std::string country = QVCountryUtil::GetCountryCode();
  if (country.empty()) {
    AdMediationManager::Log("IsSDKEnabledForCountry->>User Country is null or empty so returning false");
    return false;
  }
  const auto enabled = enableAdSdkForCountry.find(NameOf(sdk));
  // A list that is there but empty counts as none, and then the disabled countries decide. With a
  // filled list they aren't looked at.
  if (enabled != enableAdSdkForCountry.end() && !enabled->second.empty()) return Has(enabled->second, country);
  const auto disabled = disableAdSdkForCountry.find(NameOf(sdk));
  return disabled == disableAdSdkForCountry.end() || !Has(disabled->second, country);
}

// ---- Keys ----

std::string AdMediationConfig::GetConfigKeyForSDK(const std::string& key, const std::string& defaultValue) {
  if (!s_config) {
    QVPluginsLogs::LogFormat("AdMediationConfig.GetConfigKeyForSDK->>No configuration is loaded, Key:{0}", key);
    return defaultValue;
  }
  const bool isKnown = s_config->sdkKeys.contains(key);
  // The default stands in only for a key that the table lacks, and if it isn't empty it ends the
  // search. A key that is there with an empty value skips the default and goes on to the build's
  // files.
  std::string value = isKnown ? ValueOf(s_config->sdkKeys, key) : defaultValue;
  if (value.empty()) value = GetConfigKeyFromDefaultConfigFile(key);
  if (value.empty()) value = GetConfigKeyFromAdConfigFile(key);
  return value;
}

std::string AdMediationConfig::GetConfigKeyFromDefaultConfigFile(const std::string& key) {
  constexpr const char* kFile = AdMediationManager::FILE_NAME_AD_MEDIATION_CONFIG;
  // CreateInstance doesn't touch s_config, so the build's table is only looked into and not
  // loaded.
  const auto config = CreateInstance(GameBalancingPlugin::GetDefaultFileData(kFile).value_or(""));
  if (config) return ValueOf(config->sdkKeys, key);
  QVPluginsLogs::LogFormat(
      "AdMediationConfig.GetConfigKeyFromDefaultConfigFile->>No Ad mediation config file present in build, "
      "FileName:{0}",
      kFile);
  return "";
}

std::string AdMediationConfig::GetConfigKeyFromAdConfigFile(const std::string& key) {
  constexpr const char* kFile = AdMediationManager::FILE_NAME_AD_CONFIG_KEYS;
  // Unlike the table, this file is a plain map from key to value.
  const auto keys = QVJsonHelper::Deserialize<std::map<std::string, std::string>>(
      GameBalancingPlugin::GetDefaultFileData(kFile).value_or(""));
  if (keys) return ValueOf(*keys, key);
  QVPluginsLogs::LogFormat(
      "AdMediationConfig.GetConfigKeyFromAdConfigFile->>No Ad config keys file present in build, FileName:{0}", kFile);
  return "";
}
