#include "game/menu/double_taps.h"

#include "engine/ui/controls/taps.h"
#include "game/menu/popup_message_screen.h"
#include "game/state/purse/player_game_currency.h"

void EndDoubleTap() { Taps::Pause(0.3); }

static const bool s_listens = [] {
  PlayerGameCurrency::OnPaid.Add(&EndDoubleTap);  // it would else pay again
  PopupMessageScreen::OnPopupActive.Add([](bool) { EndDoubleTap(); });
  return true;
}();
