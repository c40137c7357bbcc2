#include "game/fight/game_state_machine.h"

#include "engine/core/clock.h"
#include "game/fight/console.h"

void GameStateMachine::SetState(GameState newState) {
  if (newState == State) return;
  switch (newState) {
    case GameState::GamePaused:
    case GameState::GameOver:
      Time::SetScale(0);
      break;
    case GameState::GetIn_GetOut:  // robots change in the middle of whatever the fight was doing
      break;
    default:
      Time::SetScale(Console::TimeScaleValue);
  }
  State = newState;
}
