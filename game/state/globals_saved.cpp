#include "game/state/globals_saved.h"

#include "game/state/globals.h"

using State = eTutorialStates;

SavedValue<State> Globals::CurrTutorialState(PlayerPrefData::Key_New_Tutorial_State, true,
                                             [](State state) { CustomPlayerPref::SetInt(NameOf(state), 1, true); });
SavedValue<bool> Globals::BYORTutorialModeActive(PlayerPrefData::Key_ByorTutorial_Active, true,
                                                 [](bool) { OnBYORTutorialModeWritten(); });

bool Globals::bIsInUpgradeTutorial() {
  const State state = CurrTutorialState;
  return state >= State::UPGRADE_INTRO && state <= State::UPGRADE_MAP_PROGRESSION;
}

bool Globals::isFirstFTUECompleted() {
  const State state = CurrTutorialState;
  const bool isAtStart = state >= State::TITLE_GAME_INTRODUCTION && state <= State::MODESEL_FORCE_INTRO;
  return !isAtStart && state != State::NEWOWN_FIRST_FIGHT && state != State::NEWOWN_EDIT_ROBOT;
}

void Globals::DISABLEDFTUE() {
  CurrTutorialState = State::NONE;
  BYORTutorialModeActive = false;
  for (OneWayFlag* flag : {&bIsPaintShopTutorialActive, &bIsMovesTutorialActive, &bIsLadderBadgeActive,
                           &bIsChallengeBadgeActive, &bIsPersonalizeTutorialActive}) {
    *flag = true;
  }
}

bool Globals::IsEventModeUnlocked() { return CustomPlayerPref::GetInt("bIsLEUnlocked") == 1; }

bool Globals::bIsCustomPopUpActive() { return isCustomPopUpActive; }
void Globals::SetIsCustomPopUpActive(bool isActive) {
  isCustomPopUpActive = isActive;
  OnCustomPopUpActive(isActive);
}
