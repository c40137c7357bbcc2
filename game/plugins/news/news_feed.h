#pragma once
#include <memory>
#include <string>

#include "engine/core/routine.h"

class Members;
class Picture;

namespace QVPlugins::NewsFeedPlugin {

/// An item of the menus' news: three pictures, and what a tap leads to. Items are copies of what the manager keeps;
/// only the two flags are changed there too. The game variables bring news of another kind, see
/// game/plugins/game_balancing/news_feed.h.
struct NewsFeed {
  int feedId = 0;
  int position = 0;  // items with lower ones come first
  std::string feedVersion;
  std::string feedName;
  std::string urlThumbnail, urlBanner, urlPreview;
  std::string callOfAction;  // for the game
  std::string language;
  bool isExternalURL = false;
  bool isNew = false;
  bool isConditional = false;  // its pictures are downloaded only when the game asks for them
  bool isDeleted = false;
  bool isChangedOnServer = false;
  bool canShow = true;
  void Describe(Members& m);

  void SetCanShowFlag(bool value);
  void SetIsNewFlag(bool value);

  /// Starts the download of the pictures that are not on the device.
  void DownloadImages() const;
  void DeleteImages() const;
  // Nothing while the picture isn't on the device.
  std::shared_ptr<Picture> GetThumbnailImage(bool highQuality = false, bool shouldCompress = true) const;
  std::shared_ptr<Picture> GetBannerImage(bool highQuality = false, bool shouldCompress = true) const;
  std::shared_ptr<Picture> GetPreviewImage(bool highQuality = false, bool shouldCompress = true) const;
  bool IsThumbnailImageDownloaded() const;
  bool IsBannerImageDownloaded() const;
  bool IsPreviewImageDownloaded() const;
  /// Where the picture of this address lies.
  static std::string GetFilePath(const std::string& url);

  std::string ToString() const;
};

}  // namespace QVPlugins::NewsFeedPlugin
