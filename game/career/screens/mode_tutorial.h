#pragma once
#include "engine/core/enum_names.h"

class Object;

/// Where the first tutorial stands, as the screens between the home screen and a fight see it. 2 is a second
/// introduction of the career.
NAMED_ENUM(eMODESEL_TUTORIALSTATES, INVALID, MODESEL_FIRST_ENTRY, MODESEL_FRESPARRING_INTRO = 3, PREFIGHTSEL_FIGHTBTN,
           MODESEL_TOURNAMENT_INTRO, MODESEL_TOURNAMENTINTRO_COMPLETE, MODESEL_ALLMODES_UNLOCK)

namespace ModeTutorial {

/// INVALID when the tutorial has nothing to say on these screens.
eMODESEL_TUTORIALSTATES Step();
/// Lifts a widget above the tutorial's overlay, so that it can be seen and tapped there. Popups still cover it.
void Raise(Object* widget);
void PutBack(Object* widget);
/// The player has seen all there is.
void End();
/// For who has cleared a tier without a look at time attack: leagues, events and offers wait for the end.
void EndWithTier();

}  // namespace ModeTutorial
