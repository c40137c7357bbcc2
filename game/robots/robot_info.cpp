#include "game/robots/robot_info.h"

#include "engine/core/log.h"
#include "game/robots/robots_info.h"
#include "game/state/save/player_pref_data.h"

namespace {

std::shared_ptr<const CRobot> InCatalogue(const std::string& robotName) {
  const std::string record = CRobotsInfo::IsLegendRobot(robotName) ? robotName : "custom";
  const CRobot* robot = CRobotsInfo::Instance().GetRobotInfo(record, eLeague::BRONZE);
  if (!robot) LogError("The catalogue has no robot {}: {} has no strength and no behaviour", record, robotName);
  return {std::shared_ptr<void>(), robot};  // the catalogue keeps it for ever
}

}  // namespace

RobotInfo::RobotInfo(const std::string& robotName)
    : BaseRobotInfo(robotName),
      m_objRobotInfo(InCatalogue(robotName)),
      m_bIsCustomRobot(robotName.find("custom_robot") != std::string::npos),
      m_objRobotColorPackInfo(robotName) {
  ReadRobotStats();
  if (!m_bIsCustomRobot) m_strRobotDisplayName = robotName;
  if (m_objRobotInfo && CRobotsInfo::IsLegendRobot(robotName)) {
    m_objBaseAPS = m_objRobotInfo->GetUpgradeStageInfo(eUpgradeStage::Base).m_objStageAps;
  }
}

RobotInfo::RobotInfo(const std::string& robotName, int /*handicap*/) : RobotInfo(robotName) {
  m_bIsCustomRobot = false;
  m_strRobotDisplayName = robotName;
}

// ---- Strength and tier ----

int RobotInfo::MyTier() const { return m_bIsOverrideAPS ? m_eOverrideTier : static_cast<int>(Record().m_eLeague); }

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

// ---- From the catalogue ----

const CRobot& RobotInfo::Record() const {
  static const CRobot none = [] {
    CRobot robot;
    robot.m_eHitReach = RobotHitReachType::Short;
    return robot;
  }();
  return m_objRobotInfo ? *m_objRobotInfo : none;
}

bool RobotInfo::IsRobotPremium() const { return Cost().Coins() == 0 && Cost().Cash() > 0; }
const std::string& RobotInfo::AISheetName() const { return Record().m_sAISheetName; }
const GameCurrency& RobotInfo::Cost() const { return Record().m_objCost; }
const GameCurrency& RobotInfo::FullUpgradePrice() const { return Record().m_objFullUpgradeCost; }
RobotHitReachType RobotInfo::HitReach() const { return Record().m_eHitReach; }
eRobotBehavior RobotInfo::RobotBehavior() const { return Record().m_eBehavior; }
void RobotInfo::SetRobotBehavior(eRobotBehavior behavior) {
  if (!m_objRobotInfo) return;
  const auto own = std::make_shared<CRobot>(*m_objRobotInfo);
  own->m_eBehavior = behavior;
  m_objRobotInfo = own;
}

// ---- Fights of its career ----

void RobotInfo::ReadRobotStats() { m_objRobotStats = PlayerPrefData::LoadRobotStatsInfo(m_strRobotName); }

const RobotStats& RobotInfo::getRobotStats() {
  ReadRobotStats();
  return m_objRobotStats;
}

void RobotInfo::setRobotStatsForCareer(bool bIsCareerFightWin, bool bIsRipOffSucess, int iTotalBouns) {
  if (!bIsCareerFightWin) {
    m_objRobotStats.IncrementCareerLoseFights();
  } else {
    m_objRobotStats.IncrementCareerWinFights();
    if (bIsRipOffSucess) {
      m_objRobotStats.IncrementSucessRipOffFights();
    } else {
      m_objRobotStats.IncrementFailRipOffFights();
    }
  }
  m_objRobotStats.AddTotalEarning(iTotalBouns);
  PlayerPrefData::SaveRobotStatsInfo(m_strRobotName, m_objRobotStats, eGameModes::NONE, bIsRipOffSucess);
}
