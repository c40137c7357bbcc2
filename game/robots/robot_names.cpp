// Rules for single robots, which are known by pieces of their names.
#include "game/robots/built_robots.h"
#include "game/robots/robot_info.h"
#include "game/robots/robots_info.h"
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
  const auto& built = robot.CustomRobotData;
  return built ? built->m_custom_robot_anim_info.at(static_cast<size_t>(move)) : robot.RobotName();
}

const std::string& Globals::OwnerOfHead(const RobotInfo& robot) {
  constexpr auto kHead = static_cast<size_t>(eBodyPartType::HEAD);
  const auto& built = robot.CustomRobotData;
  return built ? built->m_custom_robot_part_info[kHead] : robot.RobotName();
}

const std::string& Globals::GivenNameOf(const RobotInfo& robot) {
  const auto& built = robot.CustomRobotData;
  return built ? built->m_custom_robot_display_name : robot.RobotName();
}

bool Globals::IsPromoRobot(std::string_view /*name*/) { return false; }

bool Globals::isNotHaveByorParts(std::string_view robotName) {
  static constexpr std::string_view kNotInCatalogue[] = {"corvane", "halloweenkordath", "hexleygold"};
  const auto isPiece = [&](std::string_view piece) { return robotName.find(piece) != robotName.npos; };
  if (std::ranges::any_of(kNotInCatalogue, isPiece)) return true;
  const CRobotsInfo& catalogue = CRobotsInfo::Instance();
  return std::ranges::any_of(catalogue.m_robot_info, [&](const auto& robot) {
    return isPiece(robot.first) &&
           !catalogue.m_dictParts.Has(CPart::Key(robot.first, eBodyPartType::HEAD, eLeague::BRONZE));
  });
}
