// Where the player goes from the parts store, and what becomes of the robot then.
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/garage/garage_calls.h"
#include "game/garage/parts/new_parts_selection_screen_ugui.h"
#include "game/garage/parts/workbench.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/robot_on_show.h"
#include "game/menu/screen_calls.h"
#include "game/robots/custom_robot_data.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/owned_parts_info.h"
#include "game/state/globals_saved.h"
#include "game/state/screen_return.h"

namespace {
using namespace ScreenCalls;

constexpr double kSecondsToOtherController = 0.5;

void Send(const std::string& event, const std::string& details) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, details);
}

}  // namespace

// ---- Elements ----

void NewPartsSelectionScreen_UGUI::CallbackConvertBtnClicked() {
  PlayTap();
  Send("Edit_Menu", "Convert");
  const std::shared_ptr<CustomRobotData> robot = MainController::m_objCustomRobotData;
  if (Workbench::IsElementalLeagueOpen() && robot && !robot->IsRobotCreationComplete()) {
    return Tell("", "Robot_incomplete");
  }
  const bool canConvert = Workbench::IsElementalLeagueOpen() && robot && robot->IsAnyPartElement() != eElement::NONE;
  Menu().ShowCustomPopUp(canConvert ? ePopupType::ELEMENT_CONVERSION_POPUP : ePopupType::ELEMENT_INFO_POPUP);
}

// ---- Other screens ----

void NewPartsSelectionScreen_UGUI::CallbackNavBtnClicked(const std::string& button, const std::string& screen) {
  PlayTap();
  Send("Edit_Menu", button);
  LeaveTo(screen);
}

void NewPartsSelectionScreen_UGUI::HandleBackKey() {
  if (COwnedPartsInfo::IsPartsFTUEOn()) {
    const bool isDone = Globals::CurrTutorialState == eTutorialStates::PARTSEL_CUSTOMIZATION_COMPLETE;
    return isDone ? LeaveWithFirstRobot() : AskWhetherToQuit();
  }
  m_btnInfo->IsOn() ? LeaveTo(ScreenNames::NEW_OWNED_ROBOT_SCREEN) : SetInfoSection(false);
}

void NewPartsSelectionScreen_UGUI::LeaveTo(const std::string& screen) {
  Workbench::IsAnyOnTrial() ? AskBeforeLeavingTo(screen) : Leave(screen);
}

void NewPartsSelectionScreen_UGUI::AskBeforeLeavingTo(const std::string& screen) {
  Ask("", MainController::bIsEditRobot ? "edit_warning_preview" : "new_warning_preview", [this, screen](bool leaves) {
    ReportAnswer(leaves);
    if (leaves) Leave(screen);
  });
}

void NewPartsSelectionScreen_UGUI::ReportAnswer(bool leaves) {
  Send("Save_Changes", (leaves ? "Yes;" : "No;") + Menu().CurrentScreenName());
}

/// Without the parts on trial. From now on nothing can be tapped.
void NewPartsSelectionScreen_UGUI::Leave(const std::string& screen) {
  m_untouchable = {TapBlock(this, Kit::Canvas), TapBlock(this, Kit::Sprites)};
  const std::shared_ptr<CustomRobotData> robot = MainController::m_objCustomRobotData;
  DestroyScreenElements();
  if (robot && robot->IsRobotCreationComplete()) {
    Menu().SaveBYOR();
  } else {
    RemoveRobotOnShow();
  }
  if (screen == ScreenNames::ANIMATIONS_SELECTION_SCREEN && MainController::m_objCustomRobot) {
    MainController::m_objCustomRobot->AttachRootMotionWithStanceAnim();
  }
  m_nextScreen = screen;
  const bool isToOther = screen == ScreenNames::NEW_OWNED_ROBOT_SCREEN && !Globals::IsPushPopScreenListEmpty();
  In<&NewPartsSelectionScreen_UGUI::GoOn>(isToOther ? kSecondsToOtherController : kPhotoSeconds);
}

/// Back to the garage means back to where he came from, when another mode sent him here.
void NewPartsSelectionScreen_UGUI::GoOn() {
  if (m_nextScreen == ScreenNames::NEW_OWNED_ROBOT_SCREEN && GarageCalls::LeaveThroughBackStack()) return;
  Open(m_nextScreen);
}

void NewPartsSelectionScreen_UGUI::DestroyScreenElements() {
  MainController::m_objTempCustomRobotData = nullptr;
  HidePartInfo();
  filters = {};
}
