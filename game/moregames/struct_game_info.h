#pragma once
#include <memory>
#include <string>

#include "engine/render/color.h"
#include "game/plugins/news/news_feed.h"

class Picture;

namespace QVMoreGames {

/// Written as {"r": 1, "g": 0.7, "b": 0, "a": 1}. What is missing is 0.
struct WrittenColor : Color {
  WrittenColor() : Color{0, 0, 0, 0} {}
  void Describe(Members& m) { m("r", r)("g", g)("b", b)("a", a); }
};

/// Another game of the maker, as one of the news tells of it.
struct StructGameInfo {
  std::string m_GameName;
  // Pictures come with the news, or are files of the game: below "MoreGames/icon_images/" and
  // "MoreGames/banner_images/".
  bool m_bOverrideIconImage = false;
  std::string m_IconImageName;
  bool m_bOverrideBannerImage = false;
  std::string m_BannerImageName;
  bool m_bShowAd = false;  ///< it is marked as an advertisement
  std::string m_AppleStoreLink, m_GooglePlayStoreLink, m_AmazonStoreLink, m_SamsungStoreLink;
  int m_GameId = 0;
  std::string m_DownloadBtnTxt;
  WrittenColor m_DownloadBtnColor, m_DownloadBtnTxtColor;
  WrittenColor m_ArrowColor, m_DotSelectedColor, m_DotUnSelectedColor, m_CloseBtnColor;
  void Describe(Members& m);

  // ---- At run time ----
  QVPlugins::NewsFeedPlugin::NewsFeed feed;
  std::shared_ptr<Picture> m_Image, m_Icon;

  /// Looks for the pictures that aren't there yet, and starts their download where they come with the news.
  void LoadPictures();
};

}  // namespace QVMoreGames
