#pragma once
#include "game/state/game_enums.h"

/// The mod with which a robot goes into a fight against another player's robots. The fight keeps its counters here.
struct PVPModValues {
  /// With the numbers that the table of mods has for it.
  PVPModValues(eMods mod, ePotency potency);

  eMods m_eMod;
  ePotency m_ePotency;
  int m_iParam1 = 0;
  int m_iParam2 = 0;
  int m_iParam3 = 0;
  int m_iValue1 = 0;
  float m_fValue2 = 0;
  bool m_bIsModActive = false;
};
