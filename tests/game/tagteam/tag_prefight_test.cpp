// The screen before a fight of the teams, with the videos that may help there.
#include "device/native_library.h"
#include "engine/app/input_events.h"
#include "game/career/upper_offers.h"
#include "game/rewards/videos/ad_monetization_reward_popup.h"
#include "game/rewards/videos/watch_video_popup.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robot_rules.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"
#include "game/tagteam/screens/tag_robot_card.h"
#include "game/tagteam/screens/tag_ui_controller.h"
#include "game/tagteam/tag_progression_controller.h"
#include "tests/engine/ui/double_tap.h"
#include "tests/game/rewards/videos.h"
#include "tests/game/robots/received_upgrade.h"

namespace {

using enum eTappableBuff;

class TagPrefight : public Videos {
 protected:
  TagPrefight() {
    for (const char* robot : {"hexley", "vantor", "dunmere", "kordath"}) {
      COwnedRobotsInfo::Instance().AddRobotInOwnedList(robot, eLeague::BRONZE);
    }
    CustomPlayerPref::SetString("TAG_LADDER_0", "0|hexley,vantor,dunmere,kordath", true);
    teams.LoadTagLadder();
    Globals::NextLeveltoLoad.clear();
  }
  void OpenFight(int fight) {
    teams.ladderProgress = fight;
    Globals::LastScreenInfo::m_CurrentScreen = "TagPrefightScreen";
    GameController::Instance().Show(eGameControllers::TagController, ScreenNames::NONE);
    for (int frames = 0; frames < 300 && !IsOpen(); ++frames) Frame();
    ASSERT_TRUE(IsOpen());
    Frame(3);
  }
  static bool IsOpen() {
    const Component* screen = TagUIController::Find().FindScreen("TagPrefightScreen");
    return screen && screen->object->IsActive();
  }
  static Object& Screen() { return *TagUIController::Find().FindScreen("TagPrefightScreen")->object; }
  static void TapOn(const char* control) {
    Screen().Need<Control>(control).Tap();
    Frame();
  }
  static void TapBench() {
    Screen().Need("roster_robot_list").Need<Control>("robot_bg").Tap();
    Frame();
  }
  static bool IsFighting() { return !Globals::NextLeveltoLoad.empty(); }

