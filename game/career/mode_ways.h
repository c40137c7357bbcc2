#pragma once
#include "game/state/game_enums.h"

/// The ways into the modes beside the career: TAG_MODE, PVP and LIVE_EVENTS. The hub has a card for each; the inbox,
/// the news and offers lead there too.
namespace ModeWays {

/// The player has come far enough in the career.
bool IsOpen(eGameModes mode);
/// This version of the game has the mode.
bool IsThere(eGameModes mode);
/// Goes there. When the mode is locked or needs the internet, the player is told.
void Enter(eGameModes mode);
/// For who has looked himself whether the player may, and tells analytics in his own words.
void EnterLiveEvents();

}  // namespace ModeWays
