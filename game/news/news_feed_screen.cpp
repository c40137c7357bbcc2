#include "game/news/news_feed_screen.h"

#include "device/web_pages.h"
#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/skins.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_manager.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/menu/widgets/move_object.h"
#include "game/news/news_action.h"
#include "game/news/news_places.h"
#include "game/rewards/inbox/communication_popup.h"
#include "game/rewards/pay_once.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"
#include "game/state/internet_cheker.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"

namespace {

const auto s_class = RegisterComponent<NewsFeedScreen>().Operation("CloseClicked", &NewsFeedScreen::CloseClicked);

constexpr const char* kTile = "menuprefabs/nf_scroll_item";
const std::string kTileName = "nfpreview_";
constexpr int kTiles = 4;
constexpr float kBadgeJump = 0.2f, kBadgeSeconds = 0.5f;  // world units
constexpr double kLookAgain = 0.5;

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kTile);
  for (const char* text : {"newsfeed_popup_header", "newsfeed_na_txt", "no_internet_msg"}) check.Wants("text", text);
});

void Report(const std::string& event, const std::string& currencyName = {}, const std::string& amount = {},
            const std::string& balance = {}) {
  if (Globals::gQVAEnable) UpperGame::SendEvent("News_Feed", event, currencyName, amount, balance);
}

/// Money with what the player has now.
void ReportReward(const NewsAction::Reward& reward) {
  if (reward.currencyName.empty()) return Report(reward.event);
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  Report(reward.event, reward.currencyName, std::to_string(reward.item.m_quantity),
         std::to_string(reward.currencyName == "Coins" ? purse.Coins() : purse.Cash()));
}

}  // namespace

const std::shared_ptr<Picture>& UIFeed::BannerImage() {
  if (!_bannerImage) _bannerImage = _newsfeed.GetBannerImage();
  return _bannerImage;
}

const std::shared_ptr<Picture>& UIFeed::PreviewImage() {
  if (!_previewImage) _previewImage = _newsfeed.GetPreviewImage();
  return _previewImage;
}

void NewsFeedScreen::Start() {
  PopUpBase::Start();
  m_banner->clicked.Add([this](Control&) { BannerClicked(); });
  m_close->clicked.Add([this](Control&) { CloseClicked(); });
  object->SetActive(false);
  InternetCheker::OnInternetConnectivityStatusChange.Add(this, &NewsFeedScreen::OnConnectivityChange);
  FetchNews();
}

void NewsFeedScreen::Destroyed() {
  InternetCheker::OnInternetConnectivityStatusChange.Remove(this, &NewsFeedScreen::OnConnectivityChange);
}

void NewsFeedScreen::OnConnectivityChange(bool isOnline) {
  if (isOnline && m_UIFeedList.empty()) FetchNews();
}

/// The answer may come when the menu is gone.
void NewsFeedScreen::FetchNews() {
  bIsListFetchedAndBannerShow = false;
  using namespace QVPlugins::NewsFeedPlugin;
  NewsFeedManager::GetUpdatedNewsFeedList([self = Ref(this)](const NewsFeedManager::NewsFeeds& items) {
    if (!items || !self) return;
    self->m_UIFeedList.clear();  // an earlier question may have been answered after all
    for (const NewsFeed& item : *items) {
      const bool isOfOtherGame = item.feedName.starts_with("MR_");
      if (!isOfOtherGame) self->m_UIFeedList.emplace_back(item);
    }
    self->object->IsActive() ? self->ShowNews() : self->CountNews();
    if (!self->m_UIFeedList.empty()) NewsFeedListFetched(self->m_UIFeedList);
    bIsListFetchedAndBannerShow = true;
  });
}

void NewsFeedScreen::CountNews() {
  UpperMenu::NewNFCount =
      static_cast<int>(std::ranges::count_if(m_UIFeedList, [](const UIFeed& feed) { return feed._newsfeed.isNew; }));
  if (auto* ways = ScreenCalls::Menu().Screen<CommunicationPopup>()) ways->UpdateNewsFeedBadge();
}

void NewsFeedScreen::ShowPopup(ePopupType, int, int) { ShowScreen(0, 0); }

void NewsFeedScreen::ShowScreen(int, int) {
  m_SelectedItemIdx = Globals::iSetBannerID;
  object->SetActive(true);
  ChangSpriteTextObject();
  ShowNews();
}

void NewsFeedScreen::HideScreen() { object->SetActive(false); }

// ---- What is seen ----

