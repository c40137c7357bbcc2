#include "game/robots/robot_rules.h"

#include "game/robots/owned_robots_info.h"
#include "game/robots/robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/upper_game.h"

static const bool s_answers = [] {
  UpperGame::HasSacredRage = [](const std::string& robotName) {
    const CRobot* robot = CRobotsInfo::Instance().GetRobotInfo(robotName, eLeague::BRONZE);
    return robot && robot->m_eAbility == eRobotAbility::SacredRage;
  };
  return true;
}();

APS Globals::GetAPSFromRank(float rank) {
  return {rank * kStrengthOfRank[0], rank * kStrengthOfRank[1], rank * kStrengthOfRank[2]};
}

APS Globals::GetAPSFromRank(float rank, const RobotInfo& robot) {
  constexpr float kFiner = 1000;  // than whole ranks
  const CRobot* stock =
      robot.m_bIsCustomRobot ? nullptr : CRobotsInfo::Instance().GetRobotInfo(robot.m_strRobotName, eLeague::BRONZE);
  const APS own = stock ? stock->GetUpgradeStageInfo(eUpgradeStage::Base).m_objStageAps * kFiner : APS(0, 0, 0);
  return own.Rank() > 0 ? own * (rank / static_cast<float>(own.Rank())) : GetAPSFromRank(rank);
}

void Globals::SetSheet(RobotInfo& robot, const std::string& sheet) {
  if (!robot.m_objRobotInfo) return;
  const auto own = std::make_shared<CRobot>(*robot.m_objRobotInfo);
  own->m_sAISheetName = sheet;
  robot.m_objRobotInfo = own;
}

eElement Globals::ElementOf(const RobotInfo& robot) {
  return robot.CustomRobotData ? robot.CustomRobotData->IsAnyPartElement() : eElement::NONE;
}

bool Globals::IsAllRobotOwned(std::span<const std::string> robots) {
  return std::ranges::all_of(robots,
                             [](const std::string& robot) { return COwnedRobotsInfo::Instance().IsRobotOwned(robot); });
}
