#pragma once
#include "engine/core/event.h"

/// What the arena tells those above it about every fight, whatever its mode. They put their own answers in place before
/// `main`, as game/state/upper_game.h tells; without them nothing happens. What differs from mode to mode is in
/// game/arena/fight_mode.h. Main thread only.
namespace UpperArena {

/// Takes the fight into the reward's summary and the report that the result screen shows.
inline void (*RecordFight)(bool isWon) = [](bool) {};
/// Takes it into the statistics of the player's life. The won last fight of a tier is not among them.
inline void (*CountFight)(bool isWon) = [](bool) {};
/// Once for each fight, when it is recorded.
constinit inline Event<> OnFightCompletion;

}  // namespace UpperArena
