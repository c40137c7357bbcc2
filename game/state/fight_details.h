#pragma once
#include "game/state/game_enums.h"

/// Which mode of the career the player is in: set with `FightAnalysisData`'s mode before a fight, but it stays when he
/// leaves that mode through the menu. Main thread only.
struct FightDetails {
  static FightDetails& Instance() {
    static FightDetails instance;
    return instance;
  }

  eGameModes m_eGamemodePlayed = eGameModes::NONE;
  bool m_bFightButtonPressed = false;  ///< and no warning came up instead of the fight
};
