#include "game/online/globals_online.h"

#include "game/backend/backend_settings.h"
#include "game/online/qv_server_layer.h"
#include "game/plugins/plugins_manager.h"
#include "game/state/globals.h"
#include "game/state/labels/utility_text.h"
#include "game/state/utility_tables.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"

static std::string VariableOr(const char* name, const std::string& otherwise) {
  const std::string value = Utility::GetVariableValue(name);
  return value.empty() ? otherwise : value;
}

void Globals::QV_AsyncConfigureSettings() {
  namespace Debug = QVUtils::Diagnostics::Debug;
  const BackendSettings& backend = BackendSettings::Get();
  QV_ServerLayer& layer = QV_ServerLayer::Instance();
  layer.QV_DeviceID = DeviceInfoManager::GetDeviceUniqueIdentifier();
  layer.QV_GameID = PluginsManager::gameId;
  layer.QV_Version = Utility::GetAPKVersion();
  Debug::Log("QV_ServerLayer.QV_DeviceID : " + layer.QV_DeviceID);
  Debug::Log("QV_ServerLayer.QV_GameID : " + layer.QV_GameID);
  Debug::Log("QV_ServerLayer.QV_Version : " + layer.QV_Version);
  layer.AppId = backend.applicationId;
  layer.SecretKey = backend.secret;
  layer.GlobalLeaderboardId = backend.globalLeaderboard;

  layer.IsUsingRunningLeagues_QV = layer.IsUsingUpcomingLeagues_QV = true;
  const std::string sandbox = backend.sandboxLeagueHost + "/qvgamesapi/";
  layer.RunningLeaguesUrl_QV_Sandbox = sandbox + "fetchRunningLeague3.0";
  layer.UpcomingLeaguesUrl_QV_Sandbox = sandbox + "fetchUpcomingLeague3.0";
  layer.CompletedLeaguesUrl_QV_Sandbox = sandbox + "fetchExpiredLeague3.0";
  const std::string live = VariableOr("FN_LEAGUE_BASE_URL", backend.productionLeagueHost + "/qvgamesapi/");
  layer.RunningLeaguesUrl_QV_Live = live + VariableOr("FN_URL_LEAGUES_RUNNING", "fetchRunningLeague2.0");
  layer.UpcomingLeaguesUrl_QV_Live = live + VariableOr("FN_URL_LEAGUES_UPCOMING", "fetchUpcomingLeague2.0");
  layer.CompletedLeaguesUrl_QV_Live = live + VariableOr("FN_URL_LEAGUES_COMPLETED", "fetchExpiredLeague2.0");

  layer.IsSandbox = IsFNSandboxOn;
  layer.IsAutoSyncTime = true;
  layer.AutoSyncDuration = 300;
  layer.IsWalletEnabled = layer.IsChatEnabled = layer.IsGiftingEnabled = false;
  layer.DisplayNameSetting = QV_ServerLayer::DisplayName::FirstName;
}
