#pragma once
#include <string>
#include <vector>

#include "game/state/game_enums.h"

/// What the player has chosen on the career's screens: a tier, one of its three modes, and the fight that comes of it.
/// The first two are saved. Tiers count from 0. Main thread only.
namespace ChosenFight {

/// Within the tiers that are open, whatever the save says. Only the earlier menu also shows those that are locked.
int SelectedTier();
void SetSelectedTier(int tier);
/// Selects the tier that the player has come to, unless he looks at a later one or has won the whole tournament.
void GoOnToNewestTier();
/// FREESPARRING until he has chosen one.
eGameModes SelectedMode();
void SetSelectedMode(eGameModes mode);
/// He has not come to the selected tier yet.
bool IsTierLocked();

/// Whom he may meet in free sparring: champions and the tier's boss only after he has beaten them.
std::vector<std::string> SparringRobots(int tier);
/// The one that he meets: neither his own robot nor his next opponent in the tournament, if there is a choice.
std::string SparringOpponent(int tier);

/// The tournament's next fight is the chosen one, if the selected tier is the one that he has come to.
void ChooseNextTournamentFight();
/// Fills the records of the next fight: both robots, the prize, the table of critical hits. False, and nothing has
/// changed, when there is no such fight for him.
bool Prepare();
/// The boost and the time that he has for it now: he may get more of both between the choice and the start, and before
/// a rematch.
void TakeHelp();
/// Where the fight of the selected tier is. Free sparring has two places, and takes one of them by chance.
std::string GetArenaName(eGameModes mode);

}  // namespace ChosenFight
