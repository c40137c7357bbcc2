#include "game/robots/robot_info.h"

#include "engine/core/log.h"
#include "game/robots/robots_info.h"
#include "game/state/player_pref_data.h"

namespace {

/// Null only without a catalogue.
const CRobot* InCatalogue(const std::string& robotName) {
  const CRobotsInfo& catalogue = CRobotsInfo::Instance();
  const bool isStock = CRobotsInfo::IsLegendRobot(robotName);
  if (const CRobot* robot = catalogue.GetRobotInfo(isStock ? robotName : "custom", eLeague::BRONZE)) return robot;
  LogError("The catalogue has no robot {}: vantor fights in its place", robotName);
  return catalogue.GetRobotInfo("vantor", eLeague::BRONZE);
}

}  // namespace

RobotInfo::RobotInfo(const std::string& robotName)
    : BaseRobotInfo(robotName),
      m_objRobotInfo(InCatalogue(robotName)),
      m_bIsCustomRobot(robotName.find("custom_robot") != std::string::npos),
      m_objRobotStats(PlayerPrefData::LoadRobotStatsInfo(robotName)),
      m_objRobotColorPackInfo(robotName) {
  if (!m_bIsCustomRobot) m_strRobotDisplayName = robotName;
  if (m_objRobotInfo && CRobotsInfo::IsLegendRobot(robotName)) {
    m_objBaseAPS = m_objRobotInfo->GetUpgradeStageInfo(eUpgradeStage::Base).m_objStageAps;
  }
}

int RobotInfo::MyTier() const {
  return m_bIsOverrideAPS || !m_objRobotInfo ? m_eOverrideTier : static_cast<int>(m_objRobotInfo->m_eLeague);
}

void RobotInfo::SetOverriddenAPS(const APS& aps, int tier) {
  m_objAPS = aps;
  m_eOverrideTier = tier;
  m_bIsOverrideAPS = true;
}
void RobotInfo::ResetUpgradeBasedAPS() {
  m_objAPS = m_objBaseAPS;
  m_bIsOverrideAPS = false;
  m_eOverrideTier = MyTier();
}
