#include "game/menu/empty_screen.h"

#include "engine/ui/controls/button.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/state/kdm_ext_methods.h"

namespace {

const RegisterComponent<EmptyScreen> s_class;

}  // namespace

eUGUIScreenPanels EmptyScreen::PanelName() const {
  return EnumUtils::FromDescription<eUGUIScreenPanels>(object->Name());
}

void EmptyScreen::Describe(Members& m) { m("back", m_back); }

void EmptyScreen::ShowScreen(int index, int subIndex) {
  m_index = index;
  m_subIndex = subIndex;
  m_isWanted = true;
  object->SetActive(true);
}

void EmptyScreen::Start() {
  for (Button* button : object->GetAllBelow<Button>()) {
    button->clicked.Add([name = button->object->Name()](Control&) {
      GameController& game = GameController::Instance();
      MainController* menu = game.MainControllerHandle();
      if (FindRoute(name)) {
        menu->ShowScreen(name, true);
      } else if (menu && menu->currentPopUpType != ePopupType::NONE) {
        menu->HideCustomPopUp(menu->currentPopUpType);
      } else {
        game.OnBackButtonClicked();
      }
    });
  }
  if (!m_isWanted) object->SetActive(false);
}
