#pragma once
#include <string>

#include "game/state/save/save_keys.h"
#include "game/state/save/saved_value.h"

/// The report of the last fight, which stays in the save. Main thread only.
class ReportStats {
 public:
  static ReportStats& Instance();

  /// From `FightAnalysisData` and the robots of the fight.
  void TakeFight();

  SavedValue<std::string> m_playerRobotName{PlayerPrefData::Key_REPORT_PLAYERROBOTNAME};
  SavedValue<std::string> m_opponentRobotName{PlayerPrefData::Key_REPORT_OPPONENTROBOTNAME};
  SavedValue<std::string> m_matchTime{PlayerPrefData::Key_REPORT_MATCHTIME};  ///< "1:05"
  // Percent of the blows that landed, and of the other side's that were blocked.
  SavedValue<int> m_playerSuccessfulHits{PlayerPrefData::Key_REPORT_PLAYERSUCCESSFULHITS};
  SavedValue<int> m_opponentSuccessfulHits{PlayerPrefData::Key_REPORT_OPPONENTSUCCESSFULHITS};
  SavedValue<int> m_playerHitsBlocked{PlayerPrefData::Key_REPORT_PLAYERHITSBLK};
  SavedValue<int> m_opponentHitsBlocked{PlayerPrefData::Key_REPORT_OPPONENTHITSBLK};
  // The longest one.
  SavedValue<int> m_playerCombosUnleashed{PlayerPrefData::Key_REPORT_PLAYERCOMBOUNLEASHED};
  SavedValue<int> m_opponentCombosUnleashed{PlayerPrefData::Key_REPORT_OPPONENTCOMBOUNLEASHED};
  /// Fights that were won against the clock, for offers of more time.
  SavedValue<int> LadderWinCountForTimeExpanstion{PlayerPrefData::Key_LADDER_WIN_TIMEEXPANSTION};
};
