#pragma once
#include "engine/core/enum_names.h"

/// What the fight as a whole is doing.
NAMED_ENUM(GameState, Init, Fight_With_AI, GamePaused, Win_Animation, Tier_Victory_Scene, GameOver, GetIn_GetOut)

/// The one state that both robots, the screens and the clock of the fight share. It outlives fights; each new one sets
/// it again. Time stands still while the fight is paused or over, so what must go on then has to use real time.
namespace GameStateMachine {

/// Read it freely, change it through `SetState` alone.
inline GameState State = GameState::Init;

inline GameState GetState() { return State; }
/// Also sets the scale of game time, unless the state stays the same.
void SetState(GameState newState);

}  // namespace GameStateMachine
