#pragma once
#include <span>
#include <string>

#include "game/robots/aps.h"

/// Rules of the shared state that need the robots; the others are in game/state/globals_robots.h.
namespace Globals {

/// The strength of an opponent of whom only the rank is known: 29 % of it is armor, 31 % power and 40 % speed.
APS GetAPSFromRank(int iRank);
/// True for none.
bool IsAllRobotOwned(std::span<const std::string> robots);

}  // namespace Globals
