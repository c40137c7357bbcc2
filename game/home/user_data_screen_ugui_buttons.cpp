// What the buttons of the menus' top bar do.
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/home/top_bar.h"
#include "game/home/user_data_screen_ugui.h"
#include "game/menu/game_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/screen_names.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/menu/upper_menu.h"

namespace {

GameController& Game() { return GameController::Instance(); }
IGameController* Owner() { return Game().CurrentActiveController(); }

void SendEvent(const char* event) { TolmarMobileAnalyticsManager::getInstance().SendEvent(event, "Main_Menu"); }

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
  ScreenCalls::PlayTap();
  m_objLevel_tooltip->SetActive(!m_objLevel_tooltip->IsSelfActive());
  m_bubbleMessage->SetText(TopBar::Experience());
}

void UserDataScreen_UGUI::OnAddCashAndCoinButtonClicked() { TopBar::OpenStore(Owner()); }
void UserDataScreen_UGUI::OnAchievementButtonClicked() { TopBar::OpenProfile(Owner()); }

void UserDataScreen_UGUI::OnInventoryButtonClicked() {
  DisableGachaInventoryBtn();
  TopBar::OpenInventory(Owner());
}

void UserDataScreen_UGUI::OnCommunicationButtonClicked() {
  SendEvent("Communication");
  TopBar::EndInboxTutorial();
  IGameController* active = Owner();
  const bool isInMenu = active && active->Name() == eGameControllers::MainController;
  const bool isInLeagues = active && active->Name() == eGameControllers::PVPController;
  if (isInMenu ? ScreenCalls::CheckOnline() : isInLeagues) active->ShowScreen(ScreenNames::INBOX_SCREEN, true);
  if (isInMenu) SendEvent("Inbox");
}

void UserDataScreen_UGUI::OnFreeButtonClicked() {
  ScreenCalls::PlayTap();
  TopBar::OpenPopup(Owner(), ePopupType::FREE_COIN);
}

void UserDataScreen_UGUI::OnModuleButtonClicked() { TopBar::OpenPopup(Owner(), ePopupType::MODULE); }
void UserDataScreen_UGUI::OnBatteryButtonClicked() { TopBar::OpenBattery(Owner()); }

void UserDataScreen_UGUI::OnOfferButtonClicked() {
  if (!UpperMenu::GetEndOfOffer()) return;
  OfferSection->SetActive(false);
  TopBar::OpenPopup(Owner(), ePopupType::CONTEXTUAL_OFFER_POPUP);
}
