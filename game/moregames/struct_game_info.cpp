#include "game/moregames/struct_game_info.h"

#include "engine/render/picture.h"
#include "game/assets/asset_bundles.h"
#include "game/utils/debug.h"

namespace QVMoreGames {

namespace {

using QVPlugins::NewsFeedPlugin::NewsFeed;
using QVUtils::Diagnostics::Debug::LogFormat;

/// Where one of the two pictures of a game comes from.
struct Source {
  const char* kind;
  const char* folder;
  std::string NewsFeed::*address;
  std::shared_ptr<Picture> (NewsFeed::*load)(bool highQuality, bool shouldCompress) const;
};
constexpr Source kBanner = {"Banner", "MoreGames/banner_images/", &NewsFeed::urlBanner, &NewsFeed::GetBannerImage};
constexpr Source kIcon = {"Icon", "MoreGames/icon_images/", &NewsFeed::urlPreview, &NewsFeed::GetPreviewImage};

std::shared_ptr<Picture> FindPicture(const Source& source, const NewsFeed& feed, bool comesWithNews,
                                     const std::string& fileName) {
  if (!comesWithNews) {
    if (fileName.empty()) return nullptr;
    auto picture = AssetBundles::LoadResource<Picture>(source.folder + fileName);
    if (!picture) LogFormat("{0} image is not present in Resource folder for {1}", source.kind, feed.feedName);
    return picture;
  }
  auto picture = (feed.*source.load)(false, true);
  if (!picture) {
    const bool isThere = !(feed.*source.address).empty();
    LogFormat(isThere ? "{0} image is not downloaded yet for {1}"
                      : "Override image is ON but {0} image is not uploaded for {1}",
              source.kind, feed.feedName);
  }
  return picture;
}

}  // namespace

void StructGameInfo::Describe(Members& m) {
  m("m_GameName", m_GameName)("m_bOverrideIconImage", m_bOverrideIconImage)("m_IconImageName", m_IconImageName);
  m("m_bOverrideBannerImage", m_bOverrideBannerImage)("m_BannerImageName", m_BannerImageName)("m_bShowAd", m_bShowAd);
  m("m_AppleStoreLink", m_AppleStoreLink)("m_GooglePlayStoreLink", m_GooglePlayStoreLink);
  m("m_AmazonStoreLink", m_AmazonStoreLink)("m_SamsungStoreLink", m_SamsungStoreLink)("m_GameId", m_GameId);
  m("m_DownloadBtnTxt", m_DownloadBtnTxt)("m_DownloadBtnColor", m_DownloadBtnColor);
  m("m_DownloadBtnTxtColor", m_DownloadBtnTxtColor)("m_ArrowColor", m_ArrowColor);
  m("m_DotSelectedColor", m_DotSelectedColor)("m_DotUnSelectedColor", m_DotUnSelectedColor);
  m("m_CloseBtnColor", m_CloseBtnColor);
}

void StructGameInfo::LoadPictures() {
  if (!m_Image) m_Image = FindPicture(kBanner, feed, m_bOverrideBannerImage, m_BannerImageName);
  if (!m_Icon) m_Icon = FindPicture(kIcon, feed, m_bOverrideIconImage, m_IconImageName);
  if ((!m_Image && m_bOverrideBannerImage) || (!m_Icon && m_bOverrideIconImage)) feed.DownloadImages();
}

}  // namespace QVMoreGames
