#include "game/menu/menu_routes.h"

#include "game/analytics/player_wallet_qva.h"
#include "game/menu/i_screen.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/screen_names.h"
#include "game/state/screen_return.h"

namespace {

using enum MenuView;
using enum BarStep;
using namespace ScreenNames;
using namespace Globals;

const MenuRoute kRoutes[] = {
    {TITLE, "TitleScreen_UGUI", "Home_Screen", Home, true, {Show}, {HideBack}, true},
    // The garage.
    {NEW_OWNED_ROBOT_SCREEN, "OwnedRobotScreen_UGUI", "OwnedRobot_Screen", Robot, true, {Show}, {}},
    {NEW_PARTS_SELECTION_SCREEN, "NewPartsSelectionScreen_UGUI", "Parts_Screen", Robot, false, {Show}, {}},
    {ANIMATIONS_SELECTION_SCREEN, "AnimationsSelectionScreen_UGUI", "Moves_Screen", Robot, false, {}, {}},
    {PAINT_SHOP_SCREEN, "PaintShopScreen_UGUI", "Paint_Screen", Robot, true, {}, {}},
    {UPGRADE_NEW, "NewUpgradeScreen_UGUI", "Upgrade_Screen", Robot, true, {Show}, {}},
    {LEGEND_ROBOT_SELECTION_SCREEN, "LegendRobotSelectionScreen_UGUI", "Legend_Buy_Screen", Robot, false, {}, {}},
    {"CreateEditRobotSceen", "CreateEditRobotSceen", nullptr, Other, true, {Show}, {HideBack}},  // the earlier menu's
    {BYOR_SHOWCASE_SCREEN, "BYORShowCaseScreen", nullptr, Robot, false, {Hide}, {}},
    {CRAFTING_SCREEN, "CraftingScreen", nullptr, Other, false, {Show}, {}},
    // Ways into a fight, and back.
    {MODE_SELECTION_SCREEN, "NewModeSelectionScreen_UGUI", nullptr, Other, true, {Show}, {}},
    {CAREER_SELECTION_SCREEN, "CareerSelectionScreen_UGUI", nullptr, Other, true, {}, {}},
    {CAREER_SCREEN, "CareerScreen_UGUI", nullptr, Other, true, {}, {}},
    {BYOR_PREFIGHT_SCREEN, "ByorPreFightScreen_UGUI", "PreFight_Screen", Other, true, {Show}, {}},
    {REWARD, "CareerRewardScreen_UGUI", "Result_Screen", Other, true, {Show}, {HideBack, NoMoneyButtons}},
    {CHALLENGE_MODE_SELECTION,
     "ChallengesModeSelection_UGUI",
     "Challenge_Selection_Screen",
     Other,
     false,
     {Show},
     {Inventory},
     true},
    {CHALLENGE_SELECTION_SCREEN, "ChallengeSelectionScreen_UGUI", nullptr, Other, false, {Show}, {Inventory}, true},
    {CHALLENGE_SCREEN, "ChallengeScreen_UGUI", nullptr, Other, false, {Show}, {Inventory}, true},
    {CH_FIGHTS_SCREEN, "ChallengeFightScreen_UGUI", "PreFight_Screen", Other, false, {Show}, {Inventory}, true},
    {CH_REWARD_SCREEN, "ChallengeRewardScreen_UGUI", nullptr, Other, false, {}, {Show, HideBack}, true},
    // The rest.
    {OPTIONS, "OptionsScreen", nullptr, Other, true, {Show}, {}},
    {INBOX_SCREEN, "InBoxScreen", nullptr, Other, true, {}, {Show, NoInbox, NoInventory}},
    {GACHA_INVENTORY_SCREEN, "GachaInventoryScreen", nullptr, Other, true, {}, {Show, NoInventory, NoInbox}},
    {GAMECENTER, "GameCenterScreen", nullptr, Other, true, {}, {Hide}},
    {DAILY_REWARDS_SCREEN, "DailyRewardScreen", nullptr, Other, true, {}, {Hide}},
    {CALENDAR_SCREEN, "CalendarScreen_UGUI", nullptr, Other, true, {}, {Hide}},
};

void MoveBar(IUserDataScreen& bar, BarStep step) {
  switch (step) {
    case BarStep::Show:
      return bar.ShowScreen(LastScreenInfo::m_iIndex, LastScreenInfo::m_iSubIndex);
    case BarStep::Hide:
      return bar.HideScreen();
    case BarStep::HideBack:
      return bar.HideBackButton();
    case BarStep::NoMoneyButtons:
      return bar.DisableAddCashCoinButton();
    case BarStep::NoInbox:
      return bar.DisableInboxBtn();
    case BarStep::NoInventory:
      return bar.DisableGachaInventoryBtn();
    case BarStep::NoAchievements:
      return bar.DeactivateAchievementButton();
    case BarStep::Inventory:
      return bar.ActivateGachaInventoryBtn();
  }
}

}  // namespace

std::span<const MenuRoute> MenuRoutes() { return kRoutes; }

const MenuRoute* FindRoute(std::string_view screenName) {
  for (const MenuRoute& route : kRoutes) {
    if (route.screenName == screenName) return &route;
  }
  return nullptr;
}

void ResetBar(IUserDataScreen& bar) {
  bar.ShowBackButton();
  bar.ShowAddCashCoinButton();
  bar.ActiveAchievementButton();
  bar.EnableBatteryTapButton();
  bar.ActivateGachaInventoryBtn();
  bar.EnableFreeButton();
  bar.UpdateModuleBn(true);
}

void OpenScreen(const MenuRoute& route, IScreen* screen, IUserDataScreen& bar) {
  if (route.walletName) PlayerWalletQVA::SetStoreQVA_ScreenName(route.walletName);
  for (const BarStep step : route.before) MoveBar(bar, step);
  if (screen) {
    screen->ShowScreen(route.keepsIndex ? LastScreenInfo::m_iIndex : 0,
                       route.keepsIndex ? LastScreenInfo::m_iSubIndex : 0);
  }
  for (const BarStep step : route.after) MoveBar(bar, step);
  isFromInappOrProfile = false;
}
