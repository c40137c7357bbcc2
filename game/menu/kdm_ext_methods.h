#pragma once
#include "game/menu/game_controller.h"
#include "game/menu/ugui_screen_manager.h"

/// Short ways to the menu's panels and controllers. All answer nothing when there is none, or it is of another class.
namespace KDMExtMethods {

inline IUGUIScreen* GetInstance(eUGUIScreenPanels value) {
  const UGUIScreenManager* panels = GameController::Instance().UGUIScreenManagerHandle();
  return panels ? panels->GetUGUIPanel(value) : nullptr;
}
template <class T>
T* GetInstance(eUGUIScreenPanels value) {
  return dynamic_cast<T*>(GetInstance(value));
}
inline IGameController* GetInstance(eGameControllers value) { return GameController::Instance().GetController(value); }
template <class T>
T* GetInstance(eGameControllers value) {
  return dynamic_cast<T*>(GetInstance(value));
}

}  // namespace KDMExtMethods
