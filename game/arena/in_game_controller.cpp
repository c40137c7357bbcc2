// The screens of a fight: which is the current one, and what is found when the fight begins.
#include "game/arena/in_game_controller.h"

#include "engine/core/clock.h"
#include "engine/scene/template.h"
#include "game/arena/boost_shop/tappable_buff_popup_screen.h"
#include "game/arena/crowd/crowd_person.h"
#include "game/arena/crowd/crowd_sfx_manager.h"
#include "game/arena/game_controller_help_screen.h"
#include "game/arena/hud/hud_screen.h"
#include "game/arena/ingame_music_controller.h"
#include "game/arena/pause_menu_screen.h"
#include "game/arena/tutorial/ingame_tutorial_screen.h"
#include "game/fight/animation_controller.h"
#include "game/fight/boosts/tappable_buff_system.h"
#include "game/fight/game_events_screen.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/robot_health_system.h"
#include "game/menu/fades/fade_in_out.h"
#include "game/robots/robot_info.h"
#include "game/sound/sound_manager.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_moments.h"
#include "game/state/globals_saved.h"

namespace {

const RegisterComponent<InGameController> s_class;

template <class T>
T* FindIn(const char* name) {
  const Object* holder = FindObject(name);
  return holder ? holder->Get<T>() : nullptr;
}

void Hide(IScreen* screen) {
  if (screen) screen->HideScreen();
}

}  // namespace

// ---- What the scene has ----

void InGameController::Created() {
  MusicControlHandle = FindIn<IngameMusicController>("MusicController");
  SoundMangerHandle = SoundManager::Find();
  CrowdSFXManagerHandle = FindIn<CrowdSFXManager>("CrowdSFXManager");
  MakeControls();
  if (const Object* fader = object->FindChild("fadeObj")) m_objFadeComponent = fader->GetBelow<FadeInOut>(true);
  if (const Object* events = object->FindChild("game_events_screen")) {
    m_objGameEventsScreen = events->Get<GameEventsScreen>();
  }
  // In the first frame, before it is drawn, but after the start of the screens, which hidden ones don't have.
  In<&InGameController::HideALLInGameScreen>(0);
  In<&InGameController::HideControls>(0);
  In<&InGameController::InitInGameScreen>(0);
}

void InGameController::Start() {
  FindRobots();
  FindScreens();
  m_objCurrentScreen = m_objHUDScreen;
}

void InGameController::Destroyed() { EnableMultiTouch(true); }

void InGameController::FindRobots() {
  if (Globals::isTagMode) return;  // most of them wait outside the ring
  for (AnimationController* robot : FindComponents<AnimationController>(true)) {
    (robot->m_ePlayerType == ePlayerType::USER_ROBOT ? m_acPlayer : m_acOpponent) = robot;
  }
}

AnimationController* InGameController::RobotOf(ePlayerType side) {
  return side == ePlayerType::USER_ROBOT ? m_acPlayer : m_acOpponent;
}

void InGameController::FindScreens() {
  const auto find = [this]<class T>(Ref<T>& screen, const char* name) {
    if (const Object* found = object->FindChild(name)) screen = found->Get<T>();
  };
  using namespace InGameScreenNames;
  if (Globals::TutorialScreenInfo::IsFirstFight()) {
    if (Object* lessons = MakeFromTemplate("ingame_menuprefabs/IngameTutorialScreen", object)) {
      lessons->SetName(INGAME_TUTORIAL_SCREEN);
    }
  }
  find(m_objHUDScreen, HUDSCREEN);
  find(m_objPauseMenuScreen, PAUSESCREEN);
  find(m_objWinScreen, WINSCREEN);
  find(m_objIGTutorialScreen, INGAME_TUTORIAL_SCREEN);
  find(m_objTappableBuffPopUpScreen, TAPPABLE_BUFF_POPUP_SCREEN);
  find(m_objGCHelpScreen, GCHELPSCREEN);
}

void InGameController::InitInGameScreen() {
  Globals::EnableDisable2DChristmaxDecoration(object);
  DisableSPButton();
  HideSPButtons();
}

void InGameController::Tag_Assign(AnimationController* player, AnimationController* opponent) {
  m_acPlayer = player;
  m_acOpponent = opponent;
  Tell(m_objTappableBuffSysPlayer.Get(), &TappableBuffSystem::SetMyAnimController, *player);
  Tell(m_objTappableBuffSysOpponent.Get(), &TappableBuffSystem::SetMyAnimController, *opponent);
  LoadRobotSpecificSFX(Globals::playerRobot->m_strRobotName, Globals::opponentRobot->m_strRobotName);
  if (m_objHUDScreen) m_objHUDScreen->ShowRobots();
}

// ---- Screens ----

