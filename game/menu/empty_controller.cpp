#include "game/menu/empty_controller.h"

#include "engine/core/members.h"
#include "engine/input/input.h"
#include "engine/ui/controls/taps.h"
#include "game/menu/empty_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"

static const RegisterComponent<EmptyController> s_class;

void EmptyController::Describe(Members& m) { m("controller", m_name); }

std::string EmptyController::PreviousScreenName() const { return ScreenNames::NONE; }
std::string EmptyController::CurrentScreenName() const { return ScreenNames::NONE; }

void EmptyController::Show(const std::string& /*screenName*/) {
  if (MainController* menu = GameController::Instance().MainControllerHandle()) {
    menu->Set3DRobotCamera(false);
    menu->UserDataScreenObject()->ShowScreen(0, 0);
    menu->UserDataScreenObject()->ShowBackButton();
  }
  if (auto* screen = object->GetBelow<EmptyScreen>(true)) screen->ShowScreen(0, 0);
}

bool EmptyController::OnBackButtonPressed() {
  if (!IsActive()) return false;
  GameController::Instance().Show(m_previous, ScreenNames::NONE);
  return true;
}

void EmptyController::Update() {
  if (Input::IsKeyReleased("Escape") && Taps::ArePassing(Kit::Sprites)) OnBackButtonPressed();
}
