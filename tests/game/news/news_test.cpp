#include <httplib.h>

#include "engine/net/network.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/encoding.h"
#include "game/garage/garage_calls.h"
#include "game/menu/upper_menu.h"
#include "game/news/news_action.h"
#include "game/news/news_feed_screen.h"
#include "game/news/news_places.h"
#include "game/robots/custom_robot_handler.h"
#include "game/state/globals.h"
#include "game/utils/crypto_util.h"
#include "game/utils/project_manager.h"
#include "game/utils/util.h"
#include "services/server.h"
#include "services/service.h"
#include "tests/game/career/career_screens.h"

namespace {

TEST(News, SayWhatTheyDo) {
  const auto read = [](const char* text) {
    const NewsAction action = NewsAction::Read(text);
    std::string all = NameOf(action.kind) + " " + action.target;
    for (const NewsAction::Reward& reward : action.rewards) {
      all += fmt::format("{} {} {};", NameOf(reward.item.m_type), reward.item.m_name, reward.item.m_quantity);
    }
    return all;
  };
  const std::pair<const char*, const char*> kActions[] = {
      {"EPIC|NAV,SCR|career", "NAVIGATION CAREER"},
      {" epic | url , addr | https://halvane.example/A?b=c ", "URL https://halvane.example/A?b=c"},
      {"EPIC|RW,TY|SILVER-100,TY|B_DD-2", "REWARDS Currency coin 100;Boost doubledamage 2;"},
      {"EPIC|RW,TY|SILVER-100,TY|XYZ-1,TY|GOLD-5", "REWARDS Currency coin 100;Currency cash 5;"},
      {"EPIC|RW,TY|RO-Kordath-HEAD-GOLD-NONE,TY|RO-kordath,TYENERGY-1,TY|energy-3,NO|GOLD-1",
       "REWARDS Parts kordath-HEAD-GOLD 1;Energycore energycore 3;"},
      {"EPIC|RW,TY|ELEMENTALCURRENCY-ice-4,TY|GOLD-x", "REWARDS Modules ICE 4;Currency cash 0;"},
      {"EPIC|NAV", "NONE "},
      {"EPIC|NAV,SCR", "NONE "},
      {"EPIC|NAV,ADDR|CAREER", "NONE "},
      {"EPIC", "NONE "},
      {"", "NONE "},
      {"OTHER|NAV,SCR|CAREER", "NONE "},
  };
  for (const auto& [text, meaning] : kActions) EXPECT_EQ(read(text), meaning) << text;
}

std::atomic<int> s_pictureRequests = 0;
const Service s_service([](const ServiceHost& host) {
  host.http.Get("/test/news_picture", [](const httplib::Request&, httplib::Response& response) {
    if (s_pictureRequests++ > 0) return response.set_redirect("/content-pictures/menuprefabs/cards/career");
    response.status = 503;
  });
  host.http.Post("/test/menu_news", [](const httplib::Request&, httplib::Response& response) {
    constexpr const char* kNews = R"({"newsFeeds":[
        {"feedId":1,"position":1,"isNew":true,"callOfAction":"EPIC|RW,TY|SILVER-100,TY|XYZ-1,TY|GOLD-5"},
        {"feedId":2,"position":2,"isNew":true,"callOfAction":"EPIC|NAV,SCR|career",
         "urlPreview":"http://services.localhost/test/news_picture"},
        {"feedId":3,"position":3,"isNew":true,"feedName":"MR_other"},{"feedId":4,"position":4,"isNew":true},
        {"feedId":5,"position":5,"isNew":true},{"feedId":6,"position":6,"isNew":true}]})";
    static bool s_isSent = false;
    const char* changes = std::exchange(s_isSent, true) ? "{}" : kNews;
    response.set_content(ToBase64(*CryptoUtil::EncryptBytes(*Util::CompressToBytes(changes))), "text/plain");
  });
});

