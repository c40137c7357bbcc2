#include "game/home/first_robot.h"

#include "game/menu/empty_screen.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/upper_menu.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"

namespace {

/// What the first head and torso would leave of the money for them.
constexpr int kCoinsForUpgrades = 4000;

/// Whoever closed the game before he had built one.
const bool s_start = [] {
  UpperMenu::OnStarted.Add([] {
    if (Globals::CurrTutorialState != eTutorialStates::TITLE_GAME_INTRODUCTION) FirstRobot::GiveWhereNoneCanBeBuilt();
  });
  return true;
}();

}  // namespace

bool FirstRobot::GiveWhereNoneCanBeBuilt() {
  const MainController& menu = *GameController::Instance().MainControllerHandle();
  UserData& player = UserData::Instance();
  if (player.m_objSelectedRobot || !dynamic_cast<EmptyScreen*>(menu.FindScreen("NewPartsSelectionScreen_UGUI"))) {
    return false;
  }
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("vantor", eLeague::BRONZE);
  player.SetPlayerRobotName("vantor");
  player.m_objBalance.AddCoins(kCoinsForUpgrades);
  Globals::CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;
  Globals::BYORTutorialModeActive = false;
  return true;
}
