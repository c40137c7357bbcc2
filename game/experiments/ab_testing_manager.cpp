#include "game/experiments/ab_testing_manager.h"

#include <sstream>

#include "engine/core/text.h"
#include "game/loading/upper_start.h"
#include "game/state/labels/globals_text.h"
#include "game/state/upper_game.h"
#include "game/state/utility_tables.h"
#include "game/utils/debug.h"
#include "game/utils/qv_json_helper.h"

namespace {

constexpr const char* kTable = "ABtesting/ABTestingConfig.txt";
constexpr const char* kVariables = "Gamevariables/gamevariables.json";

ABTestingManager& Tests() { return ABTestingManager::Instance(); }

const bool s_answers = (
    UpperStart::StartABTests = [] { Tests().Init(); }, UpperStart::ReadABTests = [] { Tests().LoadGameVariables(); },
    UpperGame::IsABTestingInitialized = [] { return Tests().isIntialised(); },
    UpperGame::GetExperimentPath = [](const std::string& path) { return Tests().GetExperimentPath(path); },
    UpperGame::GetExperimentVariable = [](const std::string& key) { return Tests().GetGameVariables(key); }, true);

}  // namespace

void ABTestingData::Describe(Members& m) { m("_Key", _Key)("_Value", _Value); }

ABTestingManager& ABTestingManager::Instance() {
  static ABTestingManager instance;
  return instance;
}

void ABTestingManager::Init() {
  ReadConfigData();
  _isIntalised = true;
}

/// An experiment and a path in each line. Only a "#" at its very beginning makes it a comment.
void ABTestingManager::ReadConfigData() {
  std::istringstream table(Utility::GetFileData(kTable, true).value_or(""));
  m_ConfigData.clear();
  for (std::string line; std::getline(table, line);) {
    if (Trimmed(line).empty() || line.starts_with('#')) continue;
    std::vector<std::string> fields = Globals::Split(line, ',');
    fields.resize(2);
    m_ConfigData.push_back({fields[0], fields[1]});
  }
  if (QVPluginsLogs::DebugLogEnabled()) PrintAbTestingConfigData();
}

void ABTestingManager::LoadGameVariables() {
  const std::string json = Utility::GetFileData(kVariables).value_or("");
  QVPluginsLogs::Log("Gamevariable Content = " + (json.empty() ? "Null" : json));
  if (!m_DictGameVariables) m_DictGameVariables = QVJsonHelper::Deserialize<std::vector<ABTestingData>>(json);
  if (!m_DictGameVariables) return QVPluginsLogs::Log("Gamevariable m_DictGameVariables == null");
  PrintGameVariable();
}

std::string ABTestingManager::GetExperimentPath(const std::string& localPath) const {
  const auto test = std::ranges::find(m_ConfigData, localPath, &ABTestingData::_Value);
  return test == m_ConfigData.end() ? "" : GetFilePathForExperiment(test->_Key);
}

std::string ABTestingManager::GetGameVariables(const std::string& key) const {
  if (!m_DictGameVariables) return "";
  const auto variable = std::ranges::find(*m_DictGameVariables, key, &ABTestingData::_Key);
  return variable == m_DictGameVariables->end() ? "" : variable->_Value;
}

void ABTestingManager::PrintAbTestingConfigData() const {
  QVPluginsLogs::Log("---ABTesting Config Data---");
  for (const ABTestingData& test : m_ConfigData) {
    QVPluginsLogs::Log("Key : " + test._Key);
    QVPluginsLogs::Log("Path : " + test._Value);
  }
}

void ABTestingManager::PrintGameVariable() const {
  QVPluginsLogs::Log("---Gamevariable Config Data---");
  for (const ABTestingData& variable : *m_DictGameVariables) {
    QVPluginsLogs::Log(fmt::format("Gamevariable Key = {} ,Value= {}", variable._Key, variable._Value));
  }
}
