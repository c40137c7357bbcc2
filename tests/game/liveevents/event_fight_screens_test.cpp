// What comes before and after a fight of a live event, and the popup that heals a robot between two of them.
#include "engine/app/input_events.h"
#include "engine/net/network.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "game/liveevents/event_healing.h"
#include "game/liveevents/event_result.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_calls.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/scene_change.h"
#include "tests/game/liveevents/event_screens.h"
#include "tests/game/robots/received_upgrade.h"

namespace {

class EventFightScreens : public EventScreens {
 protected:
  void SetUp() override {
    EventScreens::SetUp();
    for (const char* robot : {"hexley", "vantor"}) {
      COwnedRobotsInfo::Instance().AddRobotInOwnedList(robot, eLeague::BRONZE);
    }
    AddEvent("2020", "2040");
    Events().selectedEvent = Events().EventList.back();
    Globals::NextLeveltoLoad.clear();
  }
  static void OpenWith(const char* robot) {
    Events().selectedRobot = {std::make_shared<PlayerRobotInfo>(robot)};
    Open("EventPrefightScreen");
    EXPECT_EQ(SelectedRobot(), robot);
  }
  static LiveEvent& Event() { return *Events().selectedEvent; }
  static Object& Screen(const char* name = "EventPrefightScreen") { return *Mode().FindScreen(name)->object; }
  static void TapOn(const char* control) {
    Screen().Need<Control>(control).Tap();
    Frame();
  }
  static std::string SelectedRobot() { return Events().selectedRobot->r_playerRobotInfo->m_strRobotName; }
  static std::string CountDown() { return Screen().Need<Label>("fight_countdown").Text(); }
  static bool IsFighting() { return !Globals::NextLeveltoLoad.empty(); }
};

TEST_F(EventFightScreens, AnOpponentStartsACountdownIntoOneFight) {
  OpenWith("hexley");
  Events().SetHealthInPercent("hexley", 1);
  TapOn("find_opp_btn");
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive()) << "it can't fight";
  Press("ok_button");
  Screen().Need<ScrollList>("robots_scroll").ItemAt(0)->Need<Toggle>("selection").Tap();
  EXPECT_EQ(SelectedRobot(), "vantor");
  TapOn("find_opp_btn");
  EXPECT_FALSE(Screen().Need<Control>("upgrade_btn").IsInteractable());

  Seconds(2);
  TapOn("player_buff");
  const std::string held = CountDown();
  Seconds(1);
  EXPECT_EQ(CountDown(), held) << "behind the shop";
  Mode().HandleBackKey();
  Mode().ShowLevelUpPopup();
  Seconds(1);
  EXPECT_EQ(CountDown(), held) << "behind a new level";
  Mode().HandleBackKey();
  Seconds(7);
  EXPECT_FALSE(IsFighting());
  for (int i = 0; i < 60 && !IsFighting(); ++i) Frame();
  ASSERT_TRUE(IsFighting());
  EXPECT_EQ(FightAnalysisData::Instance().m_eFightModePlayed, eGameModes::LIVE_EVENTS);
}

TEST_F(EventFightScreens, TheFightBeginsOnce) {
  OpenWith("hexley");
  TapOn("find_opp_btn");
  auto& button = Screen().Need<Control>("fight_btn");
  button.Tap();
  EXPECT_TRUE(IsFighting());
  Globals::NextLeveltoLoad.clear();
  button.Tap();
  Mode().BackButtonPress();
  EXPECT_FALSE(IsFighting());
}

TEST_F(EventFightScreens, AnUpgradeThatComesThereCountsInTheFight) {
  const auto rank = [] { return Events().selectedRobot->r_playerRobotInfo->MyAPS().Rank(); };
  OpenWith("hexley");
  int before = rank();
  ReceiveUpgrade("hexley");
  Mode().ShowScreen("EventPrefightScreen");
  EXPECT_GT(rank(), before) << "on another screen";
  before = rank();
  ReceiveUpgrade("hexley");
  TapOn("find_opp_btn");
  EXPECT_GT(rank(), before) << "before he looks for an opponent";
}

TEST_F(EventFightScreens, AnEventThatEndsBeginsNoFight) {
  Open("EventPrefightScreen");
  TapOn("find_opp_btn");
  TapOn("player_buff");
  Event().endTime = Event().startTime;
  Frame();
  EXPECT_FALSE(PopupMessageScreen::m_bIsPopUpActive()) << "else the shop would lie over the list of events";
  Mode().HandleBackKey();
  Frame();
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive());
  ScreenCalls::Tell("", "no_internet_msg");
  Press("ok_button");
  Seconds(11);
  EXPECT_FALSE(IsFighting()) << "another message took the place of the first";
  Press("ok_button");
  EXPECT_NE(Mode().CurrentScreenName(), "EventPrefightScreen");
}

