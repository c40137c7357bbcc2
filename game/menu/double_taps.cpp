#include "game/menu/double_taps.h"

#include "engine/ui/controls/control.h"
#include "engine/ui/controls/taps.h"
#include "game/menu/popup_message_screen.h"
#include "game/state/purse/player_game_currency.h"

namespace {

/// For a button over a whole screen, or one that shows a text: the second half of a double tap on it would skip that or
/// the next text unread, or choose what lies behind.
class EndsDoubleTap final : public Component {
  void Start() override {
    object->Need<Control>().changed.Add([](Control&) { EndDoubleTap(); });
  }
};
const RegisterComponent<EndsDoubleTap> s_class;

}  // namespace

void EndDoubleTap() { Taps::EndDoubleTap(); }

static const bool s_listens = [] {
  PlayerGameCurrency::OnPaid.Add(&EndDoubleTap);  // it would else pay again
  // What has opened comes unexpected, also under a quick finger that is on its way to something else.
  PopupMessageScreen::OnPopupActive.Add([](bool isActive) { isActive ? Taps::Pause() : EndDoubleTap(); });
  return true;
}();
