#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/ordered_map.h"
#include "game/plugins/ads/ad_request_info.h"

/// Who gets ads at all: countries are sorted into tiers, and each tier says how long the game must be installed, how
/// much the player may have spent, and how much experience he needs. All is by the names of tiers, "TIER_1" or
/// "OTHERS"; what a tier lacks holds from "OTHERS".
struct TierWiseAdMonetizationConfig {
  NAMED_ENUM_IN_CLASS(Tier, TIER_1, TIER_2, TIER_3, TIER_4, TIER_5, TIER_6, TIER_7, TIER_8, TIER_9, TIER_10, OTHERS)

  struct Range {
    std::optional<int> min, max;
    void Describe(Members& m) { m("min", min)("max", max); }
  };
  /// Names of countries, in any letter case. One that stands in two tiers belongs to the first.
  using Countries = OrderedMap<std::vector<std::string>>;

  Countries countriesTierForRewardedAds, countriesTierForInterstitialAds;
  OrderedMap<int> minDaysToShowRewardedAds, minDaysToShowInterstitialAds;  ///< since the first start
  OrderedMap<int> minUserXPToShowRewardedAds, minUserXPToShowInterstitialAds;
  /// Below the range all ads are shown, within it rewarded videos only, above it none.
  OrderedMap<Range> paidUserRangeToShowAds;

  void Describe(Members& m);

  bool IsTierConditionsSatisfied(int spendAmount, AdType adType, int userXP) const;
  Tier GetUserTierBasedOnCountry(AdType adType) const;
  bool IsMinDaysExpiredToShowAds(Tier tier, AdType adType) const;
  bool CanShowAdToPaidUsers(AdType adType, Tier tier, int spendAmount) const;
  bool IsMinXPLevelExpiredToShowAds(Tier tier, AdType adType, int userXP) const;

  /// Only the first call counts.
  static void SetFirstLaunchDate();
  /// The name by which tiers and daily caps know the player's country. Empty when nobody knows.
  static std::string PlayerCountry();
};
