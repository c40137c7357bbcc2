#include "game/earlier/home_news.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_manager.h"
#include "game/menu/popup_manager_ugui.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/news/news_feed_screen.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/utility_tables.h"

namespace {

const RegisterComponent<HomeNews> s_class;

constexpr int kMostItems = 4;  // as the popup has

NewsFeedScreen* News() { return ScreenCalls::Menu().Screen<NewsFeedScreen>(); }

bool IsAnyPopupOpen() {
  return Globals::isCustomPopUpActive || PopupManager_UGUI::IsPopupActive() ||
         !PopupManager::Instance().IsPopupQueueEmpty();
}

}  // namespace

void HomeNews::Created() { BannerGroup->clicked.Add(this, &HomeNews::OnTapNewsFeed); }

void HomeNews::LateUpdate() {
  const bool isShown = CanBeSeen();
  if (isShown != BannerGroup->object->IsSelfActive()) SetNewsFeedBanner(isShown);
  if (isShown) UpdateNewsFeedBadge();
}

bool HomeNews::CanBeSeen() {
  return Globals::gNewsFeedEnable && !Globals::BYORTutorialModeActive && !IsAnyPopupOpen() &&
         Utility::CheckInternetConnection() && NewsFeedScreen::bIsListFetchedAndBannerShow && News() &&
         News()->m_TotalNFCount() > 0;
}

void HomeNews::SetNewsFeedBanner(bool isShown) {
  BannerGroup->object->SetActive(isShown);
  StopRoutine<&HomeNews::DisplayBanner>();
  if (isShown) StartRoutine(DisplayBanner());
}

Routine HomeNews::DisplayBanner() {
  const int last = std::min(News()->m_TotalNFCount(), kMostItems) - 1;
  for (int item = 0; item < last; ++item) {
    DisplayCurrentBanner(item);
    co_await Seconds(1);
  }
  while (true) {  // its picture may still be on its way
    DisplayCurrentBanner(last);
    if (nf_banner->object->IsSelfActive()) co_return;
    co_await Seconds(1);
  }
}

void HomeNews::DisplayCurrentBanner(int item) {
  m_item = item;
  const std::shared_ptr<Picture>& picture = News()->PreviewImage(item);
  nf_banner->object->SetActive(picture != nullptr);
  nf_banner->SetPicture(picture);
}

void HomeNews::UpdateNewsFeedBadge() {
  nf_bannerbadge->SetActive(UpperMenu::NewNFCount > 0);
  badge_text->SetText(std::to_string(UpperMenu::NewNFCount));
}

void HomeNews::OnTapNewsFeed(Control&) {
  ScreenCalls::PlayTap();
  Globals::iSetBannerID = m_item;
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::NEWS_FEED);
  TolmarMobileAnalyticsManager::getInstance().SendEvent("News_Feed", "Main_Menu");
}
