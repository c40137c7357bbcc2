// What double taps must not do in the menus, beside what taps.h says.
#include "engine/ui/controls/control.h"
#include "engine/ui/controls/taps.h"
#include "game/menu/popup_message_screen.h"
#include "game/state/purse/player_game_currency.h"

namespace {

/// For a button whose next tap means something else: the second half would pass a text unread, or take back what the
/// first one did.
class EndsDoubleTap final : public Component {
  void Start() override {
    object->Need<Control>().changed.Add([](Control&) { Taps::EndDoubleTap(); });
  }
};
const RegisterComponent<EndsDoubleTap> s_class;

const bool s_listens = [] {
  PlayerGameCurrency::OnPaid.Add(&Taps::EndDoubleTap);  // it would else pay again
  // A message comes unexpected, also under a quick finger that is on its way to something else.
  PopupMessageScreen::OnPopupActive.Add([](bool isActive) {
    if (isActive) Taps::Pause();
  });
  return true;
}();

}  // namespace
