// What the menu's controller does with the player's robots.
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/menu/new_achievements.h"
#include "game/state/globals_prices.h"
#include "game/state/globals_saved.h"
#include "game/state/in_app_data.h"
#include "game/state/user_data.h"

using namespace Globals;

void MainController::UpdateUpgradeTimers() {
  if (BYORTutorialModeActive) return;
  COwnedPartsInfo::Instance().CheckForExpiedUpgradeTimers();
  COwnedRobotsInfo::Instance().CheckForExpiedUpgradeTimers();
  if (const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot) {
    robot->UpdateAps();
    UserDataScreenObject()->UpdateUserDataRank();
  }
}

void MainController::CallBackFirstDealPurchessSucess() {
  CustomPlayerPref::SetInt(PlayerPrefData::Key_PromationalDealLaunch, 2, true);
  ShowOfferInApp = 2;
  COwnedRobotsInfo& robots = COwnedRobotsInfo::Instance();
  if (!robots.IsRobotOwned("vantor")) {
    ShowNewAchievements(eAchievementCause::TIER);
    robots.AddRobotInOwnedList("vantor", eLeague::BRONZE);
    UpdateXp(UserLevel::eXPCategory::BUY_ROBOT);
  }
  UserData& player = UserData::Instance();
  player.m_objBalance.AddCash(StarterPackGoldCoinsQty());
  player.m_objBalance.AddCoins(StarterPackRealCoinsQty());
  UpdateUserDataOnScreen();
}
