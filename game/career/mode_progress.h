#pragma once
#include "game/state/game_enums.h"

/// How many fights of one of the career's modes the player has won in a tier. Free sparring has no last fight, and so
/// no progress: both numbers are 0.
struct ModeProgress {
  int done = 0;
  int all = 0;

  static ModeProgress Of(eGameModes mode, int tier);
  float Share() const { return all > 0 ? static_cast<float>(done) / static_cast<float>(all) : 0; }
  /// 100 only when nothing is left.
  int Percent() const { return all > 0 ? 100 * done / all : 0; }
};
