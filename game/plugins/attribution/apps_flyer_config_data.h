#pragma once
#include <optional>
#include <string>

#include "engine/core/members.h"

namespace QVPlugins {

/// What `QVAppsFlyer` starts with: the game's account at the attribution service, and what the player allows.
struct AppsFlyerConfigData {
  std::optional<std::string> AppsFlyerDevKey;
  std::optional<std::string> IOSAppId;
  std::string UserId = {};  ///< may be empty
  /// The law protects this player: the two consents count.
  bool IsGDPRApplicable = false;
  bool HasConsentForDataUsage = false;
  bool HasConsentForAdsPersonalization = false;
  /// The account alone.
  void Describe(Members& m);

  /// The account of the build's configuration, and what the player has said when he was asked about advertisements.
  static AppsFlyerConfigData FromServiceConfig();
  static std::optional<AppsFlyerConfigData> DeserializeFromJson(const std::string& text);
  /// For logs: without the key.
  std::string ToString() const;
};

}  // namespace QVPlugins
