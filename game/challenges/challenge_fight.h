#pragma once
#include <memory>
#include <string>

#include "game/robots/aps.h"
#include "game/state/game_enums.h"

class ChFight;
class RobotInfo;

/// Sets up and starts the selected fight of `ChStaticData`. Screens first check what may stop it, and take the energy
/// that `FightMode::Of(eGameModes::CHALLENGE)` tells. Main thread only.
namespace ChallengeFight {

/// Builds both robots for the records that screens and arena read, `Globals::playerRobot` and `opponentRobot`. The
/// opponent that stands there stays unless `Globals::InstiatePrefight3dRobots` asks for a new one. False: nobody can
/// fight there.
bool InitFightInfo();
/// As the fight's table describes it; the element is for those of its parts that have one. Throws for what the table
/// has wrong.
std::shared_ptr<RobotInfo> MakeOpponent(const ChFight& fight, const APS& strength, eElement element = eElement::NONE);

/// Coins for a win, as things stand: a fight that was won before pays a fifth.
int CoinsFor(const std::string& challenge, const ChFight& fight);

/// Where a fight takes place whose table says this: "Random" and "Tier2" are drawn, but never the place that was drawn
/// last, if there is another.
std::string GetArenaName(const std::string& place);

/// Fills the records of the fight with the robot that is selected now, and leaves for the arena.
void StartFightProcedure();

/// The same fight again, from its result: as if the player pressed the fight button before it.
void RequestForRematch();

}  // namespace ChallengeFight
