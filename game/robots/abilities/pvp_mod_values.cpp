#include "game/robots/abilities/pvp_mod_values.h"

#include "game/state/labels/globals_text.h"
#include "game/state/upper_game.h"

PVPModValues::PVPModValues(eMods mod, ePotency potency) : m_eMod(mod), m_ePotency(potency) {
  const std::vector<std::string> pieces = Globals::Split(UpperGame::GetModValues(mod, potency), '|');
  const auto number = [&](size_t place) { return place < pieces.size() ? Globals::ConvertToInt(pieces[place]) : 0; };
  m_iParam1 = number(0);
  m_iParam2 = number(1);
  m_iParam3 = number(2);
}
