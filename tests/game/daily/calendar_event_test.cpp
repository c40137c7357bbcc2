// The days of the calendar event: when they open, what counts for them, and what they pay.
#include "device/native_library.h"
#include "game/daily/event/calendar_event_manager.h"
#include "game/home/upper_home.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "tests/game/daily/events_test.h"

namespace {

constexpr double kDay = 86'400;

/// An event of four days in March, on its second date.
class CalendarEventTest : public EventsTest {
 protected:
  CalendarEventTest() {
    WriteTable("calendar_event/calendar_events.txt",
               "winter,Generic,,1-1-2027|00:00:00,2-1-2027|00:00:00,2,2,false\n"
               "spring,Generic,,3-1-2027|00:00:00,3-6-2027|00:00:00,2,2,false\n"
               "summer,Generic,,3-6-2027|00:00:00,4-1-2027|00:00:00,2,2,false,null,null,spring\n"
               "autumn,Generic,,4-3-2027|00:00:00,5-1-2027|00:00:00,2,2,false,null,null,spring\n"
               "broken,Generic,,soon,later,2,2,false\n");
    WriteTable("calendar_event/calendar_objectives.txt",
               "1,BLOCK_X_TIMES,text,,10,null,null\n2,UPGRADE_ROBOT,text,,cash,null,null\n");
    WriteTable("calendar_event/spring.txt",
               "1,Currency,coin,100,1,3,Cash|5\n2,Currency,coin,100,1,3,Cash|5\n3,Currency,coin,100,1,3,Cash|5\n"
               "broken\n4,Currency,coin,100,2,3\n");
    Manager().Initialize();
    WaitFor([] { return Manager().SelectedEvent() != nullptr; });
  }
  void SetUp() override { ASSERT_TRUE(Manager().SelectedEvent()); }

