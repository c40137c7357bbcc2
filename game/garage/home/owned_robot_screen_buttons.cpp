// Where the buttons of the garage's home screen lead.
#include "game/analytics/player_wallet_qva.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/tournament.h"
#include "game/effects/showroom/dealer_camera_controller.h"
#include "game/garage/garage_calls.h"
#include "game/garage/home/owned_robot_screen_ugui.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_host.h"
#include "game/menu/robot_on_show.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/model/custom_robot.h"
#include "game/sound/sound_effect.h"
#include "game/state/globals_saved.h"
#include "game/state/screen_return.h"

namespace {

using namespace ScreenCalls;
using enum eTutorialStates;

void SendEvent(const char* event, const char* details) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, details);
}

/// Tells the player if his robot lacks parts.
bool IsRobotReady() {
  const std::shared_ptr<CustomRobotData> built = CustomRobotHandler::Selected();
  if (!built || built->IsRobotCreationComplete()) return true;
  Tell("", "Robot_incomplete");
  return false;
}

/// What the tutorial makes of a tap on the play button.
void AdvanceTutorial() {
  if (!Globals::BYORTutorialModeActive) return;
  const eTutorialStates state = Globals::CurrTutorialState;
  if (state == NEWOWN_FIRST_FIGHT) {
    Globals::CurrTutorialState = MODESEL_FORCE_INTRO;
    SendEvent("FTUE", "Tap_BYOR_Map");
  } else if (state == NEWOWN_FIRST_CHAMP_FIGHT) {
    Globals::CurrTutorialState = NEWOWN_NAVIGATE_MAP;
    SendEvent("FTUE", "FTUE_1_Complete");
  } else if (state == UPGRADE_FTUE_END) {
    Globals::CurrTutorialState = MODESEL_ALLMODES_UNLOCK;
  }
}

}  // namespace

void OwnedRobotScreen_UGUI::OnCareerModeButtonClicked(Control&) {
  PlayTap();
  const bool needsDownload = Globals::BYORTutorialModeActive && Globals::CurrTutorialState == NEWOWN_FIRST_CHAMP_FIGHT;
  if (needsDownload && !UpperMenu::IsDownloadComplete()) return UpperMenu::DownloadAssets(true);
  SendEvent("Robot_Menu", "Map");
  if (!IsRobotReady()) return;
  AdvanceTutorial();
  if (DealerCameraController* camera = Menu().m_objCamController; camera && !camera->IsSwipeControllerEnabled()) {
    camera->StartSwipeController();
    camera->ContinueCameraController();
  }
  Globals::LastScreenInfo::m_ScreenNameNavigateFrom.clear();
  Open(ScreenNames::MODE_SELECTION_SCREEN);
}

void OwnedRobotScreen_UGUI::OnUgradeModeButtonClicked(Control&) {
  SendEvent("Robot_Menu", "Upgrade");
  if (!IsRobotReady()) return;
  Open(ScreenNames::UPGRADE_NEW);
  PlayerWalletQVA::IsUpgradeFromGarage = true;
  PlayerWalletQVA::SetUpgradeQVA_ScreenName("Upgrade_Screen");
  SendEvent("Robot_Menu", CustomRobotHandler::Selected() ? "Switch_Custom" : "Switch_Legends");
}

void OwnedRobotScreen_UGUI::OnEditModeButtonClicked(Control&) {
  const std::shared_ptr<CustomRobotData> built = CustomRobotHandler::Selected();
  MainController::bIsEditRobot = built && built->IsRobotCreationComplete();
  if (!built) return Open(ScreenNames::PAINT_SHOP_SCREEN);
  MainController::m_objCustomRobotData = built;
  Open(ScreenNames::NEW_PARTS_SELECTION_SCREEN);
  SendEvent("Robot_Menu", "Edit");
}

void OwnedRobotScreen_UGUI::OnCraftModeButtonClicked(Control&) {
  PlayTap();
  if (Tournament::Instance().CurrentProgressedTier() == 0) return Tell("craft_lock_header_text", "craft_lock_text");
  Open(ScreenNames::CRAFTING_SCREEN);
}

void OwnedRobotScreen_UGUI::OnRecordEditNameBtnPressed(Control&) {
  PlayTap();
  Menu().ShowCustomPopUp(ePopupType::RECORD_ROBOT_VO_POPUP);  // it still shows the tutorial
  Globals::bIsPersonalizeTutorialActive = false;
  m_PeronalisationBadge->SetActive(false);
}

/// The store shows a robot of its own.
void OwnedRobotScreen_UGUI::OnLegendRobotBtnPressed(Control&) {
  PlayTap();
  const Object* shown =
      MainController::m_objCustomRobot ? MainController::m_objCustomRobot->GetRobotTransform() : nullptr;
  if (MainController::bIsEditRobot && shown) Globals::LastEquippedCustomRobot = shown->Name();
  RemoveRobotOnShow();
  MainController::bIsEditRobot = false;
  Open(ScreenNames::LEGEND_ROBOT_SELECTION_SCREEN);
}

void OwnedRobotScreen_UGUI::OnCustomRobotBtnPressed(Control&) {
  PlayTap();
  if (GarageCalls::BeginNewRobot()) Open(ScreenNames::NEW_PARTS_SELECTION_SCREEN);
  SendEvent("Robot_Menu", "New_Mainframe");
}

void OwnedRobotScreen_UGUI::OnAnnouncementTagClicked(Control&) {
  Play(SoundEffect::Button_Tap_Positive);
  PopupHost::OpenStore(eInAppScreen::cash_selector);
}
