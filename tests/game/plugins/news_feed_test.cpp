/*
 * Checks how the stored news list is merged with the answers of a news service and what remains
 * without one. The first test supplies its own service, whose answer is taken from s_answer, and
 * the last uses the news of the local server. Refresh turns the callback into a string of item
 * names and keeps the list in m_list for a closer look.
 */
#include <httplib.h>

#include "engine/net/network.h"
#include "engine/storage/encoding.h"
#include "game/plugins/news/news_feed_manager.h"
#include "game/utils/crypto_util.h"
#include "game/utils/project_manager.h"
#include "game/utils/util.h"
#include "services/service.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

using namespace QVPlugins::NewsFeedPlugin;

/// What the test's own news service answers, and what it was asked.
std::string s_answer;
std::string s_request;
const Service s_service([](const ServiceHost& host) {
  host.http.Post("/test/news", [](const httplib::Request& request, httplib::Response& response) {
    s_request = request.body;
    // The game has to undo these steps in reverse: Base64, then the encryption, then the
    // compression.
    response.set_content(ToBase64(*CryptoUtil::EncryptBytes(*Util::CompressToBytes(s_answer))), "text/plain");
  });
});

class NewsFeedTest : public PluginTest {
 protected:
  const std::string kList = Util::CombinePersistancePath("NewsFeedData/LocalNewsFeedData.txt");

  /// The names of the items that may be shown.
  std::string Refresh() {
    std::string names;
    NewsFeedManager::GetUpdatedNewsFeedList([&](const NewsFeedManager::NewsFeeds& list) {
      m_list = list;
      for (const NewsFeed& item : list.value_or(std::vector<NewsFeed>())) names += item.feedName;
      // The closing mark makes the text non-empty even for an empty list, so the wait below ends,
      // and it tells an empty list from none.
      names += list ? "|" : "no list|";
    });
    RunFramesUntil([&] { return !names.empty(); });
    return names;
  }
  NewsFeedManager::NewsFeeds m_list;
};

TEST_F(NewsFeedTest, KeepsUpWithTheService) {
  ProjectManager::Instance()->newsFeedPluginUrl = site + "/test/news";
  ASSERT_TRUE(Util::WriteFile(kList, R"([{"feedId":1,"position":2,"feedVersion":"7","feedName":"old"},
      {"feedId":2,"position":1,"feedName":"gone"},{"feedId":3,"position":1,"feedName":"c"},
      {"feedId":9,"position":0,"feedName":"hidden","canShow":false}])",
                              false));
  // Item 2 is deleted, 4 is new, and 1 becomes "a" at position 5; its second entry "again" is
  // ignored. By position that gives d and c at 1, the new one first, then a. Item 9 stays hidden
  // but is still reported in the request.
  s_answer = R"({"deletedNewsFeed":[2],"newsFeeds":[{"feedId":4,"position":1,"feedName":"d"},
      {"feedId":1,"position":5,"feedName":"a"},{"feedId":1,"position":0,"feedName":"again"}]})";
  EXPECT_EQ(Refresh(), "dca|");
  EXPECT_NE(s_request.find(R"("newsFeedsOnDevice":{"1":"7","2":"","3":"","9":""},"newsfeedIds":null})"), s_request.npos)
      << s_request;

  m_list->front().SetCanShowFlag(false);
  s_answer = "{}";
  EXPECT_EQ(Refresh(), "ca|") << "it stays hidden, and was stored so";
  s_answer = "no JSON";
  EXPECT_EQ(Refresh(), "ca|");
  SetNetworkReachability(Reachability::None);
  EXPECT_EQ(Refresh(), "ca|");
}

TEST_F(NewsFeedTest, HasNoListWithoutAnAnswer) {
  // A stored list alone is not enough. The test above could go offline and keep its list because
  // answers had arrived before.
  ASSERT_TRUE(Util::WriteFile(kList, R"([{"feedId":1}])", false));
  SetNetworkReachability(Reachability::None);
  EXPECT_EQ(Refresh(), "no list|");
}

TEST_F(NewsFeedTest, HasNewsOfTheLocalServer) {
  EXPECT_EQ(Refresh(), "paydaycareertag_teamrulesMR_dock_derbyMR_night_lineMR_cold_wing|");
  const auto hasAll = [&] {
    return std::ranges::all_of(*m_list, [](const NewsFeed& item) { return item.IsBannerImageDownloaded(); });
  };
  RunFramesUntil(hasAll);
  EXPECT_TRUE(m_list->front().GetBannerImage());

  // Nobody has looked at them for long.
  for (const std::string& file : Util::SearchFilesAtPath(NewsFeedManager::GetNewsFeedFolderPath(), "*")) {
    std::filesystem::last_write_time(file, std::filesystem::file_time_type::clock::now() - std::chrono::days(16));
  }
  // Looking at a banner renews it, so of the files aged by 16 days the first one's must survive
  // the start. The network is cut next so that a deleted banner cannot come back by download.
  m_list->front().GetBannerImage();
  SetNetworkReachability(Reachability::None);
  NewsFeedManager::Initialize();
  EXPECT_TRUE(m_list->front().IsBannerImageDownloaded());
  EXPECT_FALSE(m_list->back().IsBannerImageDownloaded());
  EXPECT_TRUE(Util::IsFileExist(kList));
}

}  // namespace