  static CalendarEventManager& Manager() { return CalendarEventManager::Instance(); }
  static CalendarEvent& Event() { return *Manager().SelectedEvent(); }
  static std::string Days() { return CustomPlayerPref::GetString("spring_status"); }
  /// Another save comes, of a player who has looked at the event last at that time.
  static void TakeSave(const std::string& days, const std::string& lastLook) {
    CustomPlayerPref::SetString("spring_status", days, true);
    CustomPlayerPref::SetString("spring_Calendar_Last_Participate_Date", lastLook, true);
    CustomPlayerPref::SetString("spring_ParticipationTime", lastLook, true);
    CustomPlayerPref::OnSaveReplaced();
  }
  static void Fight(int blocks) {
    FightAnalysisData::Instance().m_objUserRobotAnalysisData.m_iTotalHitsBlocked = blocks;
    Manager().CheckFightObjectives();
  }
};

TEST_F(CalendarEventTest, OpensOneDayOnEachDate) {
  EXPECT_EQ(Days(), "UL-L-L-L");
  const struct {
    const char *saved, *lastLook, *opened;
    int activeDay;
  } kCases[] = {
      {"C-T-L-L", "3/1/2027 11:00:00 PM", "C-UL-L-L", 2},
      {"C-T-L-L", "3/2/2027 1:00:00 AM", "C-T-L-L", 1},
      {"C-L-L-L", "3/1/2027 11:00:00 PM", "C-UL-L-L", 2},
      {"UC-T-L-L", "3/1/2027 11:00:00 PM", "UC-UL-L-L", 1},
      {"C-UL-L-L", "2/20/2027 11:00:00 PM", "C-UL-L-L", 2},
      {"C-C-C-C-L-UL", "3/1/2027 11:00:00 PM", "C-C-C-C-L-UL", 4},
      {"uc", "3/2/2027 1:00:00 AM", "uc", -1},
  };
  for (const auto& each : kCases) {
    TakeSave(each.saved, each.lastLook);
    EXPECT_EQ(Days(), each.opened) << each.saved;
    EXPECT_EQ(Manager().ActiveCalenderDay(), each.activeDay) << each.saved;
  }
}

TEST_F(CalendarEventTest, OpensTheNextDayWhileTheGameRuns) {
  TakeSave("C-T-L-L", "3/2/2027 1:00:00 AM");
  EXPECT_EQ(Manager().GetRemainingTimeOfDay().substr(0, 3), "12h");
  World::Get().RunFrame(kDay / 2 + 1);
  EXPECT_EQ(UpperHome::GetCalendarEvent()->timeLeft.substr(0, 2), "2d") << "of the event";
  EXPECT_EQ(Manager().GetRemainingTimeOfDay().substr(0, 3), "23h");
  EXPECT_EQ(Days(), "C-UL-L-L");

  TakeSave("C-C-T-L", "3/3/2027 1:00:00 AM");
  World::Get().RunFrame(kDay);
  Fight(7);  // nobody has looked at the clock before
  EXPECT_EQ(Event().GetObjProgressCount(3), 7);
}

TEST_F(CalendarEventTest, CountsUntilTheRewardWaitsAndPaysItOnce) {
  Fight(7);
  EXPECT_EQ(Event().GetObjProgressCount(1), 7);
  Fight(7);
  EXPECT_EQ(Event().GetObjProgressCount(1), 10);
  EXPECT_EQ(Days(), "UC-T-L-L");
  Fight(7);
  EXPECT_EQ(CustomPlayerPref::GetString("spring_ObjectiveProgress"), R"({"1":10})");
  EXPECT_TRUE(Manager().ClaimReward(1));
  EXPECT_FALSE(Manager().ClaimReward(1));
  EXPECT_FALSE(Manager().ClaimReward(2));
  EXPECT_EQ(Purse().Coins(), 100);
  EXPECT_EQ(Days(), "C-T-L-L");
}

TEST_F(CalendarEventTest, OpensTwoDaysEarlyWhenTimeRunsShort) {
  World::Get().RunFrame(2 * kDay);  // one whole day is left
  Manager().CheckDay();
  Event().Participate();
  TakeSave("C-T-L-L", "3/4/2027 1:00:00 AM");
  Purse().AddCash(7);
  for (const char* days : {"C-T-L-L", "C-T-L-L", "C-UL-L-L", "C-UL-L-L"}) {
    ScreenCalls::Call("CalendarEventManager", "OnWatchAdResult", 1.0);  // as videos do
    EXPECT_EQ(Days(), days);
  }
  Fight(10);
  Manager().ClaimReward(2);
  Manager().BuyUnlock();
  EXPECT_EQ(Days(), "C-C-UL-L");
  EXPECT_EQ(Purse().Cash(), 2);
  Fight(10);
  Manager().ClaimReward(3);
  Manager().BuyUnlock();
  Manager().OnWatchAdResult();
  EXPECT_EQ(Days(), "C-C-C-T") << "the third one of the day";
}

TEST_F(CalendarEventTest, SellsNoDayAfterItsEnd) {
  TakeSave("C-T-L-L", "3/2/2027 1:00:00 AM");
  Purse().AddCash(7);
  World::Get().RunFrame(4 * kDay);
  Manager().BuyUnlock();
  EXPECT_EQ(Purse().Cash(), 7);
}

TEST_F(CalendarEventTest, KnowsHowFarALatecomerGets) {
  EXPECT_EQ(Event().ReachableDay(), 4);
  World::Get().RunFrame(3 * kDay);  // its last date
  EXPECT_EQ(Event().ReachableDay(), 3);
  Event().SetObjectiveUnlockTokenCount(2);
  EXPECT_EQ(Event().ReachableDay(), 1);
}

TEST_F(CalendarEventTest, WaitsForTheTutorialWithAllButBlows) {
  TakeSave("C-C-C-UL", "3/2/2027 1:00:00 AM");
  Manager().CheckForUpgradeObjectives("Gold");
  EXPECT_EQ(Days(), "C-C-C-UL");
  Manager().IsCalendarFTUEShown = true;
  Manager().CheckForUpgradeObjectives("Silver");
  EXPECT_EQ(Days(), "C-C-C-UL");
  Manager().CheckForUpgradeObjectives("Gold");
  EXPECT_EQ(Days(), "C-C-C-UC");
}

TEST_F(CalendarEventTest, TakesNobodyInAtItsEnd) {
  EXPECT_TRUE(Manager().IsAnyCalendarEventRunning());
  World::Get().RunFrame(2 * kDay);
  EXPECT_FALSE(Manager().IsAnyCalendarEventRunning());
  Event().Participate();
  EXPECT_TRUE(Manager().IsAnyCalendarEventRunning());
  World::Get().RunFrame(2 * kDay);
  EXPECT_FALSE(Manager().IsAnyCalendarEventRunning());
}

TEST_F(CalendarEventTest, GivesWayToTheNextOneWhileTheGameRuns) {
  World::Get().RunFrame(4 * kDay);
  Globals::isCustomPopUpActive = true;
  EXPECT_FALSE(UpperHome::GetCalendarEvent()) << "its popup may still be open";
  World::Get().RunFrame(0);
  EXPECT_EQ(Event().eventId, "spring");
  Globals::isCustomPopUpActive = false;
  WaitFor([] { return UpperHome::GetCalendarEvent().has_value(); });
  EXPECT_EQ(Event().eventId, "summer");
  EXPECT_EQ(CustomPlayerPref::GetString("summer_status"), "UL-L-L-L");
  const auto isLogin = [](const auto& call) {
    return call.operation == "_SendEvent" && call.arguments[0] == "Daily_Calendar";
  };
  EXPECT_EQ(std::ranges::count_if(NativeLibrary::Calls(), isLogin), 1) << "for each start of the game";
}

TEST_F(CalendarEventTest, ComesAgainAfterAPause) {
  World::Get().RunFrame(30 * kDay);
  WaitFor([] { return !UpperHome::GetCalendarEvent() && !Manager().SelectedEvent(); });
  World::Get().RunFrame(3 * kDay);
  UpperMenu::OnStarted();
  WaitFor([] { return UpperHome::GetCalendarEvent().has_value(); });
  EXPECT_EQ(Event().eventId, "autumn");
}

TEST(CalendarObjective, KnowsWhatCounts) {
  const struct {
    const char* objective;
    eGameModes mode;
    std::optional<int> count;
  } kCases[] = {
      {"1,PLAY_FIGHT,text,,Career,ladder,3", eGameModes::LADDER, 1},
      {"1,PLAY_FIGHT,text,,Career,ladder,3", eGameModes::TOURNAMENT, {}},
      {"1,PLAY_FIGHT,text,,Career,,3", eGameModes::FREESPARRING, 1},
      {"1,PLAY_FIGHT,text,,Career,null,3", eGameModes::CHALLENGE, {}},
      {"1,PLAY_FIGHT,text,,career,null,3", eGameModes::CHALLENGE, 1},
      {"1,RIP_OFF,text,,null,null,3", eGameModes::CHALLENGE, {}},
      {"1,WIN_FIGHT,text,,Challenge,null,3", eGameModes::CHALLENGE, 1},
      {"1,USE_X_SP,text,,3,SP2,null", eGameModes::CHALLENGE, 4},
      {"1,USE_X_SP,text,,3,null,null", eGameModes::CHALLENGE, 5},
      {"1,WATCH_AD,text,,3,null,null", eGameModes::CHALLENGE, {}},
  };
  FightAnalysisData fight = FightAnalysisData::Instance();
  fight.m_objUserRobotAnalysisData.SPDataList[0].m_iSPPerformed = 1;
  fight.m_objUserRobotAnalysisData.SPDataList[1].m_iSPPerformed = 4;
  for (const auto& each : kCases) {
    fight.m_eFightModePlayed = each.mode;
    EXPECT_EQ(CalendarObjective(TableLine(each.objective)).CountFight(fight), each.count) << each.objective;
  }
}

}  // namespace
