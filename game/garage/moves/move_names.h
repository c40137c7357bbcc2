#pragma once
#include <string>

#include "game/state/game_enums.h"

struct RobotAnimData;

/// Kinds of moves, as analytics know them.
NAMED_ENUM(eCustomRobotAnimCategory, BASIC, HEAVY, SPECIAL, MAX)

/// What the moves screen calls the moves.
namespace MoveNames {

eCustomRobotAnimCategory GetAnimCategory(eCustomRobotAnimTypes type);
/// Of all moves of a type: "Hook - Heavy 3". Empty for those that have no place on the screen.
std::string GetHeaderName(eCustomRobotAnimTypes type);
/// Of one in the list.
std::string InList(const RobotAnimData& move);
/// Where it is sold alone.
std::string InShop(const RobotAnimData& move);

}  // namespace MoveNames
