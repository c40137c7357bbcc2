#pragma once
#include <string>

#include "game/state/save/save_keys.h"
#include "game/state/save/saved_value.h"

/// What the save remembers of stock robots, beside those that the player owns. Their store writes both; the garage, the
/// modes in which robots are chosen, and the offers use them too.
namespace LegendRobotRecords {

/// The stock robot that the player equipped last, or empty.
inline SavedValue<std::string> LastEquippedLegendRobot(PlayerPrefData::Key_Last_Equipped_Legend_Robot);

/// How often the player has looked at the robot in the store before he owned it.
inline int GetExploredCount(const std::string& robotName) {
  return CustomPlayerPref::GetInt(robotName + PlayerPrefData::KeySuffix_ExploredCount);
}

}  // namespace LegendRobotRecords
