#pragma once
#include "game/state/game_enums.h"

/// Before a fight against a much stronger robot the player can pay to meet it on equal terms: for this one fight his
/// own gets its strength, and if its element is the weaker one also the one that wins. In that time
/// `Globals::gIsEqualizeFromWarningPopup` is set, and nothing of it gets into the save. Main thread only.
namespace EqualTerms {

/// For `Globals::playerRobot` against `Globals::opponentRobot`. NONE: it keeps its element.
void Begin(eElement element);
/// The fight is over or given up: the robot has its own strength and elements again.
void End();

}  // namespace EqualTerms
