#include "game/plugins/game_update/qv_game_update_manager.h"

#include "device/web_pages.h"
#include "game/plugins/game_balancing/game_balancing_plugin.h"
#include "game/utils/debug.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/qv_player_pref.h"

const GameUpdateConfigData& QVGameUpdateManager::CheckForGameUpdate() {
  configData.reset();
  const std::string text = GameBalancingPlugin::GetVariableValue("forceUpdateConfig").value_or("");
  if (!text.empty()) {
    QVPluginsLogs::Log("QVGameUpdateManager.ParseConfigFile()->>Data Received: " + text);
    configData = GameUpdateConfigData::ParseGameUpdateConfigData(text);
  }
  if (!configData) configData.emplace();
  return *configData;
}

void QVGameUpdateManager::SetSkipUpdateState(bool isSkipped) {
  if (configData) configData->SetSkipUpdateValue(isSkipped);
}

std::string QVGameUpdateManager::GetSkipUpdateState() { return QVPlayerPref::GetString(kSkippedVersion, ""); }

void QVGameUpdateManager::OpenAppStore() {
  const std::string url = configData ? configData->AppStoreUrl() : "";
  if (url.empty()) {
    QVPluginsLogs::Log("QVGameUpdateManager.OpenAppStore()->>Not Supportted to Current Platform, or url is empty");
    return;
  }
  OpenWebPage(url);
}
