#include <httplib.h>

#include "engine/app/input_events.h"
#include "engine/core/world.h"
#include "engine/net/network.h"
#include "engine/storage/encoding.h"
#include "engine/storage/preferences.h"
#include "engine/ui/controls/button.h"
#include "game/menu/upper_menu.h"
#include "game/moregames/qv_more_game_manger.h"
#include "game/state/internet_cheker.h"
#include "game/utils/crypto_util.h"
#include "game/utils/project_manager.h"
#include "game/utils/util.h"
#include "services/service.h"
#include "tests/engine/content/content_pack.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

using namespace QVMoreGames;

const Service s_service([](const ServiceHost& host) {
  host.http.Post("/test/other_games", [](const httplib::Request&, httplib::Response& response) {
    constexpr const char* kBuiltIn = R"({\"m_BannerImageName\":\"night_line\",\"m_IconImageName\":\"night_line\"})";
    const std::string news = fmt::format(
        R"({{"newsFeeds":[{{"feedId":1,"position":1,"feedName":"career","callOfAction":"{0}"}},
            {{"feedId":2,"position":2,"feedName":"MR_a","callOfAction":"{0}"}},
            {{"feedId":3,"position":3,"feedName":"MR_broken","callOfAction":"EPIC|NAV"}},
            {{"feedId":4,"position":4,"feedName":"MR_b","callOfAction":"{0}"}},
            {{"feedId":5,"position":5,"feedName":"MR_c","callOfAction":"{0}"}}]}})",
        kBuiltIn);
    response.set_content(ToBase64(*CryptoUtil::EncryptBytes(*Util::CompressToBytes(news))), "text/plain");
  });
});

class OtherGames : public PluginTest {
 protected:
  OtherGames() {
    m_pack.Write("HalvaneGamesData/game_variable_api_files/cdn_files_android/MoreGames/MoreGameConfig.txt",
                 R"({"m_ThumbnailLogic": 1})");
    ProjectManager::Instance()->newsFeedPluginUrl = site + "/test/other_games";
  }
  static QVMoreGameManger& Games() { return QVMoreGameManger::Instance(); }
  void WaitForGames() {
    QVMoreGameManger::Initialize(MOREGAMES_ORIENTATION::LANDSCAPE);
    RunFramesUntil([] { return !Games().GameInfoList().empty(); });
  }
  static void Frame(int count = 1) {
    for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
  }
  ContentPack m_pack;
};

TEST_F(OtherGames, AreThoseOfTheNewsThatCanBeRead) {
  EXPECT_FALSE(UpperHome::IsMoreGamesReady());
  WaitForGames();
  std::string names;
  for (const StructGameInfo& game : Games().GameInfoList()) names += game.feed.feedName;
  EXPECT_EQ(names, "MR_aMR_bMR_c");
  EXPECT_TRUE(UpperHome::IsMoreGamesReady());
}

TEST_F(OtherGames, ComeWithTheNetwork) {
  SetNetworkReachability(Reachability::None);
  QVMoreGameManger::Initialize(MOREGAMES_ORIENTATION::LANDSCAPE);
  Frame(5);
  SetNetworkReachability(Reachability::LocalNetwork);
  InternetCheker::OnInternetConnectivityStatusChange(true);
  WaitForGames();
  EXPECT_TRUE(UpperHome::IsMoreGamesReady());
}

TEST_F(OtherGames, OpenOneAfterTheOtherAndCloseByTheBackKey) {
  WaitForGames();
  for (const int next : {1, 2, 3, 3}) {  // after the last one always the first
    Games().GetMoreGamePreviewImage();
    Games().ShowMoreGames();
    EXPECT_EQ(Preferences::Shared().GetInt("QV_MG_INDEX"), next);
    Games().Close();
    Frame();
  }

  Games().ShowMoreGames();
  Frame(2);
  QueueInputEvent({.kind = InputEvent::Kind::KeyDown, .text = "Escape"});
  Frame(30);
  EXPECT_TRUE(UpperMenu::IsMoreGamesPopupOn()) << "the menu would take the end of a long press for itself";
  QueueInputEvent({.kind = InputEvent::Kind::KeyUp, .text = "Escape"});
  Frame();
  EXPECT_TRUE(UpperMenu::IsMoreGamesPopupOn());
  Frame(8);
  EXPECT_FALSE(UpperMenu::IsMoreGamesPopupOn());
  EXPECT_FALSE(FindObject("more_games_landscape"));
}

}  // namespace