  TagProgressionController& teams = TagProgressionController::Instance();
};

TEST_F(TagPrefight, TheBenchChangesPlacesWithTheTeamThatThenFightsOnce) {
  CustomPlayerPref::SetString("TAG_LADDER_0", "0|hexley,vantor,dunmere", true);
  teams.LoadTagLadder();
  OpenFight(1);
  EXPECT_FALSE(Screen().Need("scrollFrame").IsActive()) << "there is no bench";
  CustomPlayerPref::SetString("TAG_LADDER_0", "0|hexley,vantor,dunmere,kordath", true);
  teams.LoadTagLadder();
  OpenFight(1);
  TapBench();
  EXPECT_EQ(CustomPlayerPref::GetString("TAG_LADDER_0"), "0|hexley,vantor,dunmere,kordath") << "for nobody";
  Screen().Need("robotcard_1").Need<Control>("selection").Tap();
  TapTwice("robot_bg");
  EXPECT_EQ(CustomPlayerPref::GetString("TAG_LADDER_0"), "0|hexley,kordath,dunmere,vantor");
  EXPECT_EQ(Screen().Need<TagRobotCard>("robotcard_1").RobotName(), "kordath");

  RosterRobot& robot = teams.m_lstRosterRobots[0];
  robot.health = robot.FullHealth() / 2;
  Frame(30);
  EXPECT_GT(robot.health, robot.FullHealth() / 2) << "it heals";

  const auto shownOpponents = teams.m_objCurrentOpponentRobotInfoList;
  auto& fight = Screen().Need<Control>("fight_btn");
  fight.Tap();
  fight.Tap();
  EXPECT_EQ(teams.m_objCurrentOpponentRobotInfoList, shownOpponents);
  TagUIController::Find().BackButtonPress();
  EXPECT_EQ(TagUIController::Find().CurrentScreenName(), "TagPrefightScreen");
  EXPECT_EQ(teams.m_objCurrentPlayerRobotInfoList.size(), 3u) << "not the next team, of one";
  EXPECT_EQ(teams.m_dictAttemptData, (std::map<int, int>{{1, 2}}));
  EXPECT_TRUE(IsFighting());
}

TEST_F(TagPrefight, UpgradesThatComeBetweenCheckpointsCountInTheNextFight) {
  const auto rank = [this](size_t robot) { return teams.m_lstRosterRobots[robot].r_playerRobotInfo->MyAPS().Rank(); };
  OpenFight(2);
  RosterRobot& wounded = teams.m_lstRosterRobots[0];
  wounded.health = wounded.FullHealth() / 2;
  int before = rank(0);
  ReceiveUpgrade("hexley");
  Menu().UpdateUpgradeTimers();  // as the menu does after a fight
  OpenFight(2);
  EXPECT_GT(rank(0), before);
  EXPECT_NEAR(wounded.health / wounded.FullHealth(), 0.5f, 0.05f);

  before = rank(1);
  TagFightInfo& fight = teams.CurrentFight();
  fight.boostPopupProbability = -1;
  fight.m_lstOppRobots.resize(3);
  for (size_t i = 0; i < 3; ++i) {
    fight.m_lstOppRobots[i].m_objAPS = Globals::GetAPSFromRank(static_cast<float>(rank(i) + (i == 1 ? 1 : 0)));
  }
  ReceiveUpgrade("vantor");
  TapOn("fight_btn");
  ASSERT_TRUE(IsFighting()) << "he needs to buy no strength any more";
  EXPECT_GT(teams.m_objCurrentPlayerRobotInfoList[1]->MyAPS().Rank(), before);
}

TEST_F(TagPrefight, ADoubleTapThatClosesTheExplanationsBeginsNoFight) {
  OpenFight(2);
  Frame(15);
  const auto place = FindTapPoint("fight_btn");
  ASSERT_TRUE(place);
  TapOn("Info_button");
  Frame(15);  // he reads them
  for (int tap = 0; tap < 2; ++tap) {
    QueueInputEvent({InputEvent::Kind::TouchBegan, 0, *place});
    QueueInputEvent({InputEvent::Kind::TouchEnded, 0, *place});
    Frame(3);
  }
  ASSERT_FALSE(IsFighting());
  EXPECT_FALSE(Screen().Need("info_section").IsActive());
}

TEST_F(TagPrefight, AVideoMayComeInPlaceOfTheFight) {
  UserData::Instance().m_BoostSystem.SavePlayerBoost(1, FULL_HEALTH);
  OpenFight(2);
  teams.m_dictAttemptData[2] = 2;  // it was lost once
  TapOn("fight_btn");
  EXPECT_FALSE(IsFighting());
  TapIn<WatchVideoPopup>("watch_video_btn");
  EndVideo(true);
  EXPECT_EQ(UserData::Instance().m_BoostSystem.m_PlayerBoosts,
            (BoostSystem::Slots{FULL_DEFENSE, FULL_HEALTH, INVALID}));
  EXPECT_FALSE(IsFighting());
  TapIn<AdMonetizationRewardPopup>("continue_btn");
  EXPECT_TRUE(IsFighting());
}

TEST_F(TagPrefight, AVideoHealsTheChosenRobotThoughItsPanelWasClosed) {
  CustomPlayerPref::SetString("TAG_LADDER_1", "0|hexley,vantor", true);
  teams.SetSelectedLadderType(eTagLadderType::TAG_LADDER_1);
  teams.LoadTagLadder();
  OpenFight(1);
  for (RosterRobot& robot : teams.m_lstRosterRobots) robot.health = robot.FullHealth() / 4;
  Frame(3);
  TapOn("ad_button");
  Screen().Need("team_robo_container1").Need<Control>("bg").Tap();
  TagUIController::Find().BackButtonPress();
  EXPECT_TRUE(IsOpen());
  EXPECT_FALSE(Screen().Need("ad_section").IsActive());
  EndVideo(true);
  const auto share = [this](size_t robot) {
    return teams.m_lstRosterRobots[robot].health / teams.m_lstRosterRobots[robot].FullHealth();
  };
  EXPECT_GT(share(1), 0.5f);
  EXPECT_LT(share(0), 0.5f);
}

TEST_F(TagPrefight, NobodyHealsWhileTheRepairForCashIsOpen) {
  OpenFight(1);
  const std::vector<RosterRobot>& roster = teams.m_lstRosterRobots;
  for (RosterRobot& robot : teams.m_lstRosterRobots) robot.health = robot.FullHealth() / 4;
  Frame(3);
  UserData::Instance().m_objBalance.SetCash(100);
  TapOn("paid_health_button");
  const float before = roster[1].health;
  Object& popup = *TagUIController::Find().FindScreen("TagPaidHeathPopup")->object;
  popup.Need<Control>("heal_selected_pricing_section").Tap();
  Frame(5);
  EXPECT_EQ(roster[0].health, roster[0].FullHealth()) << "the first one is chosen at once";
  EXPECT_EQ(roster[1].health, before);
  GameController::Instance().Show(eGameControllers::MainController, ScreenNames::TITLE);  // without closing it
  OpenFight(1);
  EXPECT_GT(roster[1].health, before);
}

TEST_F(TagPrefight, ASingleRobotIsRepairedForCash) {
  OpenFight(1);
  RosterRobot& wounded = teams.m_lstRosterRobots[0];
  wounded.health = wounded.FullHealth() / 4;
  Frame(3);
  UserData::Instance().m_objBalance.SetCash(100);
  TapOn("paid_health_button");
  TagUIController::Find().FindScreen("TagPaidHeathPopup")->object->Need<Control>("heal_selected_pricing_section").Tap();
  Frame(5);
  EXPECT_EQ(wounded.health, wounded.FullHealth());
}

TEST_F(TagPrefight, AnalyticsHearWhatHelpHasCost) {
  const auto payments = [] {
    std::vector<std::string> found;
    for (const auto& call : NativeLibrary::Calls()) {
      if (call.operation != "_SendEvent" || call.arguments[0] != "Wallet") continue;
      if (!call.arguments[1].starts_with("PLAYER_SUMMARY")) found.push_back(call.arguments[1]);
    }
    return found;
  };
  OpenFight(1);
  UserData::Instance().m_objBalance.SetCash(100);
  for (size_t i = 0; i < 2; ++i) teams.m_lstRosterRobots[i].health = teams.m_lstRosterRobots[i].FullHealth() / 4;
  Frame(3);
  TapOn("paid_health_button");
  TagUIController::Find().FindScreen("TagPaidHeathPopup")->object->Need<Control>("get_now_btn").Tap();
  TagUIController::Find().ShowCustomPopUp(ePopupType::TAG_EQUIP_BOOST_POPUP);
  TagUIController::Find().FindScreen("TagEquipBoostPopup")->object->Need<Control>("equip_btn").Tap();
  ASSERT_EQ(payments().size(), 2u);
  const std::string repair = payments()[0], boost = payments()[1];
  EXPECT_TRUE(
      repair.starts_with("HEALTH_KIT;Tag Team;TAG_LADDER_0;Milestone0_CheckPoint1_Fight2;Gold_Sink;"
                         "Legend_hexley|Legend_vantor;BRONZE_38|BRONZE_40;Heal All;"))
      << repair;
  EXPECT_NE(repair.find(";Sink;3;3;97;"), std::string::npos) << repair;
  EXPECT_TRUE(boost.starts_with("BOOST_EQUIP;Tag Team;TAG_LADDER_0;")) << boost;
  const auto cash = UserData::Instance().m_objBalance.Cash();  // the boost is drawn, and they differ in price
  EXPECT_LT(cash, 97);
  EXPECT_NE(boost.find(";Sink;3;" + std::to_string(97 - cash) + ";" + std::to_string(cash) + ";"), std::string::npos)
      << boost;
}

TEST_F(TagPrefight, AVideoOnAButtonPaysOnce) {
  OpenFight(3);
  EXPECT_FALSE(Screen().Need("playvideo").IsActive());
  teams.m_dictAttemptData[3] = 2;
  OpenFight(3);
  const int coins = UserData::Instance().m_objBalance.Coins();
  TapOn("playvideo");
  TapIn<WatchVideoPopup>("watch_video_btn");
  EndVideo(true);
  EXPECT_EQ(UserData::Instance().m_objBalance.Coins(), coins + 300);
  EXPECT_FALSE(Screen().Need("playvideo").IsActive());
  EXPECT_FALSE(UpperOffers::m_currAdmoneInfo);
}

}  // namespace
