/*
 * Finds the victory screen below its own object, hides it until the scene asks for it by name, and
 * closes an open message on the back key.
 */
#include "game/arena/victory/victory_menu_controller.h"

#include "engine/input/input.h"
#include "game/menu/popup_message_screen.h"
#include "game/state/globals_moments.h"

static const RegisterComponent<VictoryMenuController> s_class;

void VictoryMenuController::Start() {
  if (const Object* screen = object->FindChild(VictoryScreenNames::VictoryGUIScreen)) {
    m_objVictoryGUIScreen = screen->Get<IScreen>();
  }
  // Needs the screen that was just looked up; any earlier it would hide nothing.
  HideAllVicoryScreens();
  Globals::EnableDisable2DChristmaxDecoration(object);
}

void VictoryMenuController::Update() {
  if (Input::IsKeyReleased("Escape") && PopupMessageScreen::m_bIsPopUpActive()) {
    PopupMessageScreen::ClosePopUpOnBackKeyPress();
  }
}

void VictoryMenuController::HideAllVicoryScreens() {
  if (m_objVictoryGUIScreen) m_objVictoryGUIScreen->HideScreen();
}

void VictoryMenuController::ShowSpecificVictoryScreen(const std::string& name) {
  if (name == VictoryScreenNames::VictoryGUIScreen && m_objVictoryGUIScreen) m_objVictoryGUIScreen->ShowScreen(0, 0);
}
