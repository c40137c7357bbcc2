/*
 * Holds the settings of the online services and carries them over to the backend's manager. The
 * constructor takes addresses and keys from BackendSettings, the game may then change the public
 * members, and Init or CreateFNManager copies them into FNManager. A later change reaches the
 * manager only when CreateFNManager runs again.
 */
#include "game/online/qv_server_layer.h"

#include "engine/core/object.h"
#include "game/backend/backend_settings.h"
#include "game/backend/fn_manager.h"
#include "game/online/stored_login.h"
#include "game/plugins/plugins_manager.h"
#include "game/state/globals.h"
#include "game/state/labels/utility_text.h"
#include "game/utils/device_info_manager.h"

using Fenwright::FNManager;

QV_ServerLayer& QV_ServerLayer::Instance() {
  // Built on the first call, which is also when the backend settings are read; later calls return
  // the same object.
  static QV_ServerLayer settings;
  return settings;
}

QV_ServerLayer::QV_ServerLayer() {
  const BackendSettings& backend = BackendSettings::Get();
  AppId = backend.applicationId;
  SecretKey = backend.secret;
  GlobalLeaderboardId = backend.globalLeaderboard;
  CurrentTimeUrl_QV = backend.timeHost + "/ServerTime/currentTimeGMT.php";
  TokenInfoUrl = backend.tokenHost + "/oauth2/v1/tokeninfo";
  // The paths begin with a slash, so a host has to come without one at its end.
  const auto setAddresses = [](const std::string& host, std::string& running, std::string& upcoming,
                               std::string& completed) {
    running = host + "/qvgamesapi/fetchRunningLeague2.0";
    upcoming = host + "/qvgamesapi/fetchUpcomingLeague2.0";
    completed = host + "/qvgamesapi/fetchCompletedLeague2.0";
  };
  setAddresses(backend.sandboxLeagueHost, RunningLeaguesUrl_QV_Sandbox, UpcomingLeaguesUrl_QV_Sandbox,
               CompletedLeaguesUrl_QV_Sandbox);
  setAddresses(backend.productionLeagueHost, RunningLeaguesUrl_QV_Live, UpcomingLeaguesUrl_QV_Live,
               CompletedLeaguesUrl_QV_Live);
}

void QV_ServerLayer::Init() {
  QV_ServerLayer& settings = Instance();
  // An existing manager ends the call as well, so the poll settings and the ids below are set only
  // if Init is what makes the manager.
  if (!settings.IsEnabled || FNManager::instance) return;
  FNManager& manager = settings.CreateFNManager();
  manager.notification_poll_interval = settings.NotificationPollInterval;
  manager.notification_msg_limit = settings.NotificationPollMsgLimit;
  settings.QV_DeviceID = DeviceInfoManager::GetDeviceUniqueIdentifier();
  settings.QV_GameID = PluginsManager::gameId;
  settings.QV_Version = Utility::GetAPKVersion();
}

FNManager& QV_ServerLayer::CreateFNManager() {
  // The line after this one dereferences the instance, so adding the component must have set it by
  // then.
  if (!FNManager::instance) Object::Make("FNManager")->Add<FNManager>();
  FNManager& manager = *FNManager::instance;
  manager.app_id = AppId;
  manager.secret_key = SecretKey;
  manager.device_key = StoredLogin::DeviceKey();
  manager.env = IsSandbox ? Fenwright::ENVIRONMENT::SANDBOX : Fenwright::ENVIRONMENT::PRODUCTION;
  manager.debug_output = Globals::isDebugLogOn || IsSandbox;
  manager.runtimePlatform = Fenwright::FNRuntimePlatform::GOOGLE_ANDROID;
  return manager;
}

// Chosen anew at each call: after a change of IsSandbox the next call gives the other address,
// while the manager keeps its environment until CreateFNManager runs.
const std::string& QV_ServerLayer::RunningLeaguesUrl_QV() const {
  return IsSandbox ? RunningLeaguesUrl_QV_Sandbox : RunningLeaguesUrl_QV_Live;
}
const std::string& QV_ServerLayer::UpcomingLeaguesUrl_QV() const {
  return IsSandbox ? UpcomingLeaguesUrl_QV_Sandbox : UpcomingLeaguesUrl_QV_Live;
}
const std::string& QV_ServerLayer::CompletedLeaguesUrl_QV() const {
  return IsSandbox ? CompletedLeaguesUrl_QV_Sandbox : CompletedLeaguesUrl_QV_Live;
}
