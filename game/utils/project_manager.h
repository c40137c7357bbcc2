#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/members.h"
#include "game/utils/device_information.h"

/// The ids of the games service of the phone's platform.
struct GPGSInfo {
  std::string ApplicationId, IOSClientId, WebClientId;
  void Describe(Members& m);
};

/// The configuration of the online services that is built into the game: its ids, and an address for each service.
/// Every plugin asks here; a service without an address counts as absent. It comes from the content file
/// "qv_game_info", and its addresses may begin with `kServicesHost` of engine/net/network.h.
class ProjectManager {
 public:
  std::string gameName;
  std::string gameIdAndroid, gameIdIOS, gameIdAmazon, gameIdTizen, gameIdTVOS;
  std::string platformIndependentGameId;
  std::string qvaCheckUrl, qvaSendUrlDefaultAndroid, qvaSendUrlDefaultiOS;
  std::string pricingToolUrl, pricingToolUrl_v2;
  std::string gameVariableApiUrl, inboxSystemUrl, abPluginUrl, qrCodeUrlDomain, redeemUrlDomain, countryUrl,
      newsFeedPluginUrl;
  std::string currencyUrl, tickerSystemUrl, androidProjectId, pushNotificationUrl, leaderboardUrl, liveEventsUrl;
  Plateform platform = Plateform::None;
  std::string facebookAppId, facebookAppName, facebookClientToken;
  /// Where the social network has its players' pictures: "/ID/picture" follows.
  std::string facebookPictureUrl;
  std::string baseCDNUrlForImages;
  std::optional<::GPGSInfo> GPGSInfo;
  void Describe(Members& m);

  /// Read at the first call that succeeds, with the device's platform, which must be known by then. Nothing when there
  /// is no configuration: callers then do without their service.
  static ProjectManager* GetInstance();
  static ProjectManager* Instance() { return GetInstance(); }
  /// The same from the given text, with the platform that it names.
  static ProjectManager* GetInstance(std::string_view jsonData);

  // These only read.
  static std::optional<ProjectManager> ReadJsonData();
  static std::optional<ProjectManager> ReadJsonData(std::string_view jsonData);
  static std::optional<ProjectManager> ReadJsonDataWithFilePath(const std::string& path);
  static std::string GetFileName();
  static std::string GetConfigDataFilePath();

  /// The game's id on this platform. Throws std::runtime_error without a platform, like GetDefaultUrlToSendQVA.
  std::string GameId() const;
  /// In lower case.
  std::string PlatformIndependentGameId() const;
  /// Where the plugins' analytics events go.
  std::string GetDefaultUrlToSendQVA() const;
  /// The last text that was read.
  const std::string& GetOriginalJsonData() const;
  /// Forgets the configuration, and with it this object; the next `GetInstance` reads it again.
  void Destroy();
};
