/*
 * Checks how news are sorted, how their pictures are stored, and how the flags that the player has
 * changed outlive new documents. Start plays a start of the game: it parses a document, makes it
 * the current one, brings the local data in line with it and asks for the list with pictures.
 * Names turns the list into one short string, in which order and flags can be compared together.
 */
#include "game/plugins/game_balancing/game_variable_news.h"

#include "engine/net/network.h"
#include "game/plugins/game_balancing/game_variable_api.h"
#include "game/plugins/game_balancing/news_feed.h"
#include "game/plugins/plugins_manager.h"
#include "game/utils/util.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

using QVPlugins::NewsFeed;

class GameVariableNewsTest : public PluginTest {
 protected:
  /// As at each start of the game: takes a document's news, and gives them with their pictures.
  JsonSchema::NewsFeeds Start(std::string_view newsFeeds) {
    const auto schema = std::make_shared<JsonSchema>();
    // The caller gives just the list; the object around it is added here, as the parser looks for
    // it by its field.
    schema->newsFeedList =
        GameVariableNews::ParseNewsFeedsFromJSON(JsonValue::Parse(fmt::format(R"({{"newsFeeds":{}}})", newsFeeds)));
    GameVariableAPI::jsonSchema = schema;
    GameVariableNews::UpdateLocalNewsFeedData(*schema, false);
    return News();
  }
  JsonSchema::NewsFeeds News() {
    std::optional<JsonSchema::NewsFeeds> news;
    PluginsManager::GetNewsFeedList(
        [&](const auto& feeds, bool hasNews) {
          // The flag has to agree with the list, also when the list is empty.
          EXPECT_EQ(hasNews, !feeds->empty());
          news = feeds;
        },
        true);
    RunFramesUntil([&] { return news.has_value(); });
    return *news;
  }
  std::string Item(int id, const char* more) {
    // A comma stands before the further fields, so there has to be at least one.
    return fmt::format(
        R"({{"feedId":{0},"feedName":"n{0}","urlBanner":"{1}/content-pictures/menuprefabs/cards/career",{2}}})", id,
        site, more);
  }
  static std::string Names(const JsonSchema::NewsFeeds& feeds) {
    // "!" marks news that are new, and "-" those that are hidden: "n2- " is hidden and already
    // seen.
    std::string names;
    for (const auto& feed : feeds)
      names += feed->name + (feed->isNewsFeedNew ? "!" : "") + (feed->canShow ? " " : "- ");
    return names;
  }
  static bool HasFolder(const char* name) {
    return Util::IsDirectoryExist(Util::CombinePersistancePath("News_Feeds_Images/") + name);
  }
};

TEST_F(GameVariableNewsTest, KeepsPicturesAndFlagsUntilTheNewsChange) {
  const std::string one = Item(1, R"("position":"3","isNew":" YES ","language":"../../outside")");
  const std::string two = Item(2, R"("position":1,"isNew":"yes","language":"pt-BR","feedVersion":1.5)");
  const std::string three = Item(3, R"("position":1)");
  // Position "3" as text sorts like a number, and the two with position 1 keep their order in the
  // document. " YES " counts as yes, and the 7 is no news and is left out.
  auto news = Start("[" + one + "," + two + "," + three + ",7]");
  EXPECT_EQ(Names(news), "n2! n3 n1! ") << "two may share a position";
  // A language that would lead out of the folder is replaced by "en", and so is a missing one.
  EXPECT_TRUE(HasFolder("1/en") && HasFolder("2/pt-BR") && HasFolder("3/en"));
  EXPECT_TRUE(news[0]->banner.texture && news[0]->GetBannerImage());
  EXPECT_FALSE(news[0]->IsPreviewImageDownloaded());
  PluginsManager::DestroyNewsFeedListImages();
  EXPECT_FALSE(news[0]->banner.texture);

  // Here news[0] is n2 and news[1] is n3. The third is hidden and shown again, so after the next
  // start only n2 stays hidden, and none is new although the document still says so.
  for (const auto& feed : news) feed->SetIsNewFlag(false);
  news[0]->SetCanShowFlag(false);
  news[1]->SetCanShowFlag(false);
  news[1]->SetCanShowFlag(true);
  SetNetworkReachability(Reachability::None);
  EXPECT_EQ(Names(Start("[" + one + "," + two + "," + three + "]")), "n2- n3 n1 ");
  EXPECT_TRUE(HasFolder("2"));
  // Version 2 instead of 1.5 makes n2 fresh news: the stored flags no longer count, and position 5
  // moves it behind n1. There is no network now, so its deleted folder can't be filled again.
  EXPECT_EQ(Names(Start("[" + one + "," + Item(2, R"("position":5,"isNew":"yes","feedVersion":2)") + "]")), "n1 n2! ");
  EXPECT_TRUE(HasFolder("1"));
  EXPECT_FALSE(HasFolder("2")) << "the pictures of the older version";
  EXPECT_FALSE(HasFolder("3")) << "it is gone";
  EXPECT_EQ(Names(Start("[]")), "");
}

TEST_F(GameVariableNewsTest, AnswersWithoutADocument) {
  std::optional<bool> hasNews;
  // The answer comes within the call, so no frames are needed.
  PluginsManager::GetNewsFeedList([&](const auto& feeds, bool has) { hasNews = has || feeds; }, false);
  EXPECT_EQ(hasNews, false);
}

}  // namespace
