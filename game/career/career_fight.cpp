#include "game/career/career_fight.h"

#include "game/robots/built_robots.h"
#include "game/robots/robot_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

void OpponentSettings::Read(const TableLine& line, size_t strength, size_t ability) {
  m_AI_A = line.FloatOrZero(strength);
  m_AI_P = line.FloatOrZero(strength + 1);
  m_AI_S = line.FloatOrZero(strength + 2);
  m_spLevel = line.SavedEnum<eSP_LEVEL>(strength + 3);
  m_eAbility = line.SavedEnum<eRobotAbility>(ability);
  m_abilityVal = line.Text(ability + 1);
}

APS OpponentSettings::Strength() const { return {m_AI_A, m_AI_P, m_AI_S}; }

void OpponentSettings::ApplyTo(RobotInfo& robot) const {
  robot.SetBaseAps(Strength());
  robot.eSpLevel = m_spLevel;
  robot.m_eRobotAbility = m_eAbility;
  robot.m_RobotAbilityValues.LoadValues(m_abilityVal, m_eAbility);
}

bool IsBuiltRobotCode(std::string_view name) { return Globals::StartsWith(name, "CR"); }

std::shared_ptr<RobotInfo> CareerFight::MakeOpponent(int tier) const {
  std::shared_ptr<RobotInfo> robot;
  if (IsBuiltRobotCode(m_OpponentRobot)) {
    robot = Globals::GenerateCustomRobot(static_cast<eTier>(tier), m_OpponentRobot);
  }
  if (!robot) robot = std::make_shared<RobotInfo>(m_strRobotName);
  ApplyTo(*robot);
  return robot;
}
