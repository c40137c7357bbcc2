#include "game/liveevents/live_events_controller.h"

#include "game/career/upper_career.h"
#include "tests/game/liveevents/live_events.h"

namespace {

class LiveEventsControllerTest : public LiveEventsTest {
 protected:
  static std::string Names() {
    std::string names;
    for (const auto& event : Events().EventList) names += event->eventName + " ";
    return names;
  }
  /// That long ago the robot had 40 percent.
  static float HealthAfter(int64_t seconds, int rank) {
    CustomPlayerPref::SetString(
        "hexley_EventHealth", fmt::format("40_{}", ServerTimer::Instance()->GetCurretTimeInSeconds() - seconds), true);
    return Events().UpdateRobotHealth(*MakeRobot(rank));
  }
};

TEST_F(LiveEventsControllerTest, KnowsItsEventsOnceTheTimeIsKnown) {
  const auto line = [](const char* name, int from, int to, const char* file = "OpenRing.txt") {
    return fmt::format("{},01-01-{}|00*00*00,01-01-{}|00*00*00,{},a,none,EventName_0.txt\n", name, from, to, file);
  };
  WriteTable("live_events/short.txt", "#\n#\nXP,1\n");
  WriteTable("live_events/event_list.txt", "# name\n" + line("Later", 2038, 2039) +
                                               line("Broken", 2020, 2040, "short.txt") + "Short,1,2\n" +
                                               line("Now", 2020, 2040) + line("Off", 2020, 2040, "none.txt") +
                                               line("Over", 2020, 2021) + line("Unread", 2020, 2040));
  CustomPlayerPref::SetString("LIVE_EVENT_Over", "1_2_3_4", true);
  CustomPlayerPref::SetString("LIVE_EVENT_Unread", "1_2", true);
  EXPECT_EQ(Names(), "");
  AskForTime();
  Errors();
  EXPECT_EQ(Names(), "Now Later ");
  const std::string errors = Errors();
  EXPECT_EQ(std::ranges::count(errors, '\n'), 3) << errors;
  EXPECT_TRUE(Events().HasAnyValidEvent());
  ASSERT_TRUE(Events().GetLiveEventInfo(" now"));
  const auto isLocked = [] { return UpperCareer::GetLiveEvents()[0].isLocked; };
  EXPECT_TRUE(isLocked()) << "he has no robot for it";
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("hexley", eLeague::BRONZE);
  EXPECT_FALSE(isLocked());
  Events().GetLiveEventInfo("Now")->unlockXPlevel = 100;
  EXPECT_TRUE(isLocked());
  EXPECT_FALSE(CustomPlayerPref::HasKey("LIVE_EVENT_Over"));
  EXPECT_EQ(CustomPlayerPref::GetString("LIVE_EVENT_Unread"), "1_2");
}

TEST_F(LiveEventsControllerTest, AnEventComesBackWithoutItsProgress) {
  AskForTime();
  const auto event = [](const std::string& days) {
    return MakeEvent(
        {{"startTime", "01-06-2020|00*00*00"}, {"endTime", "01-10-2020|00*00*00"}, {"repeatedAfter", days}});
  };
  const DateTime now = ServerTimer::Instance()->CurrentDateTime();
  LiveEvent weekly = event("7");
  EXPECT_GT(weekly.endTime, now);
  EXPECT_LE(weekly.endTime, now.AddDays(7));
  EXPECT_EQ((weekly.endTime - weekly.startTime).Days(), 4);
  EXPECT_EQ((weekly.startTime - DateTime(2020, 1, 6)).Days() % 7, 0);
  weekly.EventFightWon();
  EXPECT_EQ(event("7").TotalScorePoints, 100) << "the same run goes on";
  EXPECT_EQ(event("365").TotalScorePoints, 0);
  EXPECT_EQ(event("7").TotalScorePoints, 100) << "a wrong clock forgets nothing";
  EXPECT_TRUE(event("").IsEventExpired());

  Events().EventList = {std::make_shared<LiveEvent>(weekly)};
  Events().EventList[0]->endTime = now;  // it has ended while the game runs
  EXPECT_EQ(UpperCareer::GetLiveEvents().size(), 1u);
  EXPECT_EQ(Events().EventList[0]->endTime, weekly.endTime);
}

TEST_F(LiveEventsControllerTest, RobotsHealWhileTimePasses) {
  CustomPlayerPref::SetString("hexley_EventHealth", "40_700000000", true);
  EXPECT_EQ(Events().UpdateRobotHealth(*MakeRobot(150)), 40) << "nobody knows how long that is ago";
  EXPECT_EQ(CustomPlayerPref::GetString("hexley_EventHealth"), "40_700000000");
  Events().SetHealthInPercent("vantor", 20);
  EXPECT_EQ(CustomPlayerPref::GetString("vantor_EventHealth"), "20");

  AskForTime();
  EXPECT_EQ(Events().GetHealthInPercent("vantor"), 20);
  EXPECT_TRUE(CustomPlayerPref::GetString("vantor_EventHealth").starts_with("20_")) << "it heals from now on";
  EXPECT_EQ(Events().GetHealthInPercent("marrowick"), 100);
  EXPECT_FLOAT_EQ(HealthAfter(300, 150), 70);
  EXPECT_FLOAT_EQ(HealthAfter(100, 500), 55) << "the rank must be below the table's";
  EXPECT_FLOAT_EQ(HealthAfter(1000, 5000), 100);
  EXPECT_FLOAT_EQ(HealthAfter(-300, 150), 40) << "the clock was put back";
  EXPECT_EQ(Events().GetTimeRemaining(100, 40).TotalSeconds(), 600);
  EXPECT_EQ(Events().GetTimeRemaining(100, -5).TotalSeconds(), 1000);

  Events().selectedRobot = {MakeRobot(100)};
  EXPECT_EQ(Events().GetHealth(50), 200);
  Events().AssignRemainingHealth(100);
  EXPECT_EQ(Events().selectedRobot->healthPercent, 25);
}

TEST_F(LiveEventsControllerTest, KeepsItsRegenerationWhenTheTableIsBroken) {
  WriteTable("live_events/event_variables.txt", "#\n1,2,x,4,5\n1,2,3,4,5\n");
  EXPECT_EQ(Events().GetHealthRegenCoefficient(150), 1);
  EXPECT_EQ(std::ranges::count(Errors(), '\n'), 1);
}

}  // namespace
