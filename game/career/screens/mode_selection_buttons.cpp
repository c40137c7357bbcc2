// Where the cards of the hub lead.
#include "game/career/chosen_fight.h"
#include "game/career/screens/new_mode_selection_screen_ugui.h"
#include "game/career/screens/tag_mode_unlock_popup_ugui.h"
#include "game/career/tournament.h"
#include "game/career/upper_career.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/robots/model/custom_robot.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"
#include "game/state/internet_cheker.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"

namespace {

using namespace Globals;

void SendModeEvent(const char* mode) {
  if (gQVAEnable) SendQVA("Mode_Selection", mode);
}

void TellThatThereIsNoInternet() { ScreenCalls::Tell("warning_title", "no_internet_msg"); }

void RemoveRobotOnShow() {
  if (MainController::m_objCustomRobot) MainController::m_objCustomRobot->DestroyRobot();
  MainController::m_objCustomRobot = nullptr;
}

/// What the next fights belong to, and where the player is when he comes back from them.
void BeginMode(eGameModes mode, eController controller, const char* screen) {
  FightAnalysisData::Instance().m_eFightModePlayed = mode;
  isTagMode = mode == eGameModes::TAG_MODE;
  LastScreenInfo::m_CurrentScreen = screen;
  LastScreenInfo::m_Contoller = controller;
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
  bind(*m_btnTag, &NewModeSelectionScreen_UGUI::EnterTagMode);
  bind(*m_btnPvp, &NewModeSelectionScreen_UGUI::CallbackPvPSelected);
  bind(*m_btnPvpLock, &NewModeSelectionScreen_UGUI::CallbackPvPSelected);
  bind(*m_btnLESel, &NewModeSelectionScreen_UGUI::CallbackLESelected);
  bind(*m_OverlayBG, &NewModeSelectionScreen_UGUI::HideTutorial);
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

void NewModeSelectionScreen_UGUI::EnterTagMode() {
  RemoveRobotOnShow();
  SendModeEvent("Tag");
  BeginMode(eGameModes::TAG_MODE, eController::TAG_CONTROLLER, "TagLadderSelectionScreen");
  NextLeveltoLoad = "TagTeamScene";
  eCurrLoadingType = eLoadingType::LOADING6;
  GameController::Instance().Show(eGameControllers::TagController, ScreenNames::NONE);
}

// ---- Online modes ----

void NewModeSelectionScreen_UGUI::CallbackPvPSelected() {
  if (Tournament::Instance().CurrentProgressedTier() > 0) {
    GotoPVPScene();
  } else if (InternetCheker::bInternetAvailable()) {
    TagModeUnlockPopup_UGUI::Open(eModeUnlockType::PVP_LOCK);
  } else {
    TellThatThereIsNoInternet();
  }
}

void NewModeSelectionScreen_UGUI::GotoPVPScene() {
  if (!InternetCheker::bInternetAvailable()) return TellThatThereIsNoInternet();
  IsPvPBtnClicked = true;
  if (!IsUserLoggedIn) return UpperCareer::LogInForLeagues();
  MainController::m_objCustomRobot = nullptr;
  BeginMode(eGameModes::PVP, eController::PVP_CONTROLLER, ScreenNames::NONE);
  FightAnalysisData::Instance().m_CriticalDamageFileName = "no";
  SendModeEvent("PVP");
  ChangeScene(eLoadingType::LOADING11, "PVPScene");
}

void NewModeSelectionScreen_UGUI::CallbackLESelected() {
  if (!InternetCheker::bInternetAvailable()) return TellThatThereIsNoInternet();
  if (UpperCareer::GetLiveEvents().empty()) return;
  RemoveRobotOnShow();
  SendModeEvent("LiveEvents");
  BeginMode(eGameModes::LIVE_EVENTS, eController::LIVE_ENVENT_CONTROLLER, "EventSelectionScreen");
  FightAnalysisData::Instance().m_CriticalDamageFileName = "no";
  GameController::Instance().Show(eGameControllers::LiveEventsController, ScreenNames::NONE);
}
