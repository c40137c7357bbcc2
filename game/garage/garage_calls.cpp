#include "game/garage/garage_calls.h"

#include "engine/scene/template.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/assets/asset_bundles.h"
#include "game/career/upper_offers.h"
#include "game/effects/showroom/dealer_camera_controller.h"
#include "game/garage/upgrade/upgrade_events.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/robot_on_show.h"
#include "game/menu/screen_calls.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/legend_robot_records.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"

using namespace ScreenCalls;

/// The moves of a new robot, until the player buys others.
static constexpr const char* kMoves = "ruvuzod";

std::shared_ptr<PlayerRobotInfo> GarageCalls::TakeSelectedRobot() {
  const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
  if (!robot) return nullptr;
  MainController::m_objCustomRobotData = robot->CustomRobotData;
  MainController::m_objTempCustomRobotData = nullptr;  // a message in the inbox may have led him away from another
  MainController::bIsEditRobot = MainController::m_objCustomRobotData != nullptr;
  if (MainController::m_objCustomRobot) {
    const Object* model = MainController::m_objCustomRobot->GetRobotTransform();
    if (!model || !Globals::Equals(model->Name(), robot->m_strRobotName)) RemoveRobotOnShow();
  }
  MainController::ShowSelectedRobot();
  return robot;
}

void GarageCalls::SelectRobot(const std::string& robotName) {
  UserData::Instance().SetPlayerRobotName(robotName);
  const std::shared_ptr<PlayerRobotInfo> robot = TakeSelectedRobot();
  if (!robot) return;
  SavedValue<std::string>& last =
      robot->m_bIsCustomRobot ? Globals::LastEquippedCustomRobot : LegendRobotRecords::LastEquippedLegendRobot;
  last = robot->RobotName();
}

bool GarageCalls::BeginNewRobot() {
  const int slot = CustomRobotHandler::Instance().GiveBYOREmptySlot();
  if (slot < 0) {
    Tell("warning_title", "all_slots_occupied_text");
    return false;
  }
  RemoveRobotOnShow();
  MainController::bIsEditRobot = false;
  const auto robot = std::make_shared<CustomRobotData>();
  robot->m_custom_robot_display_name = "PlayerBot";
  robot->m_custom_robot_tier = MainController::m_eSelectedTier;
  robot->m_custom_robot_slot = slot;
  robot->m_custom_robot_anim_info.fill(kMoves);
  MainController::m_objCustomRobotData = robot;
  MainController::m_objTempCustomRobotData = nullptr;
  MainController::m_objCustomRobot = std::make_shared<CustomRobot>(Globals::BYORCubemapName);
  return true;
}

bool GarageCalls::LeaveThroughBackStack() {
  const std::optional<Globals::ScreenBackInfo> back = Globals::PopScreen();
  if (!back) return false;
  FightAnalysisData::Instance().m_eFightModePlayed = eGameModes::NONE;
  Globals::LastScreenInfo::m_CurrentScreen = back->m_PreviousScreen;
  Globals::LastScreenInfo::m_Contoller = back->m_PrevContoller;
  if (back->m_PrevContoller == eController::PVP_CONTROLLER) {  // it lives in a scene of its own
    ChangeScene(eLoadingType::LOADING6, back->m_NextSceneToLoad);
  } else {
    Globals::eCurrLoadingType = eLoadingType::LOADING6;
    GameController::Instance().Show(Globals::GetGameControllers(back->m_PrevContoller), ScreenNames::NONE);
  }
  return true;
}

void GarageCalls::HoldCameraBehindPopups() {
  DealerCameraController* camera = Menu().m_objCamController;
  if (!camera) return;
  const bool isCovered = PopupMessageScreen::m_bIsPopUpActive() || Globals::isCustomPopUpActive;
  if (isCovered == !camera->IsSwipeControllerEnabled()) return;
  if (isCovered) {
    camera->StopCameraController();
    camera->StopSwipeController();
  } else {
    camera->StartSwipeController();
    camera->ContinueCameraController();
  }
}

void GarageCalls::TellOfElementalLock() {
  const auto picture = AssetBundles::LoadResource<Template>("menuprefabs/photos/fire_image");
  Tell("unlock_part_title",
       BaseScreen::GetValueText("unlock_element_part_message", Globals::UNLOCK_ELEMENTAL_PART_TIER + 1), {},
       picture ? Object::Copy(picture->Root()) : nullptr);
}

bool GarageCalls::IsVideoOffered(const std::string& placement) {
  return UpperOffers::IsVideoAvailable(placement) && !Globals::gIsPremiumUser && Globals::bIsAdMonetizationActive();
}

void GarageCalls::SendVideoReward(const std::string& what) {
  const char* player = Globals::gIsPremiumUser ? "Paid" : "Grind";
  TolmarMobileAnalyticsManager::getInstance().SendEvent(
      "Ad_Rewards_Popup", fmt::format("{};{};;;;;;;;;;;{};Watch_Video", what, UpgradeEvents::Progress(), player));
}
