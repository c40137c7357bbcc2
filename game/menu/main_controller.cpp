#include "game/menu/main_controller.h"

#include "engine/core/clock.h"
#include "engine/render/camera.h"
#include "game/effects/showroom/dealer_camera_controller.h"
#include "game/menu/earlier_menu.h"
#include "game/menu/game_controller.h"
#include "game/menu/i_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/menu_routes.h"
#include "game/menu/popup_manager.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/picture/post_processing.h"
#include "game/robots/model/custom_robot.h"
#include "game/state/game_debug.h"
#include "game/state/globals_player.h"
#include "game/state/screen_return.h"

namespace {

using namespace Globals;

/// Panels that don't open by name are left to their manager.
void Hide(Component* component) {
  const auto* panel = dynamic_cast<IUGUIScreen*>(component);
  if (panel && !panel->IsActive()) return;
  if (auto* screen = dynamic_cast<IScreen*>(component)) {
    screen->HideScreen();
  } else if (component && !panel) {
    component->object->Call("HideScreen");
  }
}

}  // namespace

// ---- Screens ----

Component* MainController::FindScreen(std::string_view className) const {
  if (const auto found = m_screens.find(ClassInThisMenu(className)); found != m_screens.end()) return found->second;
  const UGUIScreenManager* panels = GameController::Instance().UGUIScreenManagerHandle();
  for (const PanelLayout& layout : PanelLayouts()) {
    if (!panels || layout.className != className) continue;
    if (const auto* popup = std::get_if<eUGUIPopupPanels>(&layout.id)) return panels->GetUGUIPopupPanel(*popup);
    return dynamic_cast<Component*>(panels->GetUGUIPanel(std::get<eUGUIScreenPanels>(layout.id)));
  }
  return nullptr;
}

IUserDataScreen* MainController::UserDataScreenObject() const {
  const UGUIScreenManager* panels = GameController::Instance().UGUIScreenManagerHandle();
  auto* bar = panels ? dynamic_cast<IUserDataScreen*>(panels->GetUGUIPanel(eUGUIScreenPanels::UserDataPanel)) : nullptr;
  static IUserDataScreen s_none;
  return bar ? bar : &s_none;
}

// ---- Navigation ----

void MainController::ShowScreen(const std::string& strScreenName, bool hideCurrentScreen) {
  if (UGUIScreenManager* panels = GameController::Instance().UGUIScreenManagerHandle()) panels->HideAllScreens();
  if (hideCurrentScreen) HideCurrentScreen();
  LastScreenInfo::m_CurrentScreen = strScreenName;
  m_strPreviousScreenName = m_strCurrentScreenName;
  ShowScreenInternal(strScreenName);
}

void MainController::Show(const std::string& screenName) {
  // Another controller may have taken over before the menu had opened anything.
  const std::string& current =
      m_strCurrentScreenName == ScreenNames::NONE ? ScreenNames::TITLE : m_strCurrentScreenName;
  ShowScreenInternal(screenName.empty() ? current : screenName);
}

void MainController::ShowScreenInternal(const std::string& strScreenName) {
  ResetBar(*UserDataScreenObject());
  if (const MenuRoute* route = FindRoute(strScreenName)) {
    Open(*route);
  } else {
    LogWarning("the menu has no screen {}", strScreenName);
  }
  LastScreenInfo::m_iIndex = 0;
  LastScreenInfo::m_iSubIndex = 0;
  GetAddTimeInterval();
  SetAdTime();
}

void MainController::Open(const MenuRoute& route) {
  if (route.screenName == std::string_view(ScreenNames::TITLE) ||
      route.screenName == std::string_view(ScreenNames::MODE_SELECTION_SCREEN)) {
    ForgetWaysBack();  // whatever had sent him to the garage
  }
  m_strCurrentScreenName = route.screenName;
  LastScreenInfo::m_Contoller = eController::MENU_CONTROLLER;  // a mode may have opened a screen on its way out
  UpdateUpgradeTimers();  // what was delivered counts in all that the screen shows, and in the next fight
  if (route.needsRobot) ShowSelectedRobot();
  ShowView(route.view);
  BlurView(false);
  auto* screen = dynamic_cast<IScreen*>(FindScreen(route.className));
  OpenScreen(route, screen, *UserDataScreenObject());
  m_objCurrentScreen = screen;
}

void MainController::HideCurrentScreen() {
  if (m_objCurrentScreen) m_objCurrentScreen->HideScreen();
}

void MainController::HideScreen(const std::string& screenName) {
  using namespace ScreenNames;
  for (const char* challenge :
       {CHALLENGE_MODE_SELECTION, CHALLENGE_SELECTION_SCREEN, CHALLENGE_SCREEN, CH_FIGHTS_SCREEN, CH_REWARD_SCREEN}) {
    if (screenName == challenge) Hide(FindScreen(FindRoute(challenge)->className));
  }
}

void MainController::HideALLScreen() {
  UserDataScreenObject()->HideScreen();
  for (const PanelLayout& layout : PanelLayouts()) Hide(FindScreen(layout.className));
  for (const MenuLayout& layout : MenuLayouts()) {
    if (layout.className != std::string_view("PopupMessageScreen")) Hide(FindScreen(layout.className));
  }
  // Those that still wait would open over what comes now.
  PopupManager::Instance().EmptyPopups();
  m_popups.Clear();
}

// ---- Behind the screens ----

void MainController::ShowView(MenuView view) {
  if (m_camRobot) m_camRobot->SetEnabled(view == MenuView::Robot);
  if (m_camHome) m_camHome->SetEnabled(view == MenuView::Home);
  if (m_camOther) m_camOther->SetEnabled(view == MenuView::Other);
}

void MainController::BlurView(bool isBlurred) {
  for (const Ref<Camera>& camera : {m_camRobot, m_camHome, m_camOther}) {
    auto* look = camera ? camera->object->Get<PostProcessing>() : nullptr;
    if (look) look->m_bIsPaused = isBlurred;
  }
}

void MainController::ShowSelectedRobot() {
  if (!m_objCustomRobot) m_objCustomRobot = CustomRobot::MakeSelected();
}

void MainController::LoadRobot() {
  ShowSelectedRobot();
  if (!m_objCamController) return;
  if (m_objCustomRobot && !m_objCamController->IsEnabled()) {
    m_objCamController->SetEnabled(true);
    m_objCamController->InitCameraController({0, 1.25f, 0}, -1.5f, -2, 1.5f, 1.5f, 0);
  }
  m_objCamController->StartSwipeController();
}

void MainController::SetTimeScale(int val) { Time::SetScale(static_cast<float>(val)); }

// ---- As one of the scene controllers ----

bool MainController::OnBackButtonPressed() {
  if (!IsActive()) return false;
  QV::Debug::Debug::Log("Back from {0}", m_strCurrentScreenName);
  BackButtonPress();
  return true;
}
