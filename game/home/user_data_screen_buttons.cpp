// Where the buttons of the top bar lead.
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/home/user_data_screen_ugui.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_manager_ugui.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/menu/upper_menu.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/screen_return.h"
#include "game/state/utility_tables.h"

namespace {

using namespace Globals;
using ScreenCalls::PlayTap;

GameController& Game() { return GameController::Instance(); }

/// As events call it.
std::string EventNameOf(const std::string& screen) {
  const auto found = gQVAScreenEvent.find(screen);
  return found == gQVAScreenEvent.end() ? screen : found->second;
}
void SendEvent(const char* event, const std::string& subEvent) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, subEvent);
}

void OpenPopup(ePopupType type) {
  if (IGameController* active = Game().CurrentActiveController()) active->ShowCustomPopUp(type);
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

void UserDataScreen_UGUI::BindButtons() {
  const auto bind = [this](Button& button, void (UserDataScreen_UGUI::*handler)()) {
    button.clicked.Add([this, handler](Control&) {
      const UGUIScreenManager* panels = Game().UGUIScreenManagerHandle();
      if (panels && panels->IsClickAvailable()) (this->*handler)();
    });
  };
  bind(*BackButton, &UserDataScreen_UGUI::OnBackButtonClicked);
  bind(*LevelButton, &UserDataScreen_UGUI::OnLevelButtonClicked);
  bind(*AddCashAndCoinButton, &UserDataScreen_UGUI::OnAddCashAndCoinButtonClicked);
  bind(*AchievementButton, &UserDataScreen_UGUI::OnAchievementButtonClicked);
  bind(*InventoryButton, &UserDataScreen_UGUI::OnInventoryButtonClicked);
  bind(*CommunicationButton, &UserDataScreen_UGUI::OnCommunicationButtonClicked);
  bind(*FreeButton, &UserDataScreen_UGUI::OnFreeButtonClicked);
  bind(*MoudleButton, &UserDataScreen_UGUI::OnModuleButtonClicked);
  bind(*BatteryButton, &UserDataScreen_UGUI::OnBatteryButtonClicked);
  bind(*OfferButton, &UserDataScreen_UGUI::OnOfferButtonClicked);
}

void UserDataScreen_UGUI::OnBackButtonClicked() { Game().OnBackButtonClicked(); }

void UserDataScreen_UGUI::OnLevelButtonClicked() {
  PlayTap();
  m_objLevel_tooltip->SetActive(!m_objLevel_tooltip->IsSelfActive());
  const UserLevel& level = UserLevel::Instance();
  m_bubbleMessage->SetText(fmt::format("{} / {}", level.CurrentXp(), level.NextTargetedXP()));
}

void UserDataScreen_UGUI::OnAddCashAndCoinButtonClicked() {
  PlayTap();
  gInAppScreen = FirstStoreTab();
  const MainController* menu = Game().MainControllerHandle();
  if (menu) SendEvent("Store", EventNameOf(menu->CurrentScreenName()));
  Game().Show(eGameControllers::InAppController, ScreenNames::NONE);
  const std::string screen = menu ? menu->CurrentScreenName() : "";
  if (screen == ScreenNames::GACHA_INVENTORY_SCREEN || screen == ScreenNames::INBOX_SCREEN) isFromInappOrProfile = true;
}

void UserDataScreen_UGUI::OnAchievementButtonClicked() {
  if (const MainController* menu = Game().MainControllerHandle()) {
    SendEvent("Achievement", EventNameOf(menu->CurrentScreenName()));
  }
  Game().Show(eGameControllers::ProfileScreenController, ScreenNames::NONE);
}

void UserDataScreen_UGUI::OnInventoryButtonClicked() {
  bIsInventoryButtonBadgeShow = false;
  DisableGachaInventoryBtn();
  PlayTap();
  if (IGameController* active = Game().CurrentActiveController()) {
    active->ShowScreen(ScreenNames::GACHA_INVENTORY_SCREEN, true);
  }
  if (const MainController* menu = Game().MainControllerHandle()) {
    SendEvent("Inventory", EventNameOf(menu->PreviousScreenName()));
  }
}

void UserDataScreen_UGUI::OnCommunicationButtonClicked() {
  SendEvent("Communication", "Main_Menu");
  IGameController* active = Game().CurrentActiveController();
  const bool isInMenu = active && active->Name() == eGameControllers::MainController;
  if (isInMenu && !Utility::CheckInternetConnection()) {
    PopupManager_UGUI::ShowPopupMessage(NotifyPopUp::NOTIFY_OK, "warning_title", "no_internet_msg",
                                        [](Control&) { PopupManager_UGUI::ClosePopUpMessage(); });
  } else if (isInMenu || (active && active->Name() == eGameControllers::PVPController)) {
    active->ShowScreen(ScreenNames::INBOX_SCREEN, true);
  }
  if (isInMenu) SendEvent("Inbox", "Main_Menu");
}

void UserDataScreen_UGUI::OnFreeButtonClicked() {
  PlayTap();
  OpenPopup(ePopupType::FREE_COIN);
}

void UserDataScreen_UGUI::OnModuleButtonClicked() { OpenPopup(ePopupType::MODULE); }

void UserDataScreen_UGUI::OnBatteryButtonClicked() {
  const IGameController* active = Game().CurrentActiveController();
  if (active && active->Name() == eGameControllers::MainController) {
    SendEvent("Energy_Core", EventNameOf(active->CurrentScreenName()));
  }
  OpenPopup(ePopupType::BATTERY);
}

void UserDataScreen_UGUI::OnOfferButtonClicked() {
  if (!UpperMenu::GetEndOfOffer()) return;
  OfferSection->SetActive(false);
  OpenPopup(ePopupType::CONTEXTUAL_OFFER_POPUP);
}
