/*
 * Keeps the pictures of news items as files in the manager's folder, each named by a hash of its
 * address, and loads them on request. Download, check, load and deletion all find the file through
 * GetFilePath, so items with the same address share one file. A load renews the file's time, by
 * which the manager later decides what is old enough to delete. Flags set on an item are also
 * passed to the manager's list, where the item is found by its feedId.
 */
#include "game/plugins/news/news_feed.h"

#include <fmt/format.h>

#include <set>

#include "engine/core/members.h"
#include "engine/net/http.h"
#include "game/plugins/news/news_feed_manager.h"
#include "game/utils/debug.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/qv_unity_manager.h"
#include "game/utils/util.h"

namespace QVPlugins::NewsFeedPlugin {

namespace {

// Takes the address by value, because the routine goes on after its caller's string may be gone.
Routine DownloadImage(std::string url) {
  const std::string filePath = NewsFeed::GetFilePath(url);
  QVPluginsLogs::Log("NewsFeed.DownloadImage()->>FilePath: " + filePath);
  if (Util::IsFileExist(filePath)) {
    QVPluginsLogs::Log("NewsFeed.DownloadImage()->>File Already Exist, will not downlaod file");
    co_return;
  }
  const HttpResponse answer = co_await Send({.url = url});
  // Anything else that the server sends, such as an error page, must not be written: the file
  // would count as downloaded, and the picture would not be fetched again.
  if (answer.IsSuccess() && Util::IsPictureFile(answer.body)) {
    QVPluginsLogs::Log(fmt::format("NewsFeed.DownloadImage()->>FileSaved for Url: {}, result: {}", url,
                                   Util::WriteFile_Bytes(filePath, answer.body)));
  } else {
    QVPluginsLogs::Log("NewsFeed.DownloadImage()->>Error in downloading file, Error: " + answer.error);
  }
}

// An item without this picture has an empty address, which must not be turned into a file name.
bool IsDownloaded(const std::string& url) { return !url.empty() && Util::IsFileExist(NewsFeed::GetFilePath(url)); }

std::shared_ptr<Picture> Load(const std::string& url, bool highQuality, bool shouldCompress) {
  if (!IsDownloaded(url)) return nullptr;
  const std::string filePath = NewsFeed::GetFilePath(url);
  std::error_code ignored;  // the time tells when it was last used
  // DeleteNewsFeedImages removes files whose time is more than 15 days old, so a picture that is
  // still loaded now and then stays. If the time can't be set, the picture is loaded all the same.
  std::filesystem::last_write_time(filePath, std::filesystem::file_time_type::clock::now(), ignored);
  return Util::LoadTextureFromFile(filePath, highQuality, shouldCompress);
}

}  // namespace

void NewsFeed::Describe(Members& m) {
  m("feedId", feedId)("position", position)("feedVersion", feedVersion)("feedName", feedName);
  m("urlThumbnail", urlThumbnail)("urlBanner", urlBanner)("urlPreview", urlPreview);
  m("callOfAction", callOfAction)("language", language)("isExternalURL", isExternalURL)("isNew", isNew);
  m("isConditional", isConditional)("isDeleted", isDeleted)("isChangedOnServer", isChangedOnServer);
  m("canShow", canShow);
}

std::string NewsFeed::ToString() const { return QVJsonHelper::Serialize(*this); }

// Changes this copy first and then the manager's item of the same id. If the manager has no such
// item, only the copy changes.
void NewsFeed::SetCanShowFlag(bool value) {
  canShow = value;
  NewsFeedManager::SetFlag(feedId, &NewsFeed::canShow, value);
}
void NewsFeed::SetIsNewFlag(bool value) {
  isNew = value;
  NewsFeedManager::SetFlag(feedId, &NewsFeed::isNew, value);
}

std::string NewsFeed::GetFilePath(const std::string& url) {
  return fmt::format("{}/{}", NewsFeedManager::GetNewsFeedFolderPath(), Util::GenerateMD5FromString(url));
}

void NewsFeed::DownloadImages() const {
  // The set drops equal addresses: with the same one for banner and preview and another for the
  // thumbnail, two routines start, not three. Otherwise two could both find the file missing and
  // fetch it twice.
  for (const std::string& url : std::set{urlBanner, urlPreview, urlThumbnail}) {
    if (!url.empty()) QVUnityManager::unityManager->StartRoutine(DownloadImage(url));
  }
}

// As there is one file for each address, another item that uses the same picture loses it too
// until it is downloaded again.
void NewsFeed::DeleteImages() const {
  for (const std::string& url : {urlBanner, urlPreview, urlThumbnail}) {
    if (!url.empty()) Util::DeleteFile(GetFilePath(url));
  }
}

std::shared_ptr<Picture> NewsFeed::GetThumbnailImage(bool highQuality, bool shouldCompress) const {
  return Load(urlThumbnail, highQuality, shouldCompress);
}
std::shared_ptr<Picture> NewsFeed::GetBannerImage(bool highQuality, bool shouldCompress) const {
  return Load(urlBanner, highQuality, shouldCompress);
}
std::shared_ptr<Picture> NewsFeed::GetPreviewImage(bool highQuality, bool shouldCompress) const {
  return Load(urlPreview, highQuality, shouldCompress);
}
bool NewsFeed::IsThumbnailImageDownloaded() const { return IsDownloaded(urlThumbnail); }
bool NewsFeed::IsBannerImageDownloaded() const { return IsDownloaded(urlBanner); }
bool NewsFeed::IsPreviewImageDownloaded() const { return IsDownloaded(urlPreview); }

}  // namespace QVPlugins::NewsFeedPlugin
