// Rules for single robots, which are known by pieces of their names.
#include "game/robots/built_robots.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/upper_game.h"

bool Globals::IsCopyOfPlayerRobot(const RobotInfo& robot) {
  return FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::TOURNAMENT && playerRobot &&
         !playerRobot->m_bIsCustomRobot && isNotHaveByorParts(playerRobot->m_strRobotName) &&
         UpperGame::IsItVorivFight() && robot.m_strRobotName != playerRobot->m_strRobotName;
}

const std::string& Globals::OwnerOfMove(const RobotInfo& robot, eCustomRobotAnimTypes move) {
  if (IsCopyOfPlayerRobot(robot)) return playerRobot->m_strRobotName;
  const bool isBuilt = robot.m_bIsCustomRobot && robot.CustomRobotData;
  return isBuilt ? robot.CustomRobotData->m_custom_robot_anim_info.at(static_cast<size_t>(move)) : robot.RobotName();
}

const std::string& Globals::GivenNameOf(const RobotInfo& robot) {
  const bool isBuilt = robot.m_bIsCustomRobot && robot.CustomRobotData;
  return isBuilt ? robot.CustomRobotData->m_custom_robot_display_name : robot.RobotName();
}

bool Globals::IsPromoRobot(std::string_view /*name*/) { return false; }

bool Globals::isNotHaveByorParts(std::string_view robotName) {
  static constexpr std::string_view kWithoutParts[] = {
      "ravelin",  "skelder",   "selkhorn",         "velkanor",    "harrowgate",  "pyrrhon",  "vexmoor",
      "zozav",    "zerog",     "anubis",           "pulsewright", "highvoltage", "vesuvius", "chiller",
      "gemstone", "ironchord", "morvath",          "grenholm",    "tundrel",     "quantum",  "ormund",
      "ruvuzod",  "corvane",   "halloweenkordath", "hexleygold",
  };
  return std::any_of(std::begin(kWithoutParts), std::end(kWithoutParts),
                     [&](std::string_view piece) { return robotName.find(piece) != robotName.npos; });
}
