// The earlier menu's home screen.
#include "game/earlier/title_screen.h"

#include "engine/app/device_clock.h"
#include "engine/net/network.h"
#include "engine/ui/controls/toggle.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenges_info.h"
#include "game/home/upper_home.h"
#include "game/menu/earlier_menu.h"
#include "game/news/news_feed_screen.h"
#include "game/state/globals.h"
#include "game/state/upper_game.h"
#include "tests/game/home/home_test.h"
#include "tests/game/liveevents/live_events.h"

namespace {

/// With the game's own news and live events, and no popup that opens by itself but the news.
class EarlierHome : public HomeTest {
 protected:
  EarlierHome() {
    EarlierMenu::isOn = true;
    UpperHome::GetPromotions = [] { return std::vector<ePromotionPopup>(); };
    UpperHome::IsContextualOfferAvailable = UpperHome::CheckForFeaturedStarterPackPopup = [] { return false; };
    UpperHome::GetFeaturedPack = [] { return std::optional<std::string>(); };
    UpperHome::GetTitleOffersToAutoShow = [] { return std::vector<int>(); };
    UpperHome::HasCalendarNews = [] { return false; };
    UpperHome::ProcessTimeBasedChallenges = [] { return std::string(); };
    UpperGame::GetExperimentVariable = [](const std::string& key) -> std::string {
      return key == "SPECIAL_EVENT_START_END_DATE_TIME" ? s_eventTimes : "";
    };
  }
  void SetUp() override {
    m_time.Ask();
    HomeTest::SetUp();
    Globals::gNewsFeedEnable = true;
    Globals::iSetBannerID = 4;  // tapped before, and gone since
    for (int i = 0; i < 3000 && !HasPictures(); ++i) {
      Frame();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(HasPictures());
    ComeHome();
  }
  static bool HasPictures() {
    auto& news = *Menu().Screen<NewsFeedScreen>();
    for (int i = 0; i < 4; ++i) {
      if (i >= news.m_TotalNFCount() || !news.PreviewImage(i)) return false;
    }
    return true;
  }
  static void ComeHome() {
    Menu().ShowScreen(ScreenNames::TITLE, true);
    Frame(2);
  }
  /// Empty while it isn't seen.
  static std::string TextOf(const char* label) {
    const Object* object = FindObject(label);
    return object ? object->Get<Label>()->Text() : "";
  }
  static inline std::string s_eventTimes;
  static bool AreNewsSeen() { return FindObject("BannerGroup") != nullptr; }
  static std::shared_ptr<Texture> NewsPicture() { return FindObject("nf_banner")->Get<Image>()->GetPicture(); }

 private:
  TimeService m_time;
};

TEST_F(EarlierHome, ShowsNewsAndTheSpecialEventInTheirTime) {
  Press("popup_close_btn");
  DeviceClock::Set({2031, 1, 1});  // the event runs by the server's
  const auto minutes = [](int count) { return ServerTimer::Instance()->GetEpochCurrentDateTime().AddMinutes(count); };
  struct Moment {
    int start, end;  // minutes from now
    Reachability network;
    const char *timeLeft, *message;
    bool areNewsSeen;
  };
  using enum Reachability;
  for (const Moment& each : {Moment{1, 9000, LocalNetwork, "", "", true},
                             {-1, 24 * 60 * 6 + 121, LocalNetwork, "06D:02H:00M", "", true},
                             {-1, 9000, None, "", "No connection", false},
                             {-9000, 1, LocalNetwork, "00D:00H:00M", "", true},
                             {-9000, -1, LocalNetwork, "", "", true},
                             {-9000, -1, None, "", "", false}}) {
    SCOPED_TRACE(fmt::format("{} to {}", each.start, each.end));
    s_eventTimes = minutes(each.start).Text("M-d-yyyy-H-m-s") + ", " + minutes(each.end).Text("M-d-yyyy-H-m-s");
    SetNetworkReachability(each.network);
    ComeHome();
    EXPECT_EQ(TextOf("specialevent_time_text").substr(0, 11), each.timeLeft);
    EXPECT_EQ(TextOf("offline_text"), each.message);
    EXPECT_EQ(AreNewsSeen(), each.areNewsSeen);
  }
  SetNetworkReachability(LocalNetwork);
}

TEST_F(EarlierHome, LeadsToTheZoneThatIsOpenForATime) {
  Press("popup_close_btn");
  CustomPlayerPref::SetInt("Key_bIsChallngeModeUnlocked", 1, false);
  ChCategory& zone = ChallengesInfo::Instance().GetChCategories()[2];
  zone.m_StartTime = "12/23/2026 10:00:00";
  zone.m_EndTime = "12/23/2026 18:00:00";
  for (const auto& [hour, isShown] : {std::pair(9, false), {18, false}, {10, true}}) {
    DeviceClock::Set({2026, 12, 23, hour});
    Frame(2);
    EXPECT_EQ(FindObject("special_selection") != nullptr, isShown) << hour;
  }
  Press("special_selection");
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::CHALLENGE_SCREEN);
  EXPECT_EQ(ChStaticData::GetSelectedCat(), &zone);
}

TEST_F(EarlierHome, CountsDownTheDailyChallenge) {
  CustomPlayerPref::SetInt("Key_bIsChallngeModeUnlocked", 1, false);
  UpperHome::GetEndOfDailyChallenge = []() -> std::optional<DateTime> { return DateTime(2026, 12, 23); };
  DeviceClock::Set({2026, 12, 22, 23, 54, 59});
  ComeHome();
  EXPECT_EQ(TextOf("DOTimerText").substr(0, 7), "00H:05M");
}

TEST_F(EarlierHome, OpensTheNewsOnceAndThenShowsThemOneByOne) {
  EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::NEWS_FEED);
  EXPECT_EQ(TextOf("value_text"), "News : 1 / 4");
  EXPECT_FALSE(AreNewsSeen());
  Press("popup_close_btn");
  Seconds(0.5f);
  auto& news = *Menu().Screen<NewsFeedScreen>();
  for (const int item : {0, 1, 2, 3, 3}) {
    EXPECT_EQ(NewsPicture(), news.PreviewImage(item)) << item;
    Seconds(1);
  }
  Press("BannerGroup");
  EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::NEWS_FEED);
  EXPECT_EQ(Globals::iSetBannerID, 3);
  EXPECT_FALSE(AreNewsSeen());
  Press("popup_close_btn");
  EXPECT_EQ(NewsPicture(), news.PreviewImage(0)) << "they begin anew";
  ComeHome();
  EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::NONE);
}

