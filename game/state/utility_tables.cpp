#include "game/state/utility_tables.h"

#include "game/plugins/internet/qv_internet.h"
#include "game/plugins/plugins_manager.h"
#include "game/state/labels/globals_text.h"
#include "game/state/upper_game.h"
#include "game/utils/debug.h"

std::optional<std::string> Utility::GetFileData(const std::string& path, bool bypassExperimentPath) {
  const std::string replacement =
      bypassExperimentPath || !UpperGame::IsABTestingInitialized() ? "" : UpperGame::GetExperimentPath(path);
  if (replacement.empty()) return PluginsManager::GetFileData(path);
  QVPluginsLogs::Log("ExperimentPath = " + replacement);
  return PluginsManager::GetFileData(replacement);
}

std::string Utility::GetVariableValue(const std::string& key) {
  const std::string replacement = UpperGame::GetExperimentVariable(key);
  return replacement.empty() ? PluginsManager::GetVariableValue(key).value_or("") : replacement;
}

bool Utility::IsVariableOn(const std::string& key) {
  const std::string value = GetVariableValue(key);
  return value == "1" || Globals::Equals(value, "true");
}

bool Utility::CheckInternetConnection() { return QVInternet::Instance()->IsInternetConnected(); }