void InGameController::ShowScreen(const std::string& name) {
  using namespace InGameScreenNames;
  const GameState fight = GameStateMachine::GetState();
  if (name == PAUSESCREEN && (!m_objPauseMenuScreen || fight == GameState::GameOver)) return;
  // Both robots tell the end of the fight.
  if (name == WINSCREEN && m_objWinScreen && m_objCurrentScreen.Get() == m_objWinScreen.Get()) return;
  HideCurrentScreen();
  if (name != WINSCREEN) EnableMultiTouch(name != PAUSESCREEN);
  if (name == PAUSESCREEN) {
    Silence();
    if (fight != GameState::GamePaused) m_isPausedAfterEnd = fight == GameState::Win_Animation;
    // The pause goes on when the player comes back from one of its pages.
    if (m_objHUDScreen && m_objHUDScreen->m_PauseStartTime == 0) m_objHUDScreen->m_PauseStartTime = Time::Real();
    Tell(m_objGameEventsScreen.Get(), &GameEventsScreen::ShowRunningDuel, false);
    Open(m_objPauseMenuScreen);
  } else if (name == WINSCREEN) {
    NoteFightTime();
    Open(m_objWinScreen);
  } else if (name == INGAME_TUTORIAL_SCREEN && m_objIGTutorialScreen) {
    if (TutorialStep() != eIGTutorilScreen::RIPOFF_TUTORIAL) Open(m_objHUDScreen);
    ShowControlsOfTutorial();
    Open(m_objIGTutorialScreen);
  } else if (name == HUDSCREEN || name == INGAME_TUTORIAL_SCREEN) {
    Open(m_objHUDScreen);
    ShowControlsOfFight();
    SetFeelings(CrowdState::cs_Idle, CrowdState::cs_Idle);
  }
}

void InGameController::Open(IScreen* screen) {
  if (!screen) return;
  screen->ShowScreen(0, 0);
  m_objCurrentScreen = screen;
}

void InGameController::NoteFightTime() {
  if (!m_objHUDScreen) return;
  if (!Globals::isTagMode) PauseHUDTimer();
  FightAnalysisData& fight = FightAnalysisData::Instance();
  const float shown = m_objHUDScreen->MatchTimer();
  fight.m_iFightTime = fight.m_eFightModePlayed == eGameModes::LADDER ? fight.m_fTimeLimit - shown : shown;
}

void InGameController::HideScreen(const std::string& name) {
  using namespace InGameScreenNames;
  if (name == HUDSCREEN) {
    Hide(m_objHUDScreen);
    HideControls();
  }
  if (name == PAUSESCREEN) Hide(m_objPauseMenuScreen);
  if (name == WINSCREEN) Hide(m_objWinScreen);
  if (name == INGAME_TUTORIAL_SCREEN) Hide(m_objIGTutorialScreen);
}

void InGameController::HideCurrentScreen() {
  if (m_objCurrentScreen.Get() == m_objHUDScreen.Get()) HideControls();
  Hide(m_objCurrentScreen);
}

void InGameController::HideHud() {
  if (m_objHUDScreen) m_objHUDScreen->object->SetActive(false);
}

void InGameController::HideALLInGameScreen() {
  Hide(m_objWinScreen);
  Hide(m_objPauseMenuScreen);
  Hide(m_objHUDScreen);
  Hide(m_objTappableBuffPopUpScreen);
  Hide(m_objGCHelpScreen);
  Hide(m_objIGTutorialScreen);
}

IScreen* InGameController::PopUp(eInGameCustomPopUp popUp) const {
  if (popUp == eInGameCustomPopUp::GC_HELP) return m_objGCHelpScreen;
  if (popUp == eInGameCustomPopUp::TAPPABLE_BUFF) return m_objTappableBuffPopUpScreen;
  return nullptr;
}

void InGameController::ShowInGameCustomPopUp(eInGameCustomPopUp popUp) {
  if (IScreen* screen = PopUp(popUp)) screen->ShowScreen(0, 0);
}

void InGameController::HideInGameCustomPopUp(eInGameCustomPopUp popUp) { Hide(PopUp(popUp)); }

// ---- Clock of the match ----

void InGameController::PauseHUDTimer() {
  if (!m_objHUDScreen) return;
  m_objHUDScreen->pauseTimer = true;
  m_objHUDScreen->SetTimertoZero();
}

void InGameController::KeepMatchEndTime() {
  if (m_objHUDScreen) HUDScreen::TagMatchEndTime = m_objHUDScreen->MatchTimer();
}

void InGameController::ResumeHUDTimer() {
  if (!m_objHUDScreen) return;
  m_objHUDScreen->pauseTimer = false;
  m_objHUDScreen->SetTimertoZero();
}

// ---- Lessons of the first fight ----

int InGameController::TutorialPage() {
  return m_objIGTutorialScreen ? static_cast<int>(m_objIGTutorialScreen->GetState()) : 0;
}
void InGameController::SetTutorialPage(int page) {
  if (m_objIGTutorialScreen) m_objIGTutorialScreen->SetState(static_cast<eIGTutorilScreen>(page));
}
void InGameController::ShowTutorialAfterSpecialMove() {
  if (!m_objIGTutorialScreen) return;
  m_objIGTutorialScreen->SpecialMoveLanded();
  ShowScreen(InGameScreenNames::INGAME_TUTORIAL_SCREEN);
}
void InGameController::UpdateIngameTutorialParam(ePlayerType side) {
  Tell(m_objIGTutorialScreen.Get(), &IngameTutorialScreen::UpdateIngameTutorialParam, side);
}
void InGameController::RipOffQTESuccess() {
  Tell(m_objIGTutorialScreen.Get(), &IngameTutorialScreen::RipOffQTESuccess);
}
