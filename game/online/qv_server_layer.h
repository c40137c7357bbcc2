#pragma once
#include <string>

#include "engine/core/enum_names.h"

namespace Fenwright {
class FNManager;
}

/// How the game uses the online services: where they are, which of them, how often. The game sets this up before it
/// makes the facade; the defaults come from content/HalvaneGamesData/backend.json.
class QV_ServerLayer {
 public:
  /// Which name of a player is shown.
  NAMED_ENUM_IN_CLASS(DisplayName, UserName, FirstName, FirstName_LastName, Email, Default, Max)

  static QV_ServerLayer& Instance();
  /// Makes the backend's manager and fills in what tells this installation from others. Once; not while switched off.
  static void Init();

  /// The backend's manager, made if need be, with these settings.
  Fenwright::FNManager& CreateFNManager();

  bool IsEnabled = true;
  std::string AppId;
  std::string SecretKey;  ///< never to be logged
  bool IsSandbox = true;  ///< else production

  // The server that lists the leagues, and the one that tells the time when the backend can't.
  std::string RunningLeaguesUrl_QV_Sandbox, RunningLeaguesUrl_QV_Live;
  std::string UpcomingLeaguesUrl_QV_Sandbox, UpcomingLeaguesUrl_QV_Live;
  std::string CompletedLeaguesUrl_QV_Sandbox, CompletedLeaguesUrl_QV_Live;
  std::string CurrentTimeUrl_QV;
  std::string TokenInfoUrl;  ///< tells how long a key of the games services is good
  const std::string& RunningLeaguesUrl_QV() const;
  const std::string& UpcomingLeaguesUrl_QV() const;
  const std::string& CompletedLeaguesUrl_QV() const;
  /// Whether that server decides which leagues the game shows.
  bool IsUsingRunningLeagues_QV = true, IsUsingUpcomingLeagues_QV = true, IsUsingCompletedLeagues_QV = true;

  std::string GlobalLeaderboardId;
  std::string QV_GameID, QV_DeviceID, QV_Version;

  int NotificationPollInterval = 120;  ///< seconds
  int NotificationPollMsgLimit = 50;   ///< messages in one poll
  bool IsAutoSyncTime = true;
  int AutoSyncDuration = 300;  ///< seconds
  DisplayName DisplayNameSetting = DisplayName::FirstName;
  bool IsChatEnabled = false;
  bool IsGiftingEnabled = false;
  bool IsWalletEnabled = true;

 private:
  QV_ServerLayer();
};
