#pragma once
#include <map>
#include <typeindex>

#include "engine/core/object.h"
#include "game/menu/i_game_controller.h"

class MainController;
class MusicController;
class SoundManager;
class UGUIScreenManager;

/// The way to the scene controllers and to what scenes have only one of. It finds a controller when it is first asked
/// for, knows which one is active, switches between them, and hands the top bar's back button to the right one. It
/// outlives all scenes; what it has found goes with its scene. A controller is found by its class, also when it is not
/// active: it only has to stand in the scene.
class GameController {
 public:
  static GameController& Instance();

  /// A press of the back button is being handled by another controller than the menu's; the next `Show` ends that.
  /// Screens tell a way back from a fresh opening by it.
  bool BackFromDiffController = false;

  // ---- Found among the active objects of the loaded scenes, and kept; empty when there is none ----
  template <class T>
  T* Handle() {
    Ref<Target>& known = m_handles[typeid(T)];
    if (!known) known = FindComponent<T>();
    return static_cast<T*>(static_cast<Component*>(known.Get()));
  }
  MainController* MainControllerHandle();
  UGUIScreenManager* UGUIScreenManagerHandle();
  SoundManager* SoundManagerHandle();
  MusicController* MusicControllerHandle();

  // ---- Controllers ----
  /// Empty while none of that name is there.
  IGameController* GetController(eGameControllers value);
  /// The first active one besides the menu's, else the menu's, which a scene may lack.
  IGameController* CurrentActiveController();
  /// Hides everything and goes over to that controller, at this screen or, with "NONE" or nothing, at its own. For one
  /// that isn't there the active one may know another scene; else nothing changes.
  void Show(eGameControllers controllerName, const std::string& currentScreen);
  /// The active controller shows its screen again.
  void Show();
  /// The top bar's button. The phone's back key goes to the active controller alone.
  void OnBackButtonClicked();
  /// The scene ends.
  void Destroy();

 private:
  std::vector<Ref<IGameController>> ActiveOthers();

  std::map<std::type_index, Ref<Target>> m_handles;
  std::map<eGameControllers, Ref<IGameController>> m_controllers;
};
