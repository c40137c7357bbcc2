#pragma once
#include "game/tagteam/discounted_price.h"

/// Before a fight of the teams the player can pay for robots that are weaker than the opponent in the same place: for
/// this fight they get its strength. `TagProgressionController::UndoEqualizing` ends that. Both teams have three robots
/// then. Main thread only.
namespace TagEqualizing {

/// By how many ranks the opponent in that place is stronger; below 1: there is nothing to equalize.
int GapOf(size_t place);
/// How many of the team are weaker.
int WeakerRobots();
/// In cash.
int CostOfOne();
DiscountedPrice CostOfAll();

/// The player pays for one, or for all that are weaker. Their wounds stay as large for their size.
void Equalize(size_t place);
void EqualizeAll();

}  // namespace TagEqualizing
