#include "game/menu/game_controller.h"

#include "game/menu/main_controller.h"
#include "game/menu/screen_names.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/sound/music_controller.h"
#include "game/sound/sound_manager.h"

namespace {

IGameController* FindController(eGameControllers value) {
  const auto all = FindComponents<IGameController>(true);
  const auto found = std::ranges::find(all, value, &IGameController::Name);
  return found == all.end() ? nullptr : *found;
}

}  // namespace

GameController& GameController::Instance() {
  static GameController instance;
  return instance;
}

MainController* GameController::MainControllerHandle() { return Handle<MainController>(); }
UGUIScreenManager* GameController::UGUIScreenManagerHandle() { return Handle<UGUIScreenManager>(); }
SoundManager* GameController::SoundManagerHandle() { return Handle<SoundManager>(); }
MusicController* GameController::MusicControllerHandle() { return Handle<MusicController>(); }

IGameController* GameController::GetController(eGameControllers value) {
  Ref<IGameController>& known = m_controllers[value];
  if (!known) known = FindController(value);
  return known;
}

/// A list of its own: what they do may add or take away controllers.
std::vector<Ref<IGameController>> GameController::ActiveOthers() {
  std::vector<Ref<IGameController>> active;
  for (const auto& [name, controller] : m_controllers) {
    if (name != eGameControllers::MainController && controller && controller->IsActive()) active.push_back(controller);
  }
  return active;
}

IGameController* GameController::CurrentActiveController() {
  const auto others = ActiveOthers();
  return others.empty() ? MainControllerHandle() : others.front().Get();
}

void GameController::Show(eGameControllers controllerName, const std::string& currentScreen) {
  IGameController* target = GetController(controllerName);
  if (!target && controllerName == eGameControllers::PVPController) target = MainControllerHandle();
  IGameController* active = CurrentActiveController();
  if (!target) {
    if (active && active->LeaveFor(controllerName)) return;
    LogWarning("there is no {} in this scene to go over to", NameOf(controllerName));
    return;
  }
  // Shown again, it still leads back to where the player came from.
  if (active != target) target->SetPreviousController(active ? active->Name() : eGameControllers::MainController);
  if (!currentScreen.empty() && currentScreen != ScreenNames::NONE) target->SetCurrentScreenName(currentScreen);
  if (active && active->Name() != eGameControllers::MainController) active->SetActive(false);
  if (UGUIScreenManager* panels = UGUIScreenManagerHandle()) panels->HideAllScreens();
  if (MainController* menu = MainControllerHandle()) menu->HideALLScreen();
  target->SetActive(true);
  target->Show("");
  BackFromDiffController = false;
}

void GameController::Show() {
  if (const auto others = ActiveOthers(); !others.empty()) {
    others.front()->Show("");
    return;
  }
  if (MainController* menu = MainControllerHandle()) menu->Show("");
  BackFromDiffController = false;
}

void GameController::OnBackButtonClicked() {
  for (const Ref<IGameController>& controller : ActiveOthers()) {
    if (!controller) continue;
    BackFromDiffController = true;
    if (controller->OnBackButtonPressed()) return;
  }
  if (UGUIScreenManager* panels = UGUIScreenManagerHandle(); panels && panels->OnBackButtonPressed()) return;
  if (MainController* menu = MainControllerHandle()) menu->OnBackButtonPressed();
}

void GameController::Destroy() {
  m_handles.clear();
  m_controllers.clear();
}
