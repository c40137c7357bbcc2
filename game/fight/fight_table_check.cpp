// What the tables of the fight's rules must keep, beyond what their readers notice. Runs with the tests.
#include "engine/content/content_check.h"
#include "game/fight/critical_damage_system.h"
#include "game/fight/new_ai_settings.h"
#include "game/fight/rps_system.h"
#include "game/fight/speed_critical_data.h"
#include "game/robots/catalogue_records.h"
#include "game/robots/robots_info.h"
#include "game/state/utility_tables.h"

namespace {

/// The rows of one table of a sheet, whose first one is in that line.
template <class Table>
void CheckRows(ContentCheck& check, const Table& table, const std::string& sheet, int firstLine) {
  for (const auto& row : table) {
    const float sum = std::accumulate(row.begin(), row.end(), 0.0f);
    if (std::abs(sum - 100) > 0.01f)
      check.Complain(fmt::format("the row makes {} %, not 100", sum), {sheet, firstLine});
    ++firstLine;
  }
}

void CheckSheet(ContentCheck& check, const std::string& name) {
  NewAISettings settings;
  settings.name = "AIConfig/" + name + ".txt";
  const auto text = Utility::GetFileData(settings.name);
  if (!text) return check.Complain("this sheet of the computer's fighters is missing", {settings.name, 1});
  settings.aiDataFile = *text;
  check.Listen([&] { settings.ReadSheet(); });
  CheckRows(check, settings.AggressiveProbabilities, settings.name, 1);
  CheckRows(check, settings.DefensiveProbabilities, settings.name, 151);
  CheckRows(check, settings.AttackChoicesLP_HP_HPFar, settings.name, 311);
  CheckRows(check, settings.AttackChoicesCounterMove, settings.name, 314);
  CheckRows(check, settings.LPComboAttackChoices, settings.name, 369);
  CheckRows(check, settings.HPComboAttackChoices, settings.name, 379);
}

void CheckCriticalHits(ContentCheck& check) {
  std::vector<std::string> names{"critical_damage_LE", "critical_damage_TAG_0_01"};
  for (int tier = 0; tier < 5; ++tier) {
    for (int fight = 0; fight < 5; ++fight) names.push_back(fmt::format("critical_damage_{}F{}", tier, fight));
  }
  for (const std::string& name : names) {
    const std::string file = "critical_damage/" + name + ".txt";
    if (!Utility::GetFileData(file)) check.Complain("this table of critical hits is missing", {file, 1});
    check.Listen([&] { CriticalDamageSystem::Instance().ReadCriticalDamageData(file); });
  }
}

const ContentQuestions s_tables([](ContentCheck& check) {
  std::set<std::string> sheets{"AITutorial", "AINewPractice", "AINew"};
  CRobotsInfo::Instance().LoadNow();
  for (const auto& [key, robot] : CRobotsInfo::Instance().m_dictRobots) sheets.insert(robot.m_sAISheetName);
  for (const std::string& sheet : sheets) CheckSheet(check, sheet);
  CheckCriticalHits(check);
  check.Listen([] {
    SpeedCriticalData::Instance();
    RPSsystem::Instance();
    NewAISettings().ReadSpecialMoves();
  });
});

}  // namespace
