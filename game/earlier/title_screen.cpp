#include "game/earlier/title_screen.h"

#include "engine/core/random.h"
#include "engine/ui/controls/toggle.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_host.h"
#include "game/menu/popup_manager.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/menu/upper_menu.h"
#include "game/rewards/videos/ad_order.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/utility_tables.h"

namespace {

const auto s_class = RegisterComponent<TitleScreen>()
                         .Operation("OnTapYOXBanner", &TitleScreen::OnTapYOXBanner)
                         .Operation("OnTapMoreGames", &TitleScreen::OnTapMoreGames)
                         .Operation("OnTapAchievement", &TitleScreen::OnTapAchievement)
                         .Operation("onTapChallenges", &TitleScreen::onTapChallenges)
                         .Operation("OnTapStarterPackDeal", &TitleScreen::OnTapStarterPackDeal)
                         .Operation("OnTapHelpShift", &TitleScreen::OnTapHelpShift)
                         .Operation("RepositionButtons", &TitleScreen::RepositionButtons);

}  // namespace

void TitleScreen::Start() {
  TitleScreen_UGUI::Start();
  welcome_tutorial->HidePanel();
  FreeCoins->clicked.Add(this, &TitleScreen::OnTapFreeCoins);
  BindEvents();
}

void TitleScreen::ShowScreen(int index, int subIndex) {
  contents->SetActive(true);
  ReadSpecialEvent();
  TitleScreen_UGUI::ShowScreen(index, subIndex);
}

void TitleScreen::LateUpdate() {
  TitleScreen_UGUI::LateUpdate();
  ShowSpecialEvent();
  ShowSpecialZone();
  UpdatePageIndicator();
}

/// Who has left doesn't want to meet on another screen what waited for its turn here.
void TitleScreen::Disabled() { PopupManager::Instance().Clear(); }

void TitleScreen::ShowWelcome() {
  GameController::Instance().UGUIScreenManagerHandle()->HideAllScreens();
  contents->SetActive(false);
  welcome_tutorial->ShowPanel();
}

/// News that the player hasn't seen open by themselves, once for each start of the game.
void TitleScreen::QueueNews() {
  using namespace Globals;
  if (!gNewsFeedEnable || BYORTutorialModeActive || UpperMenu::NewNFCount < 1) return;
  if (!Utility::CheckInternetConnection() || !std::exchange(bShowNFPopup, false)) return;
  iSetBannerID = -1;  // not the one that he has tapped last: that may be gone
  ScreenCalls::Menu().QueuePopup(ePopupType::NEWS_FEED);
}

void TitleScreen::OnTapFreeCoins(Control&) {
  ScreenCalls::PlayTap();
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::FREE_COIN);
  SendEvent("Free_Coins");
}

/// A dot for each offer. The list moves those that have left to its end: only their names, "container_2", tell which is
/// in view.
void TitleScreen::UpdatePageIndicator() {
  const int count = offers_scroll->Count();
  indicator_scroll->SetActive(count > 1);
  if (count < 2) return;
  while (static_cast<int>(indicator_scroll->ChildCount()) < count) {
    Object::Copy(*indicator_scroll->ChildAt(0), indicator_scroll);
  }
  const int item = static_cast<int>(std::lround(offers_scroll->Offset() / offers_scroll->ViewableSize()));
  const Object* offer = offers_scroll->ItemAt(std::clamp(item, 0, count - 1));
  for (Object* dot : indicator_scroll->Children()) {
    dot->SetActive(dot->SiblingIndex() < count);
    dot->Need<Toggle>().SetOn(offer->Name() == fmt::format("container_{}", dot->SiblingIndex()));
  }
}

// ---- What other layouts may offer ----

void TitleScreen::OnTapYOXBanner() {
  ScreenCalls::PlayTap();
  PopupHost::OpenStore(eInAppScreen::cash_selector);
}

void TitleScreen::OnTapMoreGames() {
  if (!Utility::CheckInternetConnection()) return ScreenCalls::Tell("more_games_title", "rateus_no_internet_msg");
  SendEvent("MoreGames");
}

void TitleScreen::OnTapAchievement() {
  ScreenCalls::PlayTap();
  ScreenCalls::Menu().TitleScreenButtonClicked(eTitleScreenButtons::ACHIEVEMENT);
}

void TitleScreen::onTapChallenges() {
  ScreenCalls::PlayTap();
  ScreenCalls::Menu().TitleScreenButtonClicked(eTitleScreenButtons::CHALLENGE_MENU);
}

void TitleScreen::OnTapStarterPackDeal() {
  ScreenCalls::PlayTap();
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::BYORSTARTERPACK_POPUP);
}

void TitleScreen::OnTapHelpShift() { SendEvent("FAQ"); }

void TitleScreen::RepositionButtons() {
  UpdateScreen();
  UpdateMoreGamesButton();
}

std::vector<int> TitleScreen::GetRandomSequence(int lowest, int highest) {
  std::vector<int> numbers;
  for (int number = lowest; number <= highest; ++number) {
    const int place = Random::Range(0, static_cast<int>(numbers.size()) + 1);
    numbers.insert(numbers.begin() + place, number);
  }
  return numbers;
}

std::vector<std::string> TitleScreen::serverAdSeq() {
  return AdOrder("ad_waterfall_interstitials", "mobilecore,applovin,upsight");
}
