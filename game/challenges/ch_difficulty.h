#pragma once
#include <string>

#include "game/robots/aps.h"

class ChFight;

/// How strong opponents of challenges are, and how much easier they get for a player who has lost to them often. The
/// rows are in challenges/Difficulty.txt. Main thread only.
namespace ChDifficulty {

std::string Table();

/// Draws the strength of the fight's opponent around that of the player's robot, within the fight's bounds.
APS GenerateOpponentAPS(const ChFight& fight, const APS& player, const std::string& table = Table());
/// Sets the fight's two factors for one who has lost it so often. They stay when that changes nothing.
void MakeFightEasy(ChFight& fight, int losses, const std::string& table = Table());

}  // namespace ChDifficulty
