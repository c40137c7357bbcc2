#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/plugins/ads/ad_monetization_manager.h"
#include "game/plugins/ads/ad_request_info.h"
#include "game/plugins/ads/qv_ad_placement.h"
#include "game/plugins/ads/tier_wise_ad_monetization_config.h"

/// Which ads there are, for whom and how often: the table qv_ad_mediation_config.txt. One is loaded at a time; without
/// one there are no ads.
struct AdMediationConfig {
  static constexpr int kUsualSafeAge = 13;

  // ---- Networks, by the names in AdSdk ----
  bool shouldDisableAdSdksForAllCountries = false;
  std::vector<std::string> enabledAdSdk;
  std::vector<std::string> defaultSdkOrderForVideoRewardAds, defaultSdkOrderForInterstitialAds;
  /// Keys and ids that the networks gave to this game.
  std::map<std::string, std::string> sdkKeys;

  // ---- Countries, by their codes as the country service writes them ----
  /// Ads are on there, whatever the second list says.
  std::vector<std::string> enabledCountryList, disabledCountryList;
  // By network. One with a list of its own is on only there.
  std::map<std::string, std::vector<std::string>> enableAdSdkForCountry, disableAdSdkForCountry;

  // ---- Children ----
  int safeAgeForChildren = kUsualSafeAge;                 ///< who is younger counts as a child
  std::vector<std::string> sdkNotAllowedForChildrenList;  ///< in lower case

  // ---- How often ----
  std::optional<AdMonetizationKeys> adMonetizationKeys;
  TierWiseAdMonetizationConfig tierWiseAdMonetizationConfig;
  std::vector<QVAdPlacement> placements;

  void Describe(Members& m);

  /// Takes the place of the one before, also when the text can't be read.
  static void Initialize(const std::string& text);
  /// Null when none is loaded.
  static const AdMediationConfig* GetInstance();

  /// In any letter case. Null for one that the table doesn't have.
  const QVAdPlacement* GetPlacementInfo(const std::string& name) const;
  const std::vector<std::string>& GetDefaultSdkOrder(AdType adType) const;
  bool IsSDKNotEnabledForChildren(AdSdk sdk, float age) const;
  bool IsSDKEnabledForCountry(AdSdk sdk) const;

  /// From the loaded table, the one of the build, or the build's qv_ad_config_keys.txt: the first that has it.
  static std::string GetConfigKeyForSDK(const std::string& key, const std::string& defaultValue = "");

 private:
  static std::optional<AdMediationConfig> CreateInstance(const std::string& text);
  static std::string GetConfigKeyFromDefaultConfigFile(const std::string& key);
  static std::string GetConfigKeyFromAdConfigFile(const std::string& key);
};
