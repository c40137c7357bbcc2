#include "game/robots/abilities/custom_robot_ability_values.h"

#include "game/state/table_lines.h"

const CustomRobotAbilityValues& CustomRobotAbilityValues::Instance() {
  static const CustomRobotAbilityValues instance;
  return instance;
}

CustomRobotAbilityValues::CustomRobotAbilityValues() {
  constexpr const char* kTable = "parts_info/byor_abilities_values.txt";
  ReadTable(kTable, [this](const TableLine& line) {
    const eRobotAbility ability = line.Enum<eRobotAbility>(0);
    ByLeague values;
    for (size_t league = 0; league < values.size(); ++league) values[league] = line.Float(league + 1);
    if (ability == eRobotAbility::Custom_Increased_HP) m_IncreasedHP = values;
    if (ability == eRobotAbility::Custom_Increased_Damage) m_IncreasedDamage = values;
    if (ability == eRobotAbility::Custom_Increased_SP_Damage) m_IncreasedSPDamage = values;
  });
}
