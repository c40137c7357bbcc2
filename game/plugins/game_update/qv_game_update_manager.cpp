/*
 * Holds the last offer in `configData`, which the skip and the store page then work on. The first
 * check answers at once from the game variable; the second starts a routine and puts its finished
 * offer there later. Without a check before them, SetSkipUpdateState and OpenAppStore have nothing
 * to act on.
 */
#include "game/plugins/game_update/qv_game_update_manager.h"

#include "device/web_pages.h"
#include "game/plugins/game_balancing/game_balancing_plugin.h"
#include "game/utils/debug.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/qv_unity_manager.h"

const GameUpdateConfigData& QVGameUpdateManager::CheckForGameUpdate() {
  configData.reset();
  const std::string text = GameBalancingPlugin::GetVariableValue("forceUpdateConfig").value_or("");
  if (!text.empty()) {
    QVPluginsLogs::Log("QVGameUpdateManager.ParseConfigFile()->>Data Received: " + text);
    configData = GameUpdateConfigData::ParseGameUpdateConfigData(text);
  }
  if (!configData) configData.emplace();
  // The reference is to the shared record: the next check replaces what it shows.
  return *configData;
}

void QVGameUpdateManager::CheckForGameUpdate(std::function<void(const GameUpdateConfigData&)> callback) {
  const std::string text = Util::ReadFileFromResourceFolder("force_update_data").value_or("");
  configData = text.empty() ? GameUpdateConfigData() : GameUpdateConfigData::ParseGameUpdateConfigData(text);
  configData->IsVersionChanged = false;  // until all is there
  if (text.empty()) {
    if (callback) callback(*configData);
    return;
  }
  const auto onComplete = [callback = std::move(callback)](const GameUpdateConfigData& offer) {
    // Also replaces the result of a check by the variables that ran in the meantime.
    configData = offer;
    if (callback) callback(offer);
  };
  // The routine gets a copy, so a new check may replace configData while it waits.
  QVUnityManager::unityManager->StartRoutine(GameUpdateConfigData::Complete(*configData, onComplete));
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
