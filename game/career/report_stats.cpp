#include "game/career/report_stats.h"

#include "engine/storage/preferences.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/utility_text.h"

namespace {

std::string NameOfRobot(const std::shared_ptr<RobotInfo>& robot) {
  return robot ? Globals::ToLower(robot->m_strRobotName) : "";
}

/// A single blow is none.
int Combo(const RobotFightAnalysis& side) {
  return side.m_iSuccessfulCombosPerformed < 2 ? 0 : side.m_iSuccessfulCombosPerformed;
}

}  // namespace

ReportStats& ReportStats::Instance() {
  static ReportStats instance;
  return instance;
}

void ReportStats::TakeFight() {
  const Preferences::Hold together(Preferences::Shared());
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  const RobotFightAnalysis& player = fight.m_objUserRobotAnalysisData;
  const RobotFightAnalysis& opponent = fight.m_objOpponentRobotAnalysisData;
  m_playerRobotName = NameOfRobot(Globals::playerRobot);
  m_opponentRobotName = NameOfRobot(Globals::opponentRobot);
  m_matchTime = Utility::getTimeMinAndSec(fight.m_iFightTime);
  m_playerCombosUnleashed = Combo(player);
  m_opponentCombosUnleashed = Combo(opponent);
  m_playerHitsBlocked = static_cast<int>(player.GetDefensePercentage());
  m_opponentHitsBlocked = static_cast<int>(opponent.GetDefensePercentage());
  m_playerSuccessfulHits = static_cast<int>(player.GetOffensePercentage());
  m_opponentSuccessfulHits = static_cast<int>(opponent.GetOffensePercentage());
}
