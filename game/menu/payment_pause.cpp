// A double tap on a price pays once, on whichever screen: it would else pay again, or choose what has come in place of
// the button.
#include "engine/ui/controls/taps.h"
#include "game/state/purse/player_game_currency.h"

static const bool s_paysOnce = [] {
  PlayerGameCurrency::OnPaid.Add([] { Taps::Pause(0.3); });
  return true;
}();
