// What stops a fight and what begins it anew: the end of the time, the back key, a phone that rings, a restart.
#include "engine/core/clock.h"
#include "engine/input/input.h"
#include "engine/storage/preferences.h"
#include "game/arena/boost_shop/tappable_buff_popup_screen.h"
#include "game/arena/crowd/crowd_sfx_manager.h"
#include "game/arena/fight_dues.h"
#include "game/arena/fight_mode.h"
#include "game/arena/game_controller_help_screen.h"
#include "game/arena/hud/hud_screen.h"
#include "game/arena/in_game_controller.h"
#include "game/arena/ingame_music_controller.h"
#include "game/arena/pause_menu_screen.h"
#include "game/arena/result/retries.h"
#include "game/arena/result/win_screen.h"
#include "game/arena/tutorial/ingame_tutorial_screen.h"
#include "game/fight/animation_controller.h"
#include "game/fight/fight_states.h"
#include "game/fight/game_events_screen.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/new_ai_controller.h"
#include "game/fight/robot_health_system.h"
#include "game/fight/tag_team_controller.h"
#include "game/menu/popup_message_screen.h"
#include "game/reports/fight_reports.h"
#include "game/sound/sound_manager.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"

using enum GameState;

namespace {

constexpr double kTimeUpIsShown = 1;  // seconds

}  // namespace

void InGameController::Update() {
  ShowResultOfTimeUp();
  ForeseeResult();
  if (Input::IsKeyReleased("Escape")) HandleBackKey();
}

// ---- The end of the time ----

void InGameController::NoteHealth() {
  const auto note = [](ePlayerType side, AnimationController* own, AnimationController* other) {
    if (!own || !other) return;
    FightAnalysisData::Instance().SetHealthStatus(side, own->m_objHealthSystem->CurrentHealth(),
                                                  other->m_objHealthSystem->CurrentHealth(),
                                                  own->m_objHealthSystem->MaxHealth());
  };
  note(ePlayerType::USER_ROBOT, m_acPlayer, m_acOpponent);
  note(ePlayerType::OPPONENT_ROBOT, m_acOpponent, m_acPlayer);
}

void InGameController::MatchTimeUp() {
  if (std::exchange(m_bTimeOut, true)) return;
  NoteHealth();
  FightAnalysisData::Instance().m_bIsTimeUp = true;
  Tell(m_objGameEventsScreen.Get(), &GameEventsScreen::ShowTimeUp);
  GameStateMachine::SetState(GameOver);
  m_fTimeOutAt = Time::Real();
}

/// By real time: the fight's clock stands.
void InGameController::ShowResultOfTimeUp() {
  if (!m_bTimeOut || m_bTimeOverShown || Time::Real() <= m_fTimeOutAt + kTimeUpIsShown) return;
  m_bTimeOverShown = true;
  ShowScreen(InGameScreenNames::WINSCREEN);
}

// ---- The end of the game, in the middle of the fight's own ----

bool InGameController::IsDecided() const {
  return m_bTimeOut || HasPlayerWon() || GameStateMachine::GetState() == Win_Animation;
}

/// At once, since nothing is called when the game is killed. A finisher brings more, and is foreseen when it begins.
void InGameController::ForeseeResult() {
  if (m_isSettled || m_isLeaving || !IsDecided() || Globals::TutorialScreenInfo::IsFirstFight()) return;
  FightAnalysisData& record = FightAnalysisData::Instance();
  const Foreseen now = record.m_objUserRobotAnalysisData.m_bRipOffPerformed ? Foreseen::Finisher : Foreseen::KnockOut;
  if (std::exchange(m_foreseen, now) == now) return;
  NoteHealth();
  NoteFightTime();
  const bool isWon = HasPlayerWon();
  record.m_ePlayerWon = isWon ? ePlayerType::USER_ROBOT : ePlayerType::OPPONENT_ROBOT;
  {
    const Preferences::Hold together(Preferences::Shared());
    KeepFightEnergy();
    FightMode& mode = FightMode::Current();
    m_isSettled = isWon && mode.IsSettledByKnockOut();
    if (m_isSettled) {
      mode.FightEnded(true);
      mode.Settle();
    } else {
      PlayerWalletQVA::SetFightModePlayed();  // what it owes is reported under its name, also after a restart
      mode.Foresee(isWon);
    }
  }
  Preferences::Shared().Save();  // not half a second later: a long frame doesn't show, the camera cuts now
}

/// A beaten robot doesn't rise again, so nobody waits until it has reeled or fallen. Only a team-mate could take its
/// place, and in practice it heals. Whoever has won already may still lose his last health to an earlier blow.
bool InGameController::HasPlayerWon() const {
  using enum CharacterState;
  if (m_acPlayer && m_acPlayer->GetState() == Win) return true;
  if (!m_acOpponent || m_acOpponent->m_objHealthSystem->CurrentHealth() > 0) return false;
  if (FightStates::IsOneOf(m_acOpponent->GetState(), Win, RipOff)) return false;
  const TagTeamController* teams = TagTeamController::Instance_TagteamController;
  return !NewAIController::bPracticeModeFight && !(teams && teams->CanSwap(ePlayerType::OPPONENT_ROBOT));
}