TEST_F(EventFightScreens, ABrokenConnectionLeavesTheWayOutOfAScreenWithoutRobots) {
  AddEvent("2020", "2040", {{"EntryCondition", "OwnedCount,9"}});
  Events().selectedEvent = Events().EventList.back();
  const auto breakConnection = [] {
    SetNetworkReachability(Reachability::None);
    Mode().OnInternetConnectivityStatusChange(false);
  };
  Open("EventPrefightScreen");
  breakConnection();
  SetNetworkReachability(Reachability::LocalNetwork);
  Press("ok_button");
  EXPECT_EQ(Mode().CurrentScreenName(), "EventSelectionScreen");
  Frame(2);
  EXPECT_FALSE(PopupMessageScreen::m_bIsPopUpActive()) << "the connection is back";

  Mode().ShowScreen("EventPrefightScreen");
  breakConnection();
  Mode().HandleBackKey();
  Frame(2);
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive()) << "now of the connection";
  Mode().HandleBackKey();
  Frame(2);
  EXPECT_FALSE(Mode().IsActive() || PopupMessageScreen::m_bIsPopUpActive());
}

TEST_F(EventFightScreens, AnotherSaveBeginsNoFight) {
  Open("EventPrefightScreen");
  TapOn("find_opp_btn");
  LiveEventsController::ClearInstance();
  TapOn("fight_btn");
  EXPECT_FALSE(IsFighting());
  EXPECT_FALSE(Screen().IsActive());
}

TEST_F(EventFightScreens, HealingTakesThePriceOrDoesNothing) {
  std::tie(Event().goldHealPercent, Event().scorePointsHealPercent, Event().adHealPercent) = std::tuple(30, 40, 10);
  Event().TotalScorePoints = 10;
  Events().SetHealthInPercent("hexley", 20);
  UserData::Instance().m_objBalance.SetCash(1);
  OpenWith("hexley");
  TapOn("heal_btn");
  Object& popup = Screen("RobotHealPopup");
  EXPECT_FALSE(popup.Need("Score").Need<Control>("buy_btn").IsInteractable()) << "all his points";
  popup.Need("Gold").Need<Control>("buy_btn").Tap();
  EXPECT_EQ(Events().GetHealthInPercent("hexley"), 50);
  EXPECT_EQ(UserData::Instance().m_objBalance.Cash(), 0);
  EXPECT_FALSE(Taps::ArePassing(Kit::Sprites)) << "a second tap would pay once more";
  EXPECT_FALSE(EventHealing::Heal(eHealMeans::Gold));
  EXPECT_TRUE(EventHealing::Heal(eHealMeans::Score)) << "a tap that came before the button knew";
  EXPECT_FALSE(EventHealing::Heal(eHealMeans::Score));
  EXPECT_EQ(Event().TotalScorePoints, 0);
  EXPECT_EQ(Events().GetHealthInPercent("hexley"), 90);
  EXPECT_TRUE(popup.Need("pricing_section").IsActive());
  popup.Call("AddFreeHealth");
  Frame();
  EXPECT_EQ(Events().GetHealthInPercent("hexley"), 100);
  EXPECT_FALSE(popup.Need("pricing_section").IsActive());
  Mode().HandleBackKey();
  EXPECT_EQ(Mode().CurrentScreenName(), "EventPrefightScreen");
  Frame();
  EXPECT_FALSE(Screen().Need<Control>("heal_btn").IsInteractable());
}

TEST_F(EventFightScreens, AVictoryIsCelebratedOnce) {
  Open("EventPrefightScreen");
  TapOn("find_opp_btn");
  FightAnalysisData::Instance().m_ePlayerWon = ePlayerType::USER_ROBOT;
  EventResult::Instance().FightEnded();
  const int experience = UserLevel::Instance().OverallXP();
  Mode().ShowScreen("EventResultScreen");
  EXPECT_EQ(Mode().CurrentPopUpType(), ePopupType::REWARDBOX_POPUP);
  EXPECT_TRUE(Screen("EventResultScreen").Need("winstreak_bg").IsActive());
  const int given = UserLevel::Instance().OverallXP();
  EXPECT_GT(given, experience);
  Mode().HideCustomPopUp(ePopupType::REWARDBOX_POPUP);

  Mode().ShowScreen("EventResultScreen");
  EXPECT_EQ(Mode().CurrentPopUpType(), ePopupType::NONE);
  EXPECT_FALSE(Screen("EventResultScreen").Need("winstreak_bg").IsActive());
  EXPECT_EQ(UserLevel::Instance().OverallXP(), given);
  Press("event_sel_btn");
  EXPECT_EQ(Mode().CurrentScreenName(), "EventSelectionScreen");
}

TEST_F(EventFightScreens, ABoxOpensWhenTheNewLevelHasGone) {
  Open("EventPrefightScreen");
  TapOn("find_opp_btn");
  FightAnalysisData::Instance().m_ePlayerWon = ePlayerType::USER_ROBOT;
  EventResult::Instance().FightEnded();
  UserLevel& level = UserLevel::Instance();
  while (level.CurrentXp() < level.NextTargetedXP() - 100) level.UpdateXP(UserLevel::eXPCategory::FIGHT_PASS_ACCEPT);
  Mode().ShowScreen("EventResultScreen");
  const Object& box = Screen("RewardBoxPopup").Need("VFX_Animation");
  EXPECT_TRUE(Menu().IsLevelUpPopupActive());
  ScreenCalls::Tell("", "purchasesuccess_text");
  Seconds(5);
  EXPECT_FALSE(box.IsActive());
  EXPECT_TRUE(FindTapPoint("ok_button")) << "all waits for him";
  Mode().HandleBackKey();
  for (int i = 0; i < 150 && Menu().IsLevelUpPopupActive(); ++i) Frame();
  Frame();
  EXPECT_TRUE(box.IsActive());
}

}  // namespace
