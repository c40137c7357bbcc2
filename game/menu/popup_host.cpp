#include "game/menu/popup_host.h"

#include "game/menu/game_controller.h"
#include "game/menu/i_in_app_controller.h"
#include "game/menu/i_in_app_screen.h"
#include "game/menu/screen_names.h"
#include "game/state/globals.h"

IGameController* PopupHost::Find() { return GameController::Instance().CurrentActiveController(); }

void PopupHost::Show(ePopupType popup) {
  if (IGameController* host = Find()) host->ShowCustomPopUp(popup);
}

void PopupHost::Hide(ePopupType popup) {
  if (IGameController* host = Find()) host->HideCustomPopUp(popup);
}

std::string PopupHost::CurrentScreenName() {
  const IGameController* host = Find();
  return host ? host->CurrentScreenName() : "";
}

void PopupHost::UpdateUserData() {
  if (IGameController* host = Find()) host->UpdateUserDataOnScreen();
}

void PopupHost::RunAnimation(eAchievement achievement) {
  if (IGameController* host = Find()) host->RunAnimation(achievement);
}

void PopupHost::OpenStore(eInAppScreen section) {
  Globals::gInAppScreen = section;
  if (auto* store = dynamic_cast<IInAppController*>(Find())) return store->obj_InAppScreen()->SnapToSection(section);
  GameController::Instance().Show(eGameControllers::InAppController, ScreenNames::NONE);
}
