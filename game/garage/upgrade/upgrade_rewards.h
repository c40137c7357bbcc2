#pragma once
#include <cstdint>

#include "game/state/game_enums.h"

/// Seconds by which a video shortens the delivery of a stage from 1 to 7, from the table upgrade_rewards.txt. 0 for
/// what it doesn't have.
int GetTimeToSkip(eLeague league, int stage);
