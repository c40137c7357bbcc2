#include "game/menu/popup_host.h"

#include "engine/core/object.h"
#include "game/menu/game_controller.h"
#include "game/menu/i_in_app_controller.h"
#include "game/menu/i_in_app_screen.h"
#include "game/menu/screen_names.h"
#include "game/state/globals.h"

namespace {

template <class... Arguments>
void CallLeagues(std::string_view operation, Arguments... arguments) {
  if (Object* leagues = FindObject("PVPUIController")) leagues->Call(operation, arguments...);
}

}  // namespace

IGameController* PopupHost::Find() { return GameController::Instance().CurrentActiveController(); }

void PopupHost::Show(ePopupType popup) {
  if (IGameController* host = Find()) return host->ShowCustomPopUp(popup);
  CallLeagues("ShowCustomPopUp", static_cast<double>(popup));
}

void PopupHost::Hide(ePopupType popup) {
  if (IGameController* host = Find()) return host->HideCustomPopUp(popup);
  CallLeagues("HideCustomPopUp", static_cast<double>(popup));
}

std::string PopupHost::CurrentScreenName() {
  const IGameController* host = Find();
  return host ? host->CurrentScreenName() : "";
}

void PopupHost::UpdateUserData() {
  if (IGameController* host = Find()) return host->UpdateUserDataOnScreen();
  CallLeagues("UpdateUserDataOnScreen");
}

void PopupHost::RunAnimation(eAchievement achievement) {
  if (IGameController* host = Find()) return host->RunAnimation(achievement);
  CallLeagues("RunAnimation", static_cast<double>(achievement));
}

void PopupHost::OpenStore(eInAppScreen section) {
  Globals::gInAppScreen = section;
  if (auto* store = dynamic_cast<IInAppController*>(Find())) return store->obj_InAppScreen()->SnapToSection(section);
  GameController::Instance().Show(eGameControllers::InAppController, ScreenNames::NONE);
}
