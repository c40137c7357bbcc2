#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "game/plugins/game_update/game_update_texts.h"

class Picture;

/// A newer version of the game that is on offer, as the game variable "forceUpdateConfig" describes it: who gets it,
/// where, and whether the player may skip it. Texts and pictures for a popup come only with the check that waits for
/// them, see QVGameUpdateManager.
struct GameUpdateConfigData {
  std::string CurrentBuildVersion;  ///< this one's
  std::string NewVersion;
  std::string AppStoreUrlAndroid, AppStoreUrlIOS, AppStoreUrlAmazon;
  bool IsVersionChanged = false;  ///< this device is to get the offer; worked out, whatever the variable says
  bool IsForceUpdate = false;
  bool IsSDKEnable = false;                  ///< without it there are no offers at all
  std::vector<std::string> EligibleCountry;  ///< empty: all
  std::vector<std::string> ExcludedVersions;
  std::string LocalizationFileUrl;  ///< of the table of texts
  OrderedMap<std::string> Images;   ///< their addresses by names

  GameUpdateConfigData();
  void Describe(Members& m);

  /// What does not parse is an empty offer, and one that nobody gets.
  static GameUpdateConfigData ParseGameUpdateConfigData(std::string_view text);
  /// The page of the store that this device uses; empty when there is none.
  std::string AppStoreUrl() const;
  /// The player skips this version, or does not any more.
  void SetSkipUpdateValue(bool isSkipped) const;
  static bool IsVersionSkipped(const std::string& version);

  std::string GetLocalizedValueForKey(const std::string& key, const std::string& defaultValue) const {
    return m_texts.Find(key, defaultValue);
  }
  /// The first one, or that of a name. Nothing when it isn't downloaded.
  std::shared_ptr<Picture> GetImage() const;
  std::shared_ptr<Picture> GetImage(const std::string& name, bool shouldCompress = true) const;
  /// Gets texts and pictures; without them the offer is not made. The callback is told the finished offer.
  static Routine Complete(GameUpdateConfigData offer, std::function<void(const GameUpdateConfigData&)> callback);

 private:
  bool CheckForVersionChanged();

  GameUpdateTexts m_texts;
  std::string DeviceCountry;
};
