#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/pop_up_base.h"
#include "game/plugins/news/news_feed_manager.h"

struct NewsAction;
using QVPlugins::NewsFeedPlugin::NewsFeed;

/// An item of the news with its pictures, which are read from the disk when they are first seen.
class UIFeed {
 public:
  explicit UIFeed(NewsFeed item) : _newsfeed(std::move(item)) {}

  NewsFeed _newsfeed;
  /// Nothing until it is downloaded.
  const std::shared_ptr<Picture>& BannerImage();
  const std::shared_ptr<Picture>& PreviewImage();

 private:
  std::shared_ptr<Picture> _bannerImage, _previewImage;
};

/// The news of the maker: a large picture, and small ones of up to four items to choose from. A tap on the large one
/// does what the item says, see news_action.h. On the home screen it can wait in the queue for its turn.
class NewsFeedScreen final : public PopUpBase, public IScreen {
 public:
  using Feeds = std::vector<UIFeed>;

  // ---- For the home screen ----
  static inline bool bIsListFetchedAndBannerShow = true;  ///< false from a question to the service until news come
  static inline Event<const Feeds&> NewsFeedListFetched;
  static inline Event<> CloseBtnClicked;
  int m_TotalNFCount() const { return static_cast<int>(m_UIFeedList.size()); }
  /// The small picture of an item, from 0. Nothing until it is downloaded.
  const std::shared_ptr<Picture>& PreviewImage(int item) {
    return m_UIFeedList.at(static_cast<size_t>(item)).PreviewImage();
  }
  /// A tap on the picture would do something.
  bool IsNewsFeedAvailable() const { return !m_ActionString.empty(); }

  void ShowPopup(ePopupType type, int index, int subIndex) override;
  /// Begins with the item of `Globals::iSetBannerID`; -1: the first one.
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void CloseClicked();

  void Start() override;
  void Destroyed() override;

 private:
  void OnConnectivityChange(bool isOnline);
  void FetchNews();
  void CountNews();
  void ShowNews();
  void AddTile(int index);
  void ShowPictures();
  void ScrollistItemClicked(int index);
  void BannerClicked();
  void ClaimRewards(const NewsAction& action);

  Feeds m_UIFeedList;
  int m_SelectedItemIdx = -1;
  std::string m_ActionString;  // of the selected item

  Child<Button> m_banner{this, "BannerButton"};
  Child<Image> m_bannerImage{this, "BannerImage"};
  Child<ScrollList> m_tiles{this, "Panel"};
  Child<Label> m_heading{this, "value_text"};
  Child<Label> m_noNews{this, "no_news"};
  Child<Object> m_wait{this, "newsfeed_wait_txt"};
  Child<Button> m_close{this, "popup_close_btn"};
};
