#include "game/career/screens/mode_tutorial.h"

#include "engine/core/object.h"
#include "engine/ui/canvas.h"
#include "game/state/globals_saved.h"

eMODESEL_TUTORIALSTATES ModeTutorial::Step() {
  if (!Globals::BYORTutorialModeActive) return eMODESEL_TUTORIALSTATES::INVALID;
  switch (eTutorialStates(Globals::CurrTutorialState)) {
    case eTutorialStates::MODESEL_FORCE_INTRO:
      return eMODESEL_TUTORIALSTATES::MODESEL_FIRST_ENTRY;
    case eTutorialStates::MODESEL_TOURNAMENT_INTRO:
    case eTutorialStates::NEWOWN_NAVIGATE_MAP:
      return eMODESEL_TUTORIALSTATES::MODESEL_TOURNAMENT_INTRO;
    case eTutorialStates::MODESEL_TOURNAMENTINTRO_COMPLETE:
      return eMODESEL_TUTORIALSTATES::MODESEL_TOURNAMENTINTRO_COMPLETE;
    case eTutorialStates::MODESEL_ALLMODES_UNLOCK:
      return eMODESEL_TUTORIALSTATES::MODESEL_ALLMODES_UNLOCK;
    default:
      return eMODESEL_TUTORIALSTATES::INVALID;
  }
}

void ModeTutorial::Raise(Object* widget) {
  if (widget && !widget->Get<Canvas>()) widget->Add<Canvas>();
}

void ModeTutorial::PutBack(Object* widget) {
  if (Canvas* own = widget ? widget->Get<Canvas>() : nullptr) own->Remove();
}
