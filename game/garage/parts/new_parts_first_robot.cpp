// The parts store during the tutorial in which a new player builds his first robot; see parts_tutorial.h for what he
// sees.
#include "engine/storage/preferences.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/garage/parts/new_parts_selection_screen_ugui.h"
#include "game/garage/parts/workbench.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/state/globals_prices.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"

namespace {
using enum eTutorialStates;

/// Only the common moves.
constexpr const char* kMoves = "ruvuzod";
/// Head and torso are for the player to choose.
constexpr std::pair<eBodyPartType, const char*> kFirstParts[] = {{eBodyPartType::R_HANDS, "dunmere"},
                                                                 {eBodyPartType::L_HANDS, "razuvad"},
                                                                 {eBodyPartType::R_LEGS, "razuvad"},
                                                                 {eBodyPartType::L_LEGS, "dunmere"}};

void Send(const std::string& step) { TolmarMobileAnalyticsManager::getInstance().SendEvent("FTUE", step); }

}  // namespace

void NewPartsSelectionScreen_UGUI::CreateTutorialRobot() {
  std::shared_ptr<CustomRobotData>& robot = MainController::m_objCustomRobotData;
  robot = CustomRobotHandler::Instance().GetCustomRobotInfo(0);
  if (robot) return;
  const Preferences::Hold together(Preferences::Shared());
  robot = std::make_shared<CustomRobotData>();
  robot->m_custom_robot_display_name = "PLAYERBOT";
  robot->m_custom_robot_anim_info.fill(kMoves);
  for (const auto& [part, donor] : kFirstParts) {
    const int copy = COwnedPartsInfo::Instance().AddPartInOwnedList(donor, part, eLeague::BRONZE, eElement::NONE);
    Workbench::PutOn({donor, part, eLeague::BRONZE, eElement::NONE, copy});
  }
}

void NewPartsSelectionScreen_UGUI::GiveCoinsForParts() {
  if (Globals::CurrTutorialState != PARTSEL_GET_STARTED || Globals::bIsBuildFTUECashGiven) return;
  const Preferences::Hold together(Preferences::Shared());
  UserData::Instance().m_objBalance.AddCoins(Globals::BUILD_FTUE_COINS());
  Globals::bIsBuildFTUECashGiven = true;
  ScreenCalls::Menu().UpdateUserDataOnScreen();
}

void NewPartsSelectionScreen_UGUI::AdvanceTutorial(eTutorialStates next, const std::string& event) {
  Globals::CurrTutorialState = next;
  if (!event.empty()) Send(event);
  ScreenCalls::Menu().UpdateUserDataOnScreen();  // its way back opens in the last step
  UpdateScreen();
}

void NewPartsSelectionScreen_UGUI::CallbackOverlayBgClicked() {
  if (Globals::CurrTutorialState == PARTSEL_GET_STARTED) {
    AdvanceTutorial(PARTSEL_SELECT_HEAD);
  } else if (Globals::CurrTutorialState == PARTSEL_INTRODUCTION) {
    AdvanceTutorial(PARTSEL_GET_STARTED, "FTUE_1_Start");
  }
}

/// The tutorials go on in the garage.
void NewPartsSelectionScreen_UGUI::LeaveWithFirstRobot() {
  const Preferences::Hold together(Preferences::Shared());  // the garage is no place without the robot
  Globals::CurrTutorialState = NEWOWN_CREATE_ROBOT;
  Send("Tap_BYOR_Back");
  Leave(ScreenNames::NEW_OWNED_ROBOT_SCREEN);
}
