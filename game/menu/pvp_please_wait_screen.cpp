#include "game/menu/pvp_please_wait_screen.h"

#include "engine/ui/label.h"
#include "engine/ui/tint.h"
#include "game/menu/game_controller.h"

static const RegisterComponent<PVP_PleaseWait_Screen> s_class;

bool PVP_PleaseWait_Screen::isPleaseWaitOn() { return FindComponent<PVP_PleaseWait_Screen>() != nullptr; }

void PVP_PleaseWait_Screen::Describe(Members& m) {
  m("darkcolor", darkcolor);
  m("faintcolor", faintcolor);
}

void PVP_PleaseWait_Screen::Start() {
  PopupMessageScreen::Start();
  SetTint(object->Need("bg"), GameController::Instance().MainControllerHandle() ? darkcolor : faintcolor);
  object->Need<Label>("checking_text").SetText(GetValueText("wait_msg_on_image_save_text"));
  if (!m_isWanted) HideScreen();
}

void PVP_PleaseWait_Screen::ShowScreen(int /*index*/, int /*subIndex*/) {
  m_isWanted = true;
  object->SetActive(true);
}
