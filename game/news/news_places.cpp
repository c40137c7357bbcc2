#include "game/news/news_places.h"

#include "game/career/mode_ways.h"
#include "game/career/tournament.h"
#include "game/garage/garage_calls.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_host.h"
#include "game/menu/robot_on_show.h"
#include "game/menu/screen_calls.h"
#include "game/profile/screens/profile_screen.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"

using namespace Globals;
using namespace ScreenNames;
using ScreenCalls::Open;

namespace {

bool IsBuiltRobotSelected() {
  const auto& robot = UserData::Instance().m_objSelectedRobot;
  return robot && robot->m_bIsCustomRobot;
}

/// For screens that work on a built robot: the player's last one, or the one of his tier.
void OpenForBuiltRobot(const char* screen) {
  if (!IsBuiltRobotSelected()) {
    std::string name = LastEquippedCustomRobot;
    if (name.empty()) {
      const int slot = Tournament::Instance().CurrentProgressedTier();
      const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
      if (!robot) return Open(NEW_OWNED_ROBOT_SCREEN);  // there he can build one
      name = robot->CustomRobotName();
    }
    GarageCalls::SelectRobot(name);
  }
  GarageCalls::TakeSelectedRobot();  // not a new one that he began for another mode and gave up
  Open(screen);
}

void OpenStockRobots() {
  if (IsBuiltRobotSelected()) RemoveRobotOnShow();
  MainController::bIsEditRobot = false;
  Open(LEGEND_ROBOT_SELECTION_SCREEN);
}

/// Not while the player still builds his first robot.
void OpenAfterTutorial(const char* screen) {
  if (!BYORTutorialModeActive) Open(screen);
}

void OpenAchievements() {
  ProfileScreen::m_CurrentProfileScreen = eProfileScreens::ACHIEVMENT;
  GameController::Instance().Show(eGameControllers::ProfileScreenController, NONE);
}

struct Place {
  const char* name;
  void (*open)();
};
constexpr Place kPlaces[] = {
    {"BYOR_BUILD", [] { OpenForBuiltRobot(NEW_PARTS_SELECTION_SCREEN); }},
    {"BYOR_PAINT", [] { OpenForBuiltRobot(PAINT_SHOP_SCREEN); }},
    {"BYOR_UPGRADE", [] { OpenForBuiltRobot(UPGRADE_NEW); }},
    {"BYOR_MOVES", [] { OpenForBuiltRobot(ANIMATIONS_SELECTION_SCREEN); }},
    {"LEGEND", &OpenStockRobots},
    {"MAP", [] { Open(CAREER_SCREEN); }},  // it has the map of the tiers
    {"CAREER", [] { OpenAfterTutorial(CAREER_SCREEN); }},
    {"CHALLENGE", [] { Open(CHALLENGE_SCREEN); }},
    {"CHALLENGE_MODE_SELECTION", [] { OpenAfterTutorial(CHALLENGE_MODE_SELECTION); }},
    {"IAP_FEATURE_PACK", [] { PopupHost::OpenStore(eInAppScreen::robot_pack_selector); }},
    {"IAP_GOLD_PACK", [] { PopupHost::OpenStore(eInAppScreen::cash_selector); }},
    {"IAP_SILVER_PACK", [] { PopupHost::OpenStore(eInAppScreen::coin_selector); }},
    {"IAP_NONCONSUMABLE_PACK", [] { PopupHost::OpenStore(eInAppScreen::battery_selector); }},
    {"IAP_FREECOINS_PACK", [] { PopupHost::OpenStore(eInAppScreen::free_coins_cash_selector); }},
    {"ACHIEVMENTS", &OpenAchievements},
    {"PVP_MENU", [] { ModeWays::Enter(eGameModes::PVP); }},
    {"LIVE_EVENTS", [] { ModeWays::Enter(eGameModes::LIVE_EVENTS); }},
    {"TAG_MENU", [] { ModeWays::Enter(eGameModes::TAG_MODE); }},
};

}  // namespace

void GoToNewsPlace(const std::string& place) {
  const auto found = std::ranges::find(kPlaces, place, &Place::name);
  if (found != std::end(kPlaces)) found->open();
}
