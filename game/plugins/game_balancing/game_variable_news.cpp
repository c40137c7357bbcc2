#include "game/plugins/game_balancing/game_variable_news.h"

#include <algorithm>
#include <set>

#include "game/plugins/game_balancing/game_balancing_log.h"
#include "game/plugins/game_balancing/game_variable_api.h"
#include "game/plugins/game_balancing/news_feed.h"
#include "game/utils/qv_unity_manager.h"
#include "game/utils/util.h"

using GameBalancingPlugin::Log;
using QVPlugins::NewsFeed;

namespace GameVariableNews {

namespace {

std::string ListPath() { return Util::CombinePersistancePath("updated_news_feed_data.txt"); }
std::string ImageFolder() { return Util::CombinePersistancePath("News_Feeds_Images"); }

NewsFeeds Read(const JsonValue::List& records) {
  NewsFeeds feeds;
  for (const JsonValue& record : records) {
    Guarded("news of the game variables", [&] { feeds.push_back(std::make_shared<NewsFeed>(record)); });
  }
  return feeds;
}

NewsFeeds GetLocalUpdatedNewsFeedList() {
  const std::string text = Util::ReadFile(ListPath()).value_or("");
  const JsonValue stored = Json::Deserialize(text);
  if (stored.AsList()) return Read(*stored.AsList());
  Log(text.empty() ? "UpdateLocalNewsFeedData->>Local News Feed List is Empty"
                   : "UpdateLocalNewsFeedData->>Local News Feed List can't be read");
  return {};
}

void UpdateLocalNewsFeedJson(const NewsFeeds& feeds) {
  Log("UpdateLocalNewsFeedJson->>Updating Local News Feed Json");
  JsonValue::List records;
  for (const auto& feed : feeds) records.push_back(feed->serverNewsFeedData);
  Util::WriteFile(ListPath(), Json::Serialize(records), false);
}

void DeleteNewsFeedData(const std::string& id) {
  const std::string folder = ImageFolder() + "/" + id;
  if (!Util::IsDirectoryExist(folder)) return;
  Log("DeleteNewsFeedData->>Deleting data for News Feed: {0}", id);
  Util::DeleteDirectory(folder);
}

void DeleteDataOfOthers(const NewsFeeds& feeds) {
  std::set<std::string> known;
  for (const auto& feed : feeds) known.insert(std::to_string(feed->id));
  for (const std::string& folder :
       Util::SearchDirectoriesAtPath(ImageFolder(), "*", Util::SearchOption::TopDirectoryOnly)) {
    const std::string id = Util::GetFileName(folder);
    if (!known.contains(id)) DeleteNewsFeedData(id);
  }
}

const NewsFeeds& CurrentFeeds() {
  static const NewsFeeds none;
  const auto& schema = GameVariableAPI::jsonSchema;
  return schema && schema->newsFeedList ? *schema->newsFeedList : none;
}

Routine PrepareNewsFeedList(bool shouldLoadImagesInMemory,
                            std::function<void(const std::optional<NewsFeeds>&, bool)> callback) {
  const NewsFeeds feeds = CurrentFeeds();  // a new document may come meanwhile
  Log("PrepareNewsFeedList->>ServerNewsFeedCount: {0}", feeds.size());
  for (const auto& feed : feeds) {
    for (auto image : {&NewsFeed::banner, &NewsFeed::thumbnail, &NewsFeed::preview}) {
      if (!Util::IsNetworkAvailable() || feed->IsDownloaded((*feed).*image)) continue;
      co_await NewsFeed::DownloadImage(feed, image, shouldLoadImagesInMemory);
    }
  }
  if (callback) callback(feeds, !feeds.empty());
}

}  // namespace

std::optional<NewsFeeds> ParseNewsFeedsFromJSON(const JsonValue& document) {
  const JsonValue::List* records = document["newsFeeds"].AsList();
  if (!records) {
    Log("ParseNewsFeedsFromJSON->>No News Feed Present In Json Data");
    return std::nullopt;
  }
  NewsFeeds feeds = Read(*records);
  std::ranges::stable_sort(feeds, {}, [](const auto& feed) { return feed->position; });
  return feeds;
}

void UpdateLocalNewsFeedData(const JsonSchema& schema, bool shouldDownloadNewsFeedImages) {
  if (!schema.newsFeedList) return Log("UpdateLocalNewsFeedData->>Latest News Feed List is Empty");
  const NewsFeeds previous = GetLocalUpdatedNewsFeedList();
  for (const auto& feed : *schema.newsFeedList) {
    const auto before = std::ranges::find(previous, feed->id, [](const auto& known) { return known->id; });
    if (before != previous.end() && ((*before)->version != feed->version || (*before)->language != feed->language)) {
      Log("UpdateLocalNewsFeedData->>Updating new Images for News Feed:{0}", feed->ToString());
      DeleteNewsFeedData(std::to_string(feed->id));
      feed->DeleteStoredIsNewFlagValue();
      feed->Reset_CanShowFlag();
    }
    feed->ManageIsNewFlag();
  }
  DeleteDataOfOthers(*schema.newsFeedList);
  UpdateLocalNewsFeedJson(*schema.newsFeedList);
  if (shouldDownloadNewsFeedImages) DownloadNewsFeedImages(false);
}

void GetNewsFeedList(std::function<void(const std::optional<NewsFeeds>&, bool)> callback,
                     bool shouldLoadImagesInMemory) {
  if (GameVariableAPI::jsonSchema) {
    QVUnityManager::unityManager->StartRoutine(PrepareNewsFeedList(shouldLoadImagesInMemory, std::move(callback)));
    return;
  }
  Log("PrepareNewsFeedList->>Game Variable API has been not Initialized");
  if (callback) callback(std::nullopt, false);
}

void DownloadNewsFeedImages(bool shouldLoadInMemory) {
  for (const auto& feed : CurrentFeeds()) feed->DownloadImages(shouldLoadInMemory);
}

void DestroyNewsFeedListImages() {
  for (const auto& feed : CurrentFeeds()) feed->DestroyImages();
}

}  // namespace GameVariableNews
