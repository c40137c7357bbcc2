// Where the cards of the hub lead.
#include "game/career/chosen_fight.h"
#include "game/career/mode_ways.h"
#include "game/career/screens/new_mode_selection_screen_ugui.h"
#include "game/career/screens/tag_mode_unlock_popup_ugui.h"
#include "game/career/tournament.h"
#include "game/career/upper_career.h"
#include "game/menu/screen_names.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"
#include "game/state/internet_cheker.h"

namespace {

using namespace Globals;

void SendModeEvent(const char* mode) {
  if (gQVAEnable) SendQVA("Mode_Selection", mode);
}

}  // namespace

void NewModeSelectionScreen_UGUI::BindButtons() {
  const auto bind = [this](Button& button, void (NewModeSelectionScreen_UGUI::*enter)()) {
    button.clicked.Add([this, enter](Control&) {
      ScreenCalls::PlayTap();
      (this->*enter)();
    });
  };
  bind(*m_btnCareer, &NewModeSelectionScreen_UGUI::EnterCareer);
  bind(*m_btnChallenges, &NewModeSelectionScreen_UGUI::EnterChallenges);
  bind(*m_btnLESel, &NewModeSelectionScreen_UGUI::EnterLiveEvents);
  bind(*m_OverlayBG, &NewModeSelectionScreen_UGUI::HideTutorial);
  const auto leadsTo = [](Button& button, eGameModes mode) {
    button.clicked.Add([mode](Control&) {
      ScreenCalls::PlayTap();
      ModeWays::Enter(mode);
    });
  };
  leadsTo(*m_btnTag, eGameModes::TAG_MODE);
  leadsTo(*m_btnPvp, eGameModes::PVP);
  leadsTo(*m_btnPvpLock, eGameModes::PVP);
  const auto explains = [](Button& button, eModeUnlockType lock) {
    button.clicked.Add([lock](Control&) {
      ScreenCalls::PlayTap();
      TagModeUnlockPopup_UGUI::Open(lock);
    });
  };
  explains(*m_btnChallengesLock, eModeUnlockType::CHALLENGE_LOCK);
  explains(*m_btnTagLock, eModeUnlockType::TAG_LOCK);
  explains(*m_btnLELock, eModeUnlockType::LIVEEVENT_LOCK);
}

void NewModeSelectionScreen_UGUI::EnterCareer() {
  SendModeEvent("Career");
  const eTutorialStates state = CurrTutorialState;
  const bool isFirstTournamentFight = state == eTutorialStates::MODESEL_TOURNAMENTINTRO_COMPLETE &&
                                      Tournament::Instance().PlayerProgressionFightIndex() == 0;
  if (isFirstTournamentFight) ChosenFight::SetSelectedMode(eGameModes::TOURNAMENT);
  // The tutorial leaves the player no choice of modes yet.
  const bool isLed = isFirstTournamentFight || state == eTutorialStates::MODESEL_TOURNAMENT_INTRO ||
                     (BYORTutorialModeActive && state == eTutorialStates::MODESEL_FORCE_INTRO);
  ScreenCalls::Open(isLed ? ScreenNames::CAREER_SCREEN : ScreenNames::CAREER_SELECTION_SCREEN);
}

void NewModeSelectionScreen_UGUI::EnterChallenges() {
  SendModeEvent("Challenges");
  ScreenCalls::Open(ScreenNames::CHALLENGE_MODE_SELECTION);
}

void NewModeSelectionScreen_UGUI::EnterLiveEvents() {
  if (InternetCheker::bInternetAvailable() && UpperCareer::GetLiveEvents().empty()) return;  // the card says so
  ModeWays::Enter(eGameModes::LIVE_EVENTS);
}
