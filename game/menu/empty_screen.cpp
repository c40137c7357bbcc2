#include "game/menu/empty_screen.h"

#include "engine/ui/controls/button.h"
#include "game/menu/game_controller.h"
#include "game/state/kdm_ext_methods.h"

namespace {

const RegisterComponent<EmptyScreen> s_class;

}  // namespace

eUGUIScreenPanels EmptyScreen::PanelName() const {
  return EnumUtils::FromDescription<eUGUIScreenPanels>(object->Name());
}

void EmptyScreen::Describe(Members& m) { m("back", m_back); }

void EmptyScreen::ShowScreen(int, int) { object->SetActive(true); }

void EmptyScreen::Start() {
  if (auto* button = object->GetBelow<Button>()) {
    button->clicked.Add([](Control&) { GameController::Instance().OnBackButtonClicked(); });
  }
  object->SetActive(false);
}
