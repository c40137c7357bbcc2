#include <thread>

#include "engine/ui/label.h"
#include "game/daily/login/calendar_system.h"
#include "game/home/upper_home.h"
#include "game/plugins/internet/qv_timer.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/purse/user_data.h"
#include "tests/engine/content/content_pack.h"
#include "tests/game/home/home_test.h"
#include "tests/services/server_at_noon.h"

namespace {

class CalendarScreen : public HomeTest {
 protected:
  CalendarScreen() {
    setenv("ROBOT_BOXING_SERVICES", m_server.Address().c_str(), 1);  // so that the player is online
    const auto write = [this](const std::string& name, std::string_view text) {
      m_pack.Write("HalvaneGamesData/game_variable_api_files/cdn_files_android/calendar_data/" + name, text);
    };
    write("calendar_config.txt", "#\n\n01_01_2020,2,99999,week,special\n\n\n\n01_01_2020,6,99999,month,always\n");
    write("week.txt", "1,Currency,coin,5\n2,Currency,coin,5\n");
    write("month.txt",
          "1,Legend,vantor-GOLD,1\n2,Steel,steel,2\n3,Steel,steel,3\n4,Steel,steel,4\n5,Steel,steel,5\n"
          "6,Steel,steel,6\n");
  }
  static bool IsSeen(const char* name) { return FindObject(name) != nullptr; }
  static std::string Text(const char* name) { return FindObject(name)->Need<Label>().PlainText(); }

  ServerAtNoon m_server;
  ContentPack m_pack;
};

TEST_F(CalendarScreen, ShowsWhatThePlayerGetsAndLeadsHomeWhenNothingIsDue) {
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("vantor", eLeague::BRONZE);
  Menu().ShowScreen(ScreenNames::CALENDAR_SCREEN, true);
  Seconds(2);
  EXPECT_EQ(Text("m_txtCalType"), "Your special reward");
  EXPECT_TRUE(IsSeen("special_1"));
  Press("m_btnTapToCont");
  EXPECT_EQ(Text("m_txtCalType"), "Your daily reward");
  Press("m_btnTapToCont");
  EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::ROBOT_DUPLICATION_POPUP) << "the player had that robot";
  Menu().HandleBackKey();
  EXPECT_FALSE(IsSeen("m_transRewardSection"));

  FindObject("m_btnPrimary")->Need<Control>().Tap();
  Frame();
  EXPECT_FALSE(IsSeen("special_1"));
  EXPECT_TRUE(IsSeen("primary_4"));
  EXPECT_TRUE(IsSeen("primary_5")) << "the grand reward";
  EXPECT_TRUE(FindObject("primary_0")->Need("claimed_section").IsActive());
  EXPECT_FALSE(FindObject("primary_1")->Need("claimed_section").IsActive());
  Press("m_btnClose");
  EXPECT_TRUE(IsOpen());

  Menu().ShowScreen(ScreenNames::CALENDAR_SCREEN, true);
  Frame(2);
  EXPECT_TRUE(IsOpen());
  EXPECT_TRUE(IsSeen("user_data_panel_ugui"));
  UpperHome::m_bIsCalendarBtnClicked = true;
  Menu().ShowScreen(ScreenNames::CALENDAR_SCREEN, true);
  Frame(2);
  EXPECT_TRUE(IsSeen("special_0"));
  EXPECT_FALSE(IsSeen("m_transRewardSection"));
}

TEST_F(CalendarScreen, ShowsTheDaysOfACalendarThatWasCollectedBefore) {
  CalendarSystem::m_sPrimaryCalCollectDate = CalendarSystem::Today().Text(CalendarSystem::kSavedDay);
  Menu().ShowScreen(ScreenNames::CALENDAR_SCREEN, true);
  Seconds(2);
  Press("m_btnTapToCont");
  FindObject("m_btnPrimary")->Need<Control>().Tap();
  Frame();
  EXPECT_TRUE(IsSeen("primary_4"));
}

TEST_F(CalendarScreen, BringsTheNextRewardWhenTheCountdownEnds) {
  Menu().ShowScreen(ScreenNames::CALENDAR_SCREEN, true);
  Seconds(2);
  Press("m_btnTapToCont");
  Press("m_btnTapToCont");
  Frame(2);
  EXPECT_FALSE(IsSeen("m_transRewardSection"));
  constexpr int64_t kDay = 24 * 60 * 60 * 1000;
  QVTimer::Instance()->StartStopwatch(QVTimer::Instance()->CurrentMilliSeconds() + kDay);
  Frame(2);
  EXPECT_TRUE(IsSeen("m_transRewardSection"));
  EXPECT_TRUE(FindObject("special_1")->Need("claimed_section").IsActive());
}

TEST_F(CalendarScreen, TheRewardForConsecutiveDaysIsPaidAtTheFirstTap) {
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const int coins = purse.Coins();
  Menu().ShowScreen(ScreenNames::DAILY_REWARDS_SCREEN, true);
  for (int i = 0; i < 10000 && !IsSeen("todaysRewardCard"); ++i) {  // the date comes from the server
    Frame();
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  ASSERT_TRUE(IsSeen("todaysRewardCard"));
  EXPECT_TRUE(IsSeen("day_19"));
  Press("collect_button");
  EXPECT_EQ(purse.Coins(), coins + 100);
  Press("collect_button");
  Seconds(3);
  EXPECT_EQ(purse.Coins(), coins + 100);
  EXPECT_TRUE(IsOpen());
}

}  // namespace
