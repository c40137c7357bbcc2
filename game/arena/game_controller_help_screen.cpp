#include "game/arena/game_controller_help_screen.h"

#include "game/arena/init_game.h"
#include "game/fight/game_state_machine.h"

static const RegisterComponent<GameControllerHelpScreen> s_class;

void GameControllerHelpScreen::Start() {
  BaseScreen::Start();
  m_objPopUpCloseBtn->clicked.Add(this, &GameControllerHelpScreen::CallBackCloseButtonClicked);
  m_objtxtGCHelpHeader->SetText(GetValueText("game_controller_help_text"));
}

void GameControllerHelpScreen::ShowScreen(int, int) {
  GameStateMachine::SetState(GameState::GamePaused);
  object->SetActive(true);
  m_transGCHelpPopUp->SetActive(true);
}

/// Hidden again, as all screens are when a fight begins, it leaves the fight alone.
void GameControllerHelpScreen::HideScreen() {
  if (IsShown()) GameStateMachine::SetState(GameState::Init);
  m_transGCHelpPopUp->SetActive(false);
  object->SetActive(false);
}

void GameControllerHelpScreen::Close() {
  HideScreen();
  if (auto* fight = FindComponent<InitGame>()) fight->StartCountDown();
}
