#include "game/earlier/title_screen.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/menu/upper_menu.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/utility_tables.h"

static const RegisterComponent<TitleScreen> s_class;

void TitleScreen::Start() {
  TitleScreen_UGUI::Start();
  welcome_tutorial->HidePanel();
  FreeCoins->clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    ScreenCalls::Menu().ShowCustomPopUp(ePopupType::FREE_COIN);
    TolmarMobileAnalyticsManager::getInstance().SendEvent("Free_Coins", "Main_Menu");
  });
}

void TitleScreen::ShowScreen(int index, int subIndex) {
  contents->SetActive(true);
  TitleScreen_UGUI::ShowScreen(index, subIndex);
  CheckForNews();
}

void TitleScreen::CheckForNews() {
  using namespace Globals;
  const bool isFree = gNewsFeedEnable && !BYORTutorialModeActive && !isCustomPopUpActive;
  if (!isFree || UpperMenu::NewNFCount < 1 || !Utility::CheckInternetConnection()) return;
  if (std::exchange(bShowNFPopup, false)) ScreenCalls::Menu().QueuePopup(ePopupType::NEWS_FEED);
}

void TitleScreen::ShowWelcome() {
  GameController::Instance().UGUIScreenManagerHandle()->HideAllScreens();
  contents->SetActive(false);
  welcome_tutorial->ShowPanel();
}
