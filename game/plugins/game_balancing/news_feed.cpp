#include "game/plugins/game_balancing/news_feed.h"

#include <fmt/format.h>

#include "engine/core/text.h"
#include "engine/net/http.h"
#include "engine/render/picture.h"
#include "game/utils/debug.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/qv_unity_manager.h"
#include "game/utils/util.h"

namespace QVPlugins {

namespace {

constexpr const char* kIsNew = "_isNew";
constexpr const char* kCanShow = "_canShow";

std::string Text(const JsonValue& record, const char* key) { return Util::GetStringFromJson(record, key); }

bool IsYes(const std::string& text) { return ToLower(Trimmed(text)) == "yes"; }

/// It is a part of the pictures' path, so the service must not send just anything.
std::string Language(const std::string& sent) {
  constexpr const char* kSigns = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";
  return sent.empty() || sent.find_first_not_of(kSigns) != sent.npos ? "en" : sent;
}

NewsFeed::Image ImageAt(const std::string& url, const char* name) {
  const std::string end = url.substr(url.rfind('.') + 1);
  const bool isKnown = end == "jpg" || end == "jpeg" || end == "png";
  return {url, fmt::format("{}.{}", name, isKnown ? end : "jpg"), nullptr};
}

}  // namespace

NewsFeed::NewsFeed(JsonValue record) : serverNewsFeedData(std::move(record)) {
  const JsonValue& data = serverNewsFeedData;
  id = Util::ConvertStringToInt(Util::GetStringFromJson(data, "feedId", "-1"));
  position = Util::ConvertStringToInt(Util::GetStringFromJson(data, "position", "-1"));
  version = Util::ConvertStringTo<float>(Util::GetStringFromJson(data, "feedVersion", "-1"));
  name = Text(data, "feedName");
  callOfAction = Text(data, "callOfAction");
  language = Language(Text(data, "language"));
  isNewsFeedNew = IsYes(Text(data, "isNew"));
  isExternalUrl = IsYes(Text(data, "isExternalURL"));
  canShow = QVPlayerPref::GetString(name + kCanShow) != "no";
  banner = ImageAt(Text(data, "urlBanner"), "banner");
  thumbnail = ImageAt(Text(data, "urlThumbnail"), "thumbnail");
  preview = ImageAt(Text(data, "urlPreview"), "preview");
}

// ---- Flags ----

void NewsFeed::SetIsNewFlag(bool value) {
  QVPlayerPref::SetString(name + kIsNew, value ? "yes" : "no");
  isNewsFeedNew = value;
}

void NewsFeed::SetCanShowFlag(bool value) {
  QVPlayerPref::SetString(name + kCanShow, value ? "yes" : "no");
  canShow = value;
  if (value) return;
  DestroyImages();
  QVPluginsLogs::Log("Destroy Images for News Feed: " + name);
}

void NewsFeed::DeleteStoredIsNewFlagValue() const { QVPlayerPref::DeleteKey(name + kIsNew); }

void NewsFeed::Reset_CanShowFlag() {
  QVPlayerPref::DeleteKey(name + kCanShow);
  canShow = true;
}

void NewsFeed::ManageIsNewFlag() {
  if (isNewsFeedNew && !QVPlayerPref::HasKey(name + kIsNew)) return SetIsNewFlag(true);
  isNewsFeedNew = QVPlayerPref::GetString(name + kIsNew, "no") == "yes";
}

// ---- Pictures ----

std::string NewsFeed::FilePath(const Image& image) const {
  return Util::CombinePersistancePath(fmt::format("News_Feeds_Images/{}/{}/{}", id, language, image.fileName));
}

bool NewsFeed::IsDownloaded(const Image& image) const { return Util::IsFileExist(FilePath(image)); }
std::shared_ptr<Picture> NewsFeed::GetImage(const Image& image) const {
  return Util::LoadTextureFromFile(FilePath(image));
}

void NewsFeed::DownloadImages(bool shouldLoadInMemory) {
  QVPluginsLogs::LogFormat("Downloading Images for News Feed ID: {0}", id);
  for (auto image : {&NewsFeed::banner, &NewsFeed::thumbnail, &NewsFeed::preview}) {
    QVUnityManager::unityManager->StartRoutine(DownloadImage(shared_from_this(), image, shouldLoadInMemory));
  }
}

Routine NewsFeed::DownloadImage(std::shared_ptr<NewsFeed> feed, Image NewsFeed::*which, bool shouldLoadInMemory) {
  Image& image = (*feed).*which;
  std::shared_ptr<Picture> picture;
  if (feed->IsDownloaded(image)) {
    if (!shouldLoadInMemory) co_return;
    picture = feed->GetImage(image);
  } else if (!image.url.empty()) {
    QVPluginsLogs::Log("Trying to Download images from server for News Feed: " + feed->name);
    const HttpResponse answer = co_await Send({.url = image.url});
    if (answer.IsSuccess()) picture = Picture::Decode(answer.body);
    if (picture) Guarded(feed->name, [&] { Util::SaveTextureInLocalStorage(*picture, feed->FilePath(image)); });
  }
  if (!picture) {
    QVPluginsLogs::LogFormat("Error in Reading Images for News Feed: {0}, Filename:{1}", feed->name, image.fileName);
  } else if (shouldLoadInMemory) {
    image.texture = std::move(picture);
  }
}

void NewsFeed::DestroyImages() {
  for (Image* image : {&banner, &thumbnail, &preview}) image->texture.reset();
}

std::string NewsFeed::ToString() const {
  const auto flag = [](bool value) { return value ? "True" : "False"; };
  return fmt::format(
      "News Feed: \nId: {}\nVersion: {}\nName: {}\nPosition: {}\nUrlThumbnail: {}\nUrlBanner: {}\nUrlPreview: {}"
      "\nisExternalUrl: {}\nCallOfAction: {}\nisNew: {}\nCanShow: {}\nLanguage: {}",
      id, version, name, position, thumbnail.url, banner.url, preview.url, flag(isExternalUrl), callOfAction,
      flag(isNewsFeedNew), flag(canShow), language);
}

}  // namespace QVPlugins