class NewsPopup : public CareerScreens {
 protected:
  NewsPopup() {
    setenv("ROBOT_BOXING_SERVICES", server.Address().c_str(), 1);
    LoneStart::Run();
    ProjectManager::Instance()->newsFeedPluginUrl = std::string(kServicesHost) + "/test/menu_news";
    Open(ScreenNames::TITLE);
    Globals::gNewsFeedEnable = true;
    Globals::iSetBannerID = -1;
  }
  static void Show() { Menu().ShowCustomPopUp(ePopupType::NEWS_FEED); }
  static void Await(const std::function<bool()>& isThere) {
    for (int i = 0; i < 3000 && !isThere(); ++i) {
      Frame();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
  }
  /// Until the service has answered with so many.
  static void Await(int items) {
    Await([items] { return Menu().Screen<NewsFeedScreen>()->m_TotalNFCount() == items; });
  }
  static Object& Popup() { return *Menu().GetPopupObject(ePopupType::NEWS_FEED); }
  static std::string Heading() { return Popup().Need<Label>("value_text").PlainText(); }

  Server server{DataFolder()};
};

TEST_F(NewsPopup, GivesRewardsOnceAndLeadsOn) {
  const int coins = Coins();
  Await(5);
  Show();
  EXPECT_EQ(Heading(), "News : 1 / 5");
  EXPECT_EQ(UpperMenu::NewNFCount, 1) << "four are seen now";
  auto& banner = Popup().Need<Control>("BannerButton");
  banner.Tap();
  banner.Tap();
  EXPECT_EQ(Coins(), coins + 100);
  EXPECT_EQ(UserData::Instance().m_objBalance.Cash(), 5) << "what is unknown is left out";
  EXPECT_FALSE(Popup().IsActive());

  Show();
  EXPECT_TRUE(Popup().Need("no_news").IsActive());
  Await(4);
  EXPECT_EQ(Heading(), "News : 1 / 4") << "they come while the player looks";
  Popup().Need<Control>("nfpreview_1").Tap();
  EXPECT_EQ(Heading(), "News : 2 / 4");
  Popup().Need<Control>("nfpreview_0").Tap();
  banner.Tap();
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::CAREER_SCREEN);
  EXPECT_FALSE(Globals::isCustomPopUpActive);
}

TEST_F(NewsPopup, FetchesAPictureAgainThatDidNotCome) {
  Await(5);
  Await([] { return s_pictureRequests == 1; });
  Show();
  const auto& picture = Popup().Need("nfpreview_1").Need<Image>("picture");
  Await([&] { return picture.GetPicture() != nullptr; });
  EXPECT_TRUE(picture.GetPicture());
}

TEST_F(CareerScreens, NewsLeadToPlacesOfTheMenu) {
  Open(ScreenNames::TITLE);
  using namespace ScreenNames;
  const std::pair<const char*, const char*> kPlaces[] = {
      {"MAP", CAREER_SCREEN},
      {"CHALLENGE", CHALLENGE_SELECTION_SCREEN},  // none is chosen yet
      {"CHALLENGE_MODE_SELECTION", CHALLENGE_MODE_SELECTION},
      {"LEGEND", LEGEND_ROBOT_SELECTION_SCREEN},
      {"BYOR_PAINT", NEW_OWNED_ROBOT_SCREEN},  // he has built none
      {"TITLE", NEW_OWNED_ROBOT_SCREEN},       // nothing
  };
  for (const auto& [place, screen] : kPlaces) {
    GoToNewsPlace(place);
    Frame(2);
    EXPECT_EQ(Menu().CurrentScreenName(), screen) << place;
  }
  Globals::BYORTutorialModeActive = true;
  GoToNewsPlace("CAREER");
  EXPECT_EQ(Menu().CurrentScreenName(), NEW_OWNED_ROBOT_SCREEN);
  Globals::BYORTutorialModeActive = false;
  GoToNewsPlace("PVP_MENU");
  EXPECT_TRUE(Menu().FindScreen("TagModeUnlockPopup_UGUI")->object->IsActive()) << "leagues open after the first tier";
}

TEST_F(CareerScreens, NewsLeadToTheSelectedRobotAndNotToOneGivenUp) {
  Open(ScreenNames::TITLE);
  const auto robot = std::make_shared<CustomRobotData>();
  CustomRobotHandler::Instance().SaveCustomRobot(robot);
  UserData::Instance().SetPlayerRobotName(robot->CustomRobotName());
  ASSERT_TRUE(GarageCalls::BeginNewRobot());
  GoToNewsPlace("BYOR_BUILD");
  EXPECT_EQ(MainController::m_objCustomRobotData->m_custom_robot_slot, robot->m_custom_robot_slot);
}

}  // namespace
