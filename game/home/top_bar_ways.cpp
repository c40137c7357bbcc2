// Where the buttons of both top bars lead.
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/home/top_bar.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/screen_return.h"

namespace {

using namespace Globals;

GameController& Game() { return GameController::Instance(); }

/// With the menu's screen, as events call it. Other scenes report nothing here.
void Report(const char* event, std::string (MainController::*screenName)() const = &MainController::CurrentScreenName) {
  const MainController* menu = Game().MainControllerHandle();
  if (!menu) return;
  const std::string screen = (menu->*screenName)();
  const auto found = gQVAScreenEvent.find(screen);
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, found == gQVAScreenEvent.end() ? screen : found->second);
}

eInAppScreen FirstStoreTab() {
  const std::vector<eInAppScreen>& tabs = InAppData::Instance().m_InappSelectorList;
  const bool isInRange = DEFAULT_TAB_SHOWN_ON_STORE_CLICK >= 0 && DEFAULT_TAB_SHOWN_ON_STORE_CLICK <= 5;
  const auto wanted =
      isInRange ? static_cast<eInAppScreen>(DEFAULT_TAB_SHOWN_ON_STORE_CLICK) : eInAppScreen::cash_selector;
  if (tabs.empty()) return eInAppScreen::cash_selector;
  return std::ranges::find(tabs, wanted) == tabs.end() ? tabs.front() : wanted;
}

}  // namespace

void TopBar::OpenStore(const IGameController* owner) {
  ScreenCalls::PlayTap();
  gInAppScreen = FirstStoreTab();
  Report("Store");
  if (IsAtInboxOrInventory(owner)) isFromInappOrProfile = true;
  Game().Show(eGameControllers::InAppController, ScreenNames::NONE);
}

void TopBar::OpenProfile(const IGameController* owner) {
  Report("Achievement");
  if (IsAtInboxOrInventory(owner)) isFromInappOrProfile = true;
  Game().Show(eGameControllers::ProfileScreenController, ScreenNames::NONE);
}

void TopBar::OpenInventory(IGameController* owner) {
  bIsInventoryButtonBadgeShow = false;
  ScreenCalls::PlayTap();
  if (owner) owner->ShowScreen(ScreenNames::GACHA_INVENTORY_SCREEN, true);
  Report("Inventory", &MainController::PreviousScreenName);
}

void TopBar::OpenBattery(IGameController* owner) {
  if (owner && owner->Name() == eGameControllers::MainController) Report("Energy_Core");
  OpenPopup(owner, ePopupType::BATTERY);
}

void TopBar::OpenPopup(IGameController* owner, ePopupType type) {
  if (owner) owner->ShowCustomPopUp(type);
}

void TopBar::EndInboxTutorial() {
  if (bInboxFTUEShown) ScreenCalls::Call("OwnedRobotScreen_UGUI", "HideInboxTutorial");
}