TEST_F(EarlierHome, DropsWaitingPopupsWhenThePlayerLeaves) {
  Menu().QueuePopup(ePopupType::BYORSTARTERPACK_POPUP);  // behind the news
  Menu().ShowScreen(ScreenNames::OPTIONS, true);
  Menu().EndPopup(ePopupType::NEWS_FEED);
  Seconds(0.5f);
  EXPECT_TRUE(PopupManager::Instance().IsPopupQueueEmpty());
}

TEST_F(EarlierHome, ADotTellsWhichOfferIsInView) {
  UpperHome::CountTitleOffers = [] { return 3; };
  ComeHome();
  const auto dot = [] {
    std::string dots;
    for (const auto* each : FindObject("indicator_scroll")->GetAllBelow<Toggle>()) dots += each->IsOn() ? 'o' : '.';
    return dots;
  };
  auto& offers = *FindObject("TitleOfferScrollView")->Get<ScrollList>();
  EXPECT_EQ(dot(), "o..");
  for (const char* next : {".o.", "..o", "o..", ".o."}) {
    Seconds(5.6f);
    EXPECT_EQ(dot(), next);
  }
  offers.ScrollToItem(1);
  Frame(2);
  EXPECT_EQ(dot(), "..o");
  Seconds(5.6f);
  EXPECT_EQ(dot(), "o..") << "it goes on from there";
}

TEST(RandomSequence, HasEachNumberOnce) {
  for (const auto& [lowest, highest, sorted] : {std::tuple(3, 3, std::vector{3}), {5, 4, {}}, {-1, 2, {-1, 0, 1, 2}}}) {
    std::vector<int> numbers = TitleScreen::GetRandomSequence(lowest, highest);
    std::ranges::sort(numbers);
    EXPECT_EQ(numbers, sorted);
  }
}

}  // namespace
