/*
 * Asks the news service what has changed, merges the answer into the list saved on the device, and
 * hands the game copies of the items that may be shown. The request carries the versions of the
 * saved items; the answer is unpacked, merged, saved and followed by the download of pictures.
 * Each merge starts from the file, not from the list in memory, so a change of a flag has to be
 * written there, which SetFlag does. Starting up also clears away pictures that have long been
 * unused.
 */
#include "game/plugins/news/news_feed_manager.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>

#include "engine/core/members.h"
#include "engine/storage/encoding.h"
#include "game/utils/crypto_util.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/json_value.h"
#include "game/utils/network_util.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/util.h"

namespace QVPlugins::NewsFeedPlugin {

namespace {

constexpr const char* kListFile = "LocalNewsFeedData.txt";

// Unset until an answer has been used in this run, and from then on with the hidden items too.
// Unset is not the same as empty: an empty list is written to the file, an unset one is not.
NewsFeedManager::NewsFeeds s_finalList;

struct ServerRequest {
  std::string gameId;
  std::string deviceId = DeviceInfoManager::GetDeviceUniqueIdentifier();
  std::string language = DeviceInfoManager::GetLanguage();
  // An item with feedId 12 and feedVersion "3" becomes "12": "3".
  std::map<std::string, std::string> newsFeedsOnDevice;  // versions by ids
  JsonValue newsfeedIds;                                 // the service expects this null
  void Describe(Members& m) {
    m("gameId", gameId)("deviceId", deviceId)("language", language)("newsFeedsOnDevice", newsFeedsOnDevice);
    m("newsfeedIds", newsfeedIds);
  }
};

struct ServerResponse {
  bool isError = false;
  int errorCode = 0;
  std::string status, errorMsg;
  std::vector<NewsFeed> newsFeeds;
  std::vector<int> deletedNewsFeed;
  void Describe(Members& m) {
    m("isError", isError)("errorCode", errorCode)("status", status)("errorMsg", errorMsg);
    m("newsFeeds", newsFeeds)("deletedNewsFeed", deletedNewsFeed);
  }
};

std::string ListPath() { return fmt::format("{}/{}", NewsFeedManager::GetNewsFeedFolderPath(), kListFile); }

std::vector<NewsFeed> GetLocalSavedNewsFeeds() {
  if (!Util::IsFileExist(ListPath())) {
    QVPluginsLogs::Log("NewsFeedManager.GetLocalSavedNewsFeeds()->>File Not Exist, path: " + ListPath());
    return {};
  }
  // A file that can't be read or parsed gives an empty list, and the next request then reports no
  // items on the device.
  return QVJsonHelper::Deserialize<std::vector<NewsFeed>>(Util::ReadFile(ListPath()).value_or(""))
      .value_or(std::vector<NewsFeed>());
}

void SaveNewsFeedDataToLocalStorage() {
  // Before the first answer there is nothing to write, and the file from an earlier run must stay
  // as it is.
  if (!s_finalList) {
    return QVPluginsLogs::Log(
        "NewsFeedManager.SaveNewsFeedDataToLocalStorage()->>Final List is Empty, Cannot save News Feed list to local "
        "Storage");
  }
  QVPluginsLogs::LogFormat(
      "NewsFeedManager.SaveNewsFeedDataToLocalStorage()->>News Feed Data write to file, Result: {0}",
      Util::WriteFile(ListPath(), QVJsonHelper::Serialize(*s_finalList), false));
}

/// What the service says has changed. Nothing when it has not answered; no change when its answer makes no sense.
std::optional<ServerResponse> ReadAnswer(const std::optional<std::string>& text) {
  if (!text || text->empty()) {
    QVPluginsLogs::Log("NewsFeedManager.RefreshNewsFeedList()->>ServerData is Null or Empty: ");
    return std::nullopt;
  }
  // The text is Base64 around encrypted data, which in turn holds compressed JSON, so the layers
  // have to come off in this order.
  const std::optional<std::string> compressed = CryptoUtil::DecryptBytes(FromBase64(*text));
  const std::string json = compressed ? Util::DecompressBytes(*compressed).value_or("") : "";
  if (json.empty()) {
    QVPluginsLogs::Log("NewsFeedManager.RefreshNewsFeedList()->>Error in Decrypting server response: " + *text);
    return std::nullopt;
  }
  QVPluginsLogs::SaveServerResponse("NewsFeedServerResponse.txt", json);
  // An answer that can't be parsed becomes one without new or deleted items. Unlike nullopt it
  // still goes through UseAnswer, which brings the saved items into s_finalList.
  return QVJsonHelper::Deserialize<ServerResponse>(json).value_or(ServerResponse());
}

/// New items replace old ones of the same id, with all their flags.
std::vector<NewsFeed> Merge(const ServerResponse& answer, std::vector<NewsFeed> saved) {
  std::vector<NewsFeed> merged;
  // The first item with an id wins, so the answer's items must be added before the saved ones.
  // With 1, 2 and 3 saved, a new 2 in the answer and 3 deleted, the result is the new 2 and the
  // old 1, then sorted by position.
  const auto add = [&](const NewsFeed& item) {
    if (std::ranges::find(merged, item.feedId, &NewsFeed::feedId) == merged.end()) merged.push_back(item);
  };
  // Only saved items are removed. One that the answer both deletes and sends is kept in its new
  // form.
  std::erase_if(saved,
                [&](const NewsFeed& item) { return std::ranges::count(answer.deletedNewsFeed, item.feedId) > 0; });
  std::ranges::for_each(answer.newsFeeds, add);
  std::ranges::for_each(saved, add);
  // Stable, so that among items with equal positions the answer's come before the saved ones, each
  // group in its former order.
  std::ranges::stable_sort(merged, {}, &NewsFeed::position);
  return merged;
}

void UseAnswer(const ServerResponse& answer) {
  // The file may have changed since the question: the player has seen or hidden something.
  s_finalList = Merge(answer, GetLocalSavedNewsFeeds());
  SaveNewsFeedDataToLocalStorage();
  // Goes through the whole list after each answer, not just the new items: files that exist are
  // skipped, and pictures that failed earlier or were cleared away get another try.
  for (const NewsFeed& item : *s_finalList) {
    if (!item.isConditional) item.DownloadImages();
  }
}

/// Copies of what may be shown.
NewsFeedManager::NewsFeeds GetNewsFeedList() {
  // Works on a copy, because the hidden items must stay in s_finalList: it is what gets saved, and
  // without them their flags would be lost.
  NewsFeedManager::NewsFeeds shown = s_finalList;
  if (shown) std::erase_if(*shown, [](const NewsFeed& item) { return !item.canShow; });
  return shown;
}

void DeleteNewsFeedImages() {
  // A picture last used 16 days ago goes, one used 14 days ago stays. Loading a picture renews its
  // time; a file whose time can't be read is kept.
  const auto longAgo = std::filesystem::file_time_type::clock::now() - std::chrono::days(15);
  for (const std::string& file : Util::SearchFilesAtPath(NewsFeedManager::GetNewsFeedFolderPath(), "*")) {
    std::error_code error;
    const auto lastUse = std::filesystem::last_write_time(file, error);
    // Without the list, news that the player has switched off would come back.
    if (!error && lastUse < longAgo && Util::GetFileName(file) != kListFile) Util::DeleteFile(file);
  }
}

}  // namespace

std::string NewsFeedManager::GetNewsFeedFolderPath() { return Util::CombinePersistancePath("NewsFeedData"); }

// The pointer to member lets one method serve both canShow and isNew. The change is written to the
// file at once, since the next merge reads the items from there.
void NewsFeedManager::SetFlag(int feedId, bool NewsFeed::*flag, bool value) {
  if (s_finalList) {
    const auto item = std::ranges::find(*s_finalList, feedId, &NewsFeed::feedId);
    if (item != s_finalList->end()) (*item).*flag = value;
  }
  SaveNewsFeedDataToLocalStorage();
}

void NewsFeedManager::GetUpdatedNewsFeedList(std::function<void(const NewsFeeds&)> callback) {
  ServerRequest request;
  const ProjectManager* project = ProjectManager::Instance();
  if (project) request.gameId = project->GameId();
  // Read from the file, because s_finalList is still unset at the first request of a run.
  for (const NewsFeed& item : GetLocalSavedNewsFeeds()) {
    request.newsFeedsOnDevice[std::to_string(item.feedId)] = item.feedVersion;
  }

  const auto onAnswer = [callback = std::move(callback)](const std::optional<std::string>& text,
                                                         const ResponseHeader&) {
    Guarded("news service", [&] {
      if (const auto answer = ReadAnswer(text)) UseAnswer(*answer);
    });
    // Runs even when the service gave no usable answer. The game then gets the list as it was
    // before, which is unset if no answer has been used in this run.
    if (callback) return callback(GetNewsFeedList());
    QVPluginsLogs::Log("NewsFeedManager.RefreshNewsFeedList()->>Callback Method in Null");
  };
  // Nulls are written out here, or newsfeedIds would be missing from the request.
  NetworkUtil::WebRequest_Post(project ? project->newsFeedPluginUrl : "",
                               QVJsonHelper::Serialize(request, {.leaveOutNulls = false}), 20, onAnswer,
                               "NewsFeedManager.Initialize()->>");
}

void NewsFeedManager::Initialize() {
  GetUpdatedNewsFeedList({});
  // If a removed picture belongs to an item that is still listed, the next answer that is used
  // fetches it again, unless the item is conditional.
  DeleteNewsFeedImages();
}

}  // namespace QVPlugins::NewsFeedPlugin
