#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/enum_names.h"
#include "game/arena/result/fight_series.h"
#include "game/state/game_enums.h"

class PlayerRobotInfo;

/// Fights of a series.
NAMED_ENUM(ePVPMode, ONE_VS_ONE = 1, TWO_VS_TWO, THREE_VS_THREE)
inline constexpr size_t kMostFights = 3;
NAMED_ENUM(ePvPResult, NONE, WON, LOST, DRAW)

/// The series that the player prepares, fights or has just fought. The arena writes its results into it; each series
/// uses the same record.
struct PvPFightData : FightSeries {
  std::vector<std::shared_ptr<PlayerRobotInfo>> selectedRobots;  ///< in the order in which they fight
  ePVPMode m_eSelectedPVPMode = ePVPMode::ONE_VS_ONE;
  ePvPResult eResult = ePvPResult::NONE;
  ePotion m_eActivePotionType = ePotion::NONE;  ///< of the player, for this series
  std::vector<int> m_listScore;                 ///< of each fight
  int totalScore = 0;                           ///< with the streak's multiplier and the bonus
  bool isPerfectWin = false;                    ///< of two or three fights all were won
  std::string timeStamp;                        ///< seconds by the backend's clock at the start

  size_t FightCount() const { return static_cast<size_t>(m_eSelectedPVPMode); }
};