void NewsFeedScreen::ShowNews() {
  m_ActionString.clear();
  m_tiles->Clear();
  m_heading->SetText(GetValueText("newsfeed_popup_header"));
  m_wait->SetActive(!m_UIFeedList.empty());  // behind the picture
  m_noNews->object->SetActive(m_UIFeedList.empty());
  m_noNews->SetText(GetValueText(InternetCheker::bInternetAvailable() ? "newsfeed_na_txt" : "no_internet_msg"));
  for (int i = 0; i < m_TotalNFCount() && m_tiles->Count() < kTiles; ++i) {
    if (m_UIFeedList[static_cast<size_t>(i)]._newsfeed.canShow) AddTile(i);
  }
  CountNews();
  ShowPictures();
}

void NewsFeedScreen::AddTile(int index) {
  NewsFeed& item = m_UIFeedList[static_cast<size_t>(index)]._newsfeed;
  Object* tile = CreateFromResource(kTile, m_tiles->Holder());
  if (!tile) return;
  tile->SetName(kTileName + std::to_string(index));
  tile->Need<Button>().clicked.Add([this, index](Control&) { ScrollistItemClicked(index); });
  item.DownloadImages();  // the connection may have broken between the list and its pictures
  if (m_SelectedItemIdx == -1) m_SelectedItemIdx = index;
  if (m_SelectedItemIdx == index) {
    Skins::Apply(*tile, "newschosen");
    m_ActionString = item.callOfAction;
    m_heading->SetText(
        fmt::format("{} : {} / {}", GetValueText("newsfeed_popup_header"), m_tiles->Count(), m_TotalNFCount()));
  }
  Object& badge = tile->Need("nf_scroll_badge");
  badge.SetActive(item.isNew);
  if (!item.isNew) return;
  item.SetIsNewFlag(false);  // seen from now on
  ScreenCalls::Menu().obj_MoveSystem->LoopY(&badge, kBadgeJump, kBadgeSeconds);
}

/// Looks again until all are downloaded.
void NewsFeedScreen::ShowPictures() {
  bool isComplete = true;
  std::shared_ptr<Picture> banner;
  for (int i = 0; i < m_TotalNFCount(); ++i) {
    UIFeed& feed = m_UIFeedList[static_cast<size_t>(i)];
    const Object* tile = m_tiles->object->FindDescendant(kTileName + std::to_string(i));
    if (!tile) continue;
    tile->Need<Image>("picture").SetPicture(feed.PreviewImage());
    if (i == m_SelectedItemIdx) banner = feed.BannerImage();
    isComplete &= feed.PreviewImage() && (i != m_SelectedItemIdx || banner);
  }
  m_bannerImage->object->SetActive(banner != nullptr);
  m_bannerImage->SetPicture(banner);
  Cancel<&NewsFeedScreen::ShowPictures>();
  if (!isComplete && object->IsActive()) In<&NewsFeedScreen::ShowPictures>(kLookAgain);
}

void NewsFeedScreen::ScrollistItemClicked(int index) {
  if (index == m_SelectedItemIdx) return;
  m_SelectedItemIdx = index;
  ShowNews();
}

// ---- What the player does ----

void NewsFeedScreen::CloseClicked() {
  ScreenCalls::PlayTap();
  ScreenCalls::Menu().HideCustomPopUp(ePopupType::NEWS_FEED);
  PopupManager::Instance().DeactivePopup(ePopupType::NEWS_FEED, 0);
  CloseBtnClicked();
  Report("Close");
}

/// It closes first: what the action opens must lie in front.
void NewsFeedScreen::BannerClicked() {
  const NewsAction action = NewsAction::Read(std::exchange(m_ActionString, ""));
  ScreenCalls::Menu().HideCustomPopUp(ePopupType::NEWS_FEED);
  switch (action.kind) {
    case eNewsAction::NONE:
      break;
    case eNewsAction::URL:
      Report("URL", action.target);
      OpenWebPage(action.target);
      break;
    case eNewsAction::REWARDS:
      ClaimRewards(action);
      break;
    case eNewsAction::NAVIGATION:
      Report("Navigation;" + action.target);
      GoToNewsPlace(action.target);
      break;
  }
  PopupManager::Instance().DeactivePopup(ePopupType::NEWS_FEED, 0);
}

void NewsFeedScreen::ClaimRewards(const NewsAction& action) {
  NewsFeed item = m_UIFeedList[static_cast<size_t>(m_SelectedItemIdx)]._newsfeed;
  std::vector<RewardItem> rewards;
  for (const NewsAction::Reward& reward : action.rewards) rewards.push_back(reward.item);
  const OncePaid paid = PayOnce(fmt::format("news_{}", item.feedId), rewards, [&item] { item.SetCanShowFlag(false); });
  if (paid.isNew) {
    for (const NewsAction::Reward& reward : action.rewards) ReportReward(reward);
  }
  m_SelectedItemIdx = -1;
  m_UIFeedList.clear();
  FetchNews();
  ScreenCalls::Menu().UpdateUserDataOnScreen();
  if (paid.isNew) ScreenCalls::Menu().RunAnimation(eAchievement::NoOfAchievement);
}
