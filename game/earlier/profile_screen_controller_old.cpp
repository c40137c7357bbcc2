#include "game/earlier/profile_screen_controller_old.h"

#include "game/career/tournament.h"
#include "game/earlier/scene_visits.h"
#include "game/home/user_data_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/pvp/screens/generic_panel_screen.h"

static const RegisterComponent<ProfileScreenController_Old> s_class;

void ProfileScreenController_Old::Start() {
  GameController::Instance().GetController(Name());  // which learns of it
  MainController::InitInapp();                       // a purchase may be under way
  Show("");
}

void ProfileScreenController_Old::Show(const std::string& screenName) {
  if (const Object* background = FindOrCreateScreen(*object, "genericbg_panel")) {
    background->Need<GenericPanelScreen>().ShowScreen(0, 0);
  }
  Bar().ShowScreen(0, 0);
  ProfileScreenController::Show(screenName);
}

IUserDataScreen& ProfileScreenController_Old::Bar() const {
  const Object* bar = FindOrCreateScreen(*object, "userdata");
  return bar ? bar->Need<UserDataScreen>() : ProfileScreenController::Bar();
}

// ---- Ways out ----

void ProfileScreenController_Old::BackButtonPress() {
  if (std::exchange(m_isLeaving, true)) return;
  const bool isBeginner = Tournament::Instance().CurrentProgressedTier() < 3;
  SceneVisits::GoBack(eController::PROFILE_CONTROLLER, isBeginner ? eLoadingType::LOADING10 : eLoadingType::LOADING1);
}

bool ProfileScreenController_Old::LeaveFor(eGameControllers controller) {
  if (controller != eGameControllers::InAppController) return false;
  if (!std::exchange(m_isLeaving, true))
    SceneVisits::GoOn(eController::PROFILE_CONTROLLER, eController::INAPP_CONTROLLER);
  return true;
}