void InGameController::ShowResult() {
  NoteHealth();
  ShowScreen(InGameScreenNames::WINSCREEN);
}

void InGameController::Quitting() {
  if (IsDecided()) ShowResult();
  if (auto* result = dynamic_cast<WinScreen*>(m_objWinScreen.Get())) result->SettleAtOnce();
}

// ---- Pauses ----

/// Moves that must not be cut in two: their robots and cameras follow a course of their own.
bool InGameController::IsStaged() const {
  const auto isIn = [this](CharacterState state) {
    return (m_acPlayer && m_acPlayer->GetState() == state) || (m_acOpponent && m_acOpponent->GetState() == state);
  };
  return isIn(CharacterState::Intro) || isIn(CharacterState::Win) || isIn(CharacterState::RipOff);
}

void InGameController::HandleBackKey() {
  if (PopupMessageScreen::m_bIsPopUpActive()) return PopupMessageScreen::ClosePopUpOnBackKeyPress();
  const GameState state = GameStateMachine::GetState();
  if (state == GamePaused) {
    const Ref<TappableBuffPopUpScreen>& shop = m_objTappableBuffPopUpScreen;
    if (m_objPauseMenuScreen && m_objPauseMenuScreen->IsShown()) m_objPauseMenuScreen->GoBack();
    if (m_objGCHelpScreen && m_objGCHelpScreen->IsShown()) m_objGCHelpScreen->Close();
    if (shop && shop->object->IsActive()) shop->CallBackCloseTappableBuffScreen();
  } else if (!IsStaged() && state != Init && state != GameOver) {
    ShowScreen(InGameScreenNames::PAUSESCREEN);
  }
}

void InGameController::Paused(bool isPaused) {
  const GameState state = GameStateMachine::GetState();
  const bool isFighting = state == Fight_With_AI || state == Tier_Victory_Scene || state == GetIn_GetOut;
  const bool isInTutorial =
      m_objIGTutorialScreen && m_objCurrentScreen.Get() == static_cast<IScreen*>(m_objIGTutorialScreen.Get());
  const bool areBubblesOn = m_objGameEventsScreen && m_objGameEventsScreen->RipOffBubblePopQTEventsON();
  if (isPaused) {
    if (isFighting && !IsStaged() && !isInTutorial && !areBubblesOn) ShowScreen(InGameScreenNames::PAUSESCREEN);
  } else if (m_objPauseMenuScreen && m_objPauseMenuScreen->IsShown()) {
    // The phone has started everything again.
    if (MusicControlHandle) MusicControlHandle->Pause();
    if (SoundMangerHandle) SoundMangerHandle->StopAll();
  }
}

void InGameController::ResumeFight() {
  if (SoundMangerHandle) SoundMangerHandle->PlaySound(SoundEffect::Button_Tap);
  if (MusicControlHandle) MusicControlHandle->Resume();
  if (CrowdSFXManagerHandle) CrowdSFXManagerHandle->PlaySound(CrowdSoundEffect::Crowd_Intro);
  const GameEventsScreen* events = m_objGameEventsScreen;
  const bool isInFinisher = events && (events->RipOffBubbleQTEInfoON() || events->RipOffBubblePopQTEventsON());
  if (!m_bCountDownTimerOver || m_isPausedAfterEnd || isInFinisher) {
    HideScreen(InGameScreenNames::PAUSESCREEN);
  } else if (Globals::TutorialScreenInfo::IsFirstFight()) {
    ShowScreen(InGameScreenNames::INGAME_TUTORIAL_SCREEN);
  } else {
    ShowScreen(InGameScreenNames::HUDSCREEN);
  }
  GameStateMachine::SetState(m_isPausedAfterEnd ? Win_Animation : Fight_With_AI);
}

// ---- Once more, or away ----

void InGameController::_ReloadLevel(bool aViaRetry) {
  if (!LeavesNow()) return;
  if (SoundMangerHandle) SoundMangerHandle->PlaySound(SoundEffect::Button_Tap);
  FightDues::TakeBack();
  Retries::Pay(aViaRetry);
  SendQVAEvent("Restart");
  GameStateMachine::SetState(Init);
  ChangeScene(Globals::eCurrLoadingType, Globals::NextLeveltoLoad);
}

void InGameController::OpenStoreFromIGMenu(eInAppScreen eScreen) {
  if (!LeavesNow()) return;
  using namespace Globals::LastScreenInfo;
  Globals::gInAppScreen = eScreen;
  m_Contoller = eController::MENU_CONTROLLER;
  m_CurrentScreen = "new_owned_robot_screen";
  m_iIndex = m_iSubIndex = 0;
  GameStateMachine::SetState(Init);
  ChangeScene(eLoadingType::LOADING3, "InappScene");
}

void InGameController::SendQVAEvent(const std::string& PauseEvent) { FightMode::Current().NotePause(PauseEvent); }
