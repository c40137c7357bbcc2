#include "game/liveevents/event_result.h"

#include "engine/storage/preferences.h"
#include "game/arena/fight_mode.h"
#include "game/menu/upper_menu.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/purse/user_data.h"
#include "tests/game/life.h"
#include "tests/game/liveevents/live_events.h"

namespace {

void Fight(bool isWon, float health) {
  LiveEventsController& events = LiveEventsController::Instance();
  events.selectedEvent = std::make_shared<LiveEvent>(MakeEvent());
  events.selectedRobot = {MakeRobot(100), health};
  FightAnalysisData::Instance().m_ePlayerWon = isWon ? ePlayerType::USER_ROBOT : ePlayerType::OPPONENT_ROBOT;
  EventResult::Instance().FightEnded();
}
std::string Saved() { return CustomPlayerPref::GetString("LIVE_EVENT_Test"); }
int Coins() { return UserData::Instance().m_objBalance.Coins(); }
std::string Experience() {
  std::string given;
  for (int i = 0; i < 2; ++i) {
    EventResult::Instance().GiveExperience([&](auto category) { given += NameOf(category) + " "; });
  }
  return given;
}

class EventResultTest : public LiveEventsTest {};

TEST_F(EventResultTest, IsSettledWhenThePlayerLeavesTheArena) {
  const EventResult& result = EventResult::Instance();
  const int before = Coins();
  Fight(true, 62.5f);
  EXPECT_EQ(Coins(), before + 10);
  EXPECT_EQ(Saved(), "1_100_100_1");
  EXPECT_EQ(Events().GetHealthInPercent("hexley"), 62.5f);
  EXPECT_EQ(result.Last().milestone, 1);
  ASSERT_TRUE(result.Last().box);
  EXPECT_EQ(Experience(), "LIVE_EVENT_WIN ") << "however often the screen is shown";

  Fight(false, 0);
  EXPECT_EQ(Coins(), before + 10);
  EXPECT_EQ(Saved(), "0_100_100_1");
  EXPECT_EQ(result.Last().winStreak, 1);
  EXPECT_EQ(Experience(), "LIVE_EVENT_LOSE ");
}

TEST_F(EventResultTest, TakesTheArmorThatIsLeft) {
  FightMode& mode = FightMode::Of(eGameModes::LIVE_EVENTS);
  Fight(true, 100);
  FightAnalysisData::Instance().m_objUserRobotAnalysisData.m_iHealthRemaining = 100;
  EXPECT_EQ(mode.HealthOfPlayer(0), 400);
  mode.FightEnded(true);
  EXPECT_EQ(mode.HealthOfPlayer(0), 100);
  mode.FightEnded(false);
  EXPECT_EQ(mode.HealthOfPlayer(0), 0);
  FightAnalysisData::Instance().m_ePlayerWon = ePlayerType::OPPONENT_ROBOT;
  mode.GiveUp();
  EXPECT_EQ(Events().GetHealthInPercent("hexley"), 25) << "he loses no more than the fight";
  EXPECT_EQ(Saved(), "0_100_100_1");
}

TEST(EventResultInTheSave, CountsOnceWhenTheGameEndsBeforeItIsSeen) {
  Live([] {
    CRobotsInfo::Instance().LoadNow();
    Fight(true, 50);
    Preferences::Shared().Save();
    Kill();
  });
  const auto start = [] {
    CRobotsInfo::Instance().LoadNow();
    UpperMenu::OnStarted();
    EXPECT_EQ(Coins() - Globals::gUSER_COIN, 10);
    EXPECT_EQ(Saved(), "1_100_100_1");
    EXPECT_EQ(UserLevel::Instance().OverallXP(), 150);
    Preferences::Shared().Save();
  };
  EXPECT_EQ(Live(start), 0);
  EXPECT_EQ(Live(start), 0);
}

}  // namespace
