#include "game/account/popups/pvp_please_wait_screen.h"

#include "engine/core/object.h"
#include "game/menu/upper_menu.h"

static const RegisterComponent<PVP_PleaseWait_Screen> s_class;

static const bool s_answers = (
    UpperMenu::IsPleaseWaitOn = [] { return FindComponent<PVP_PleaseWait_Screen>() != nullptr; }, true);

void PVP_PleaseWait_Screen::Start() {
  BaseScreen::Start();
  if (!m_isWanted) HideScreen();
}

void PVP_PleaseWait_Screen::ShowScreen(int, int) {
  m_isWanted = true;
  object->SetActive(true);
  ChangSpriteTextObject();
}
