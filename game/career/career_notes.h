#pragma once
#include "game/state/game_enums.h"

/// What the career map and the screens behind it leave for each other and for the fight. Nothing of it is saved.
namespace CareerNotes {

/// Chosen on the map. It keeps its value during fights of other modes.
inline eFreeSparringDifficulty eSelDifficulty = eFreeSparringDifficulty::EASY;

/// Tournament fights lost in a row. When they reach the second number, the upgrade screen has a warning to show.
inline int TournamentCurrFightLossCount = 0;
inline constexpr int WARNING_LOSSFIGHT_COUNT = 3;
inline bool bisShowUpgradeWarningPopup = false;

/// The popup of a cleared tier opens the map, which is to show what the last fight has opened.
inline bool isFromTierReward = false;

}  // namespace CareerNotes
