#pragma once
#include <memory>
#include <string>

#include "engine/core/routine.h"
#include "game/utils/json_value.h"

class Picture;

namespace QVPlugins {

/// A piece of news that comes with the game variables. Its pictures lie in a folder of its own, and whether the player
/// has seen or hidden it stands in the plugins' preferences, under its name. The menus' news come from a service of
/// their own, see game/plugins/news. Items live in shared pointers.
class NewsFeed : public std::enable_shared_from_this<NewsFeed> {
 public:
  struct Image {
    std::string url;
    std::string fileName;  // "banner.jpg"
    std::shared_ptr<Picture> texture;
  };

  /// Throws ConversionError for what is no JSON object. What is missing in it gets a usual value.
  explicit NewsFeed(JsonValue record);

  const JsonValue serverNewsFeedData;  // as the service sent it
  int id = 0;
  int position = 0;
  float version = 0;  // with another one, pictures and flags begin anew
  std::string name;
  std::string callOfAction;  // for the game
  std::string language;
  bool isNewsFeedNew = false;
  bool isExternalUrl = false;
  bool canShow = true;
  Image banner, thumbnail, preview;

  // ---- Flags ----
  void SetIsNewFlag(bool value);
  void SetCanShowFlag(bool value);
  void DeleteStoredIsNewFlagValue() const;
  void Reset_CanShowFlag();
  /// Takes the stored flag, or stores the service's one.
  void ManageIsNewFlag();

  // ---- Pictures ----
  bool IsBannerImageDownloaded() const { return IsDownloaded(banner); }
  bool IsThumbnailImageDownloaded() const { return IsDownloaded(thumbnail); }
  bool IsPreviewImageDownloaded() const { return IsDownloaded(preview); }
  // From the disk; nothing when they aren't there.
  std::shared_ptr<Picture> GetBannerImage() const { return GetImage(banner); }
  std::shared_ptr<Picture> GetThumbnailImage() const { return GetImage(thumbnail); }
  std::shared_ptr<Picture> GetPreviewImage() const { return GetImage(preview); }
  /// Puts all pictures on the device, side by side.
  void DownloadImages(bool shouldLoadInMemory);
  /// Puts one there, and keeps it at hand when it is to be loaded.
  static Routine DownloadImage(std::shared_ptr<NewsFeed> feed, Image NewsFeed::*which, bool shouldLoadInMemory);
  bool IsDownloaded(const Image& image) const;
  void DestroyImages();

  std::string ToString() const;

 private:
  std::shared_ptr<Picture> GetImage(const Image& image) const;
  std::string FilePath(const Image& image) const;
};

}  // namespace QVPlugins
