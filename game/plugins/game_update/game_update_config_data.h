#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/members.h"

/// A newer version of the game that is on offer, as the game variable "forceUpdateConfig" describes it: who gets it,
/// where, and whether the player may skip it.
struct GameUpdateConfigData {
  std::string CurrentBuildVersion;  ///< this one's
  std::string NewVersion;
  std::string AppStoreUrlAndroid, AppStoreUrlIOS, AppStoreUrlAmazon;
  bool IsVersionChanged = false;  ///< this device is to get the offer; worked out, whatever the variable says
  bool IsForceUpdate = false;
  bool IsSDKEnable = false;                  ///< without it there are no offers at all
  std::vector<std::string> EligibleCountry;  ///< empty: all
  std::vector<std::string> ExcludedVersions;

  GameUpdateConfigData();
  void Describe(Members& m);

  /// What does not parse is an empty offer.
  static GameUpdateConfigData ParseGameUpdateConfigData(std::string_view text);
  /// The page of the store that this device uses; empty when there is none.
  std::string AppStoreUrl() const;
  /// The player skips this version, or does not any more.
  void SetSkipUpdateValue(bool isSkipped) const;
  static bool IsVersionSkipped(const std::string& version);

 private:
  bool CheckForVersionChanged();

  std::string DeviceCountry;
};
