#pragma once
#include <array>
#include <span>
#include <string>

#include "game/robots/aps.h"
#include "game/state/game_enums.h"

class RobotInfo;

/// Rules of the shared state that need the robots; the others are in game/state/globals_robots.h.
namespace Globals {

/// Armor, power and speed for each point of rank, for robots of whom only the rank is known. 29 % of it is then armor,
/// 31 % power and 40 % speed.
inline constexpr std::array<float, 3> kStrengthOfRank = {7.25f, 0.62f, 0.1f};
APS GetAPSFromRank(float rank);
/// The same for a certain robot. Stock robots have a build of their own, which makes up for their reach.
APS GetAPSFromRank(float rank, const RobotInfo& robot);
/// Lets the computer fight with this robot by another sheet than the catalogue's.
void SetSheet(RobotInfo& robot, const std::string& sheet);
/// Of its elemental parts; NONE for a robot that isn't built from parts.
eElement ElementOf(const RobotInfo& robot);
/// True for none.
bool IsAllRobotOwned(std::span<const std::string> robots);

}  // namespace Globals
