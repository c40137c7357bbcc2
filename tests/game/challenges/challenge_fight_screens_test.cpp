// The screens before and after a fight of a challenge, in the menu scene as the game loads it.
#include "device/native_library.h"
#include "engine/app/device_clock.h"
#include "engine/tween/tweener.h"
#include "game/arena/fight_mode.h"
#include "game/career/chosen_fight.h"
#include "game/career/upper_offers.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/ch_tutorial.h"
#include "game/challenges/challenges_info.h"
#include "game/challenges/daily_challenge.h"
#include "game/gallery/gallery_result.h"
#include "game/menu/popup_manager_ugui.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/popup_type.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/scene_change.h"
#include "tests/game/career/career_screens.h"

namespace {

using namespace ScreenNames;

class ChallengeFightScreens : public CareerScreens {
 protected:
  ChallengeFightScreens() {
    ChTutorial::IsPrefightOver = true;
    DeviceClock::Set({2021, 5, 1});  // there is no daily challenge yet
  }
  static void OpenFight(int fight) {
    ChStaticData::m_CHCatSelected = 0;
    ChStaticData::m_CHSelectedChKey = "RC1_CH1";
    ChStaticData::m_CHFtSelected = fight;
    Globals::InstiatePrefight3dRobots = true;
    Open(CH_FIGHTS_SCREEN);
  }
  /// Up to the moment when the result opens. A won fight meets all objectives.
  static void ComeFromFight(int fight, bool isWon) {
    OpenFight(fight);
    for (int i = 0; isWon && i < 2; ++i) FightAnalysisData::Instance().CounterWithAttk(ePlayerType::USER_ROBOT);
    GalleryResult::EndFight(isWon);
    LoadMenu();
    ASSERT_EQ(Menu().CurrentScreenName(), CH_REWARD_SCREEN);
  }
  static bool IsOnTheWay() { return !Taps::ArePassing(Kit::Canvas); }
};

TEST_F(ChallengeFightScreens, AFightCostsEnergyOnce) {
  ChTutorial::IsPrefightOver = false;
  OpenFight(0);
  EXPECT_TRUE(Find("m_Tut")->IsActive());
  const int energy = Energy();
  Control& button = *Find("m_objFightButton")->Get<Control>();
  button.Tap();
  button.Tap();  // it stands above the tutorial, where a block of taps doesn't reach it
  EXPECT_EQ(Energy(), energy - 1);
  EXPECT_TRUE(ChTutorial::IsPrefightOver);
  EXPECT_EQ(Globals::NextLeveltoLoad, ChStaticData::m_PrvsArenaName);
  UserData::Instance().m_robotBattery.ConsumeBatteryLevelByValue(Energy(), false);
  LoadMenu();
  OpenFight(0);
  EXPECT_FALSE(Find("m_Tut")->IsActive());
  CloseOffer();
  Tap("m_objFightButton");
  EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::BATTERY);
  Menu().HandleBackKey();
  Frame();
  EXPECT_FALSE(IsOnTheWay());
}

/// The garage makes a robot the player's own as soon as it has a part.
TEST_F(ChallengeFightScreens, AnUnfinishedRobotDoesNotFight) {
  const auto robot = std::make_shared<CustomRobotData>();
  robot->m_custom_robot_part_info[0] = "hexley";
  CustomRobotHandler::Instance().SaveCustomRobot(robot);
  UserData::Instance().SetPlayerRobotName(robot->CustomRobotName());
  ChosenFight::SetSelectedMode(eGameModes::TOURNAMENT);
  ASSERT_TRUE(ChosenFight::Prepare());
  const int energy = Energy();
  Open(BYOR_PREFIGHT_SCREEN);
  Tap("m_objFightButton");
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive());
  PopupManager_UGUI::ClosePopUpMessage();
  OpenFight(0);
  Tap("m_objFightButton");
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive());
  EXPECT_EQ(Energy(), energy);
}

TEST_F(ChallengeFightScreens, TheResultPaysOnceAndLeadsBack) {
  const int coins = Coins();
  ComeFromFight(0, true);
  EXPECT_TRUE(IsOnTheWay()) << "it is being revealed";
  Open(TITLE);  // before it is paid
  const int paid = Coins() - coins;
  EXPECT_EQ(paid, 200 + 70 + 70);
  EXPECT_EQ(ChPrefs::RewardsWonForFight("RC1_CH1", 0), 3);
  Open(CH_REWARD_SCREEN);
  EXPECT_FALSE(Find("m_objRematchButton")->IsActive()) << "there is nothing more to win";
  EXPECT_TRUE(Find("m_Statssection")->IsActive());
  Tap("m_objNextButton");
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_SCREEN);
  EXPECT_EQ(Coins(), coins + paid);
  EXPECT_EQ(std::ranges::count_if(NativeLibrary::Calls(),
                                  [](const NativeLibrary::Call& call) {
                                    return call.operation == "_SendEvent" &&
                                           call.arguments[0] == "Challenges_Fight_Result";
                                  }),
            1);
}

TEST_F(ChallengeFightScreens, TheLastFightBringsTheGrandReward) {
  for (const bool hadIt : {false, true}) {
    CustomPlayerPref::SetString("RC1_CH1", "7,7,0", true);
    ChallengesInfo::Instance().ReInit();
    ComeFromFight(2, true);
    WaitForButtons();
    EXPECT_TRUE(COwnedRobotsInfo::Instance().IsRobotOwned("hexley"));
    EXPECT_TRUE(Find("grandRewardPopup")->IsActive());
    Menu().HandleBackKey();
    Frame();
    EXPECT_FALSE(Find("grandRewardPopup")->IsActive());
    EXPECT_EQ(Menu().CurrentScreenName(), CH_REWARD_SCREEN);
    EXPECT_EQ(Menu().CurrentPopUpType() == ePopupType::ROBOT_DUPLICATION_POPUP, hadIt);
  }
}

TEST_F(ChallengeFightScreens, ARematchTakesTheRobotAsItIsNow) {
  ComeFromFight(0, false);
  WaitForButtons();
  const int energy = Energy();
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("hexley", eLeague::BRONZE);
  UserData::Instance().SetPlayerRobotName("hexley");
  const auto opponent = Globals::opponentRobot;
  Find("m_objRematchButton")->Get<Control>()->Tap();
  Find("m_objRematchButton")->Get<Control>()->Tap();
  EXPECT_TRUE(IsOnTheWay());
  EXPECT_EQ(Energy(), energy - 1);
  EXPECT_EQ(Globals::playerRobot->RobotName(), "hexley");
  EXPECT_EQ(Globals::opponentRobot, opponent);
}

TEST_F(ChallengeFightScreens, TheResultBringsPointsForTheDay) {
  DeviceClock::Set({2021, 6, 2, 19});  // to win in 45 seconds
  const int coins = Coins();
  ComeFromFight(0, true);
  EXPECT_EQ(DailyChallenge::Instance().m_iObjectiveTotalScore, 140);
  EXPECT_EQ(Coins(), coins + 300) << "the first milestone is paid before anything else";
  Open(CHALLENGE_MODE_SELECTION);
  EXPECT_EQ(Find("m_DC_progress_text")->Get<Label>()->Text(), "Milestone 2 : 140/250");
  DeviceClock::Set({2021, 6, 3, 18, 30});
  Frame();
  EXPECT_EQ(Find("m_DC_progress_text")->Get<Label>()->Text(), "Milestone 1 : 0/100");
}

/// A new day begins in the evening, while many play.
TEST_F(ChallengeFightScreens, AFightAsksForTheObjectiveThatCountsNow) {
  const auto objective = [] {
    Open(CH_FIGHTS_SCREEN);
    return Find("m_daily_chalenge_cond_text")->Need<Label>().Text();
  };
  DeviceClock::Set({2021, 6, 2, 18, 29});
  ChStaticData::m_CHCatSelected = 0;
  ChStaticData::m_CHSelectedChKey = "RC1_CH2";
  const std::string before = objective();
  DeviceClock::Set({2021, 6, 2, 18, 31});
  EXPECT_NE(objective(), before);
}

TEST_F(ChallengeFightScreens, TheResultShowsOneThingOfTheDayAfterTheOther) {
  DeviceClock::Set({2021, 6, 2, 19});
  UserLevel& level = UserLevel::Instance();
  while (level.CurrentXp() + 20 < level.NextTargetedXP()) level.UpdateXP(UserLevel::eXPCategory::GACHA_COLLECT_CARD);
  ComeFromFight(0, true);
  UpperOffers::IsOfferAvailable = [](ePlacement, std::optional<eConditionType>) { return true; };
  const Object& banner = *Menu().FindScreen("DailychallengePopUp")->object;
  Frame(300);
  EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::DAILY_CHALLENGE_REWRADS_POPUP) << "the player reads it slowly";
  EXPECT_FALSE(banner.IsActive());
  EXPECT_FALSE(Find("matchresult_section")->IsActive());
  Menu().HandleBackKey();
  EXPECT_TRUE(banner.IsActive());
  for (int i = 0; i < 300 && !Menu().IsLevelUpPopupActive(); ++i) Frame();
  EXPECT_TRUE(Find("matchresult_section")->IsActive());
  EXPECT_FALSE(banner.Need<PositionTweener>("bg").IsEnabled()) << "the new level would cover it";
  EXPECT_TRUE(Menu().IsLevelUpPopupActive());
  EXPECT_NE(Menu().CurrentPopUpType(), ePopupType::CONTEXTUAL_OFFER_POPUP);
  while (Menu().IsLevelUpPopupActive()) Frame();
  Frame(2);
  EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::CONTEXTUAL_OFFER_POPUP);
}

TEST_F(ChallengeFightScreens, ATimedChallengeMayEndDuringItsFight) {
  DeviceClock::Set({2026, 12, 23, 15});
  LoadMenu();
  DeviceClock::Set({2026, 12, 26, 8});
  Open(CHALLENGE_MODE_SELECTION);
  EXPECT_TRUE(Find("mode_container_0")->FindDescendant("timer_bg")->IsActive());
  EXPECT_FALSE(Find("mode_container_1")->FindDescendant("timer_bg")->IsActive());
  Find("mode_container_0")->Need<Control>("mode_btn").Tap();
  Frame();
  Tap("btnChallenge");
  EXPECT_EQ(Find("LabelChallengeName")->Get<Label>()->Text(), "Saturday Special");
  Tap("m_objGoBtn");
  GalleryResult::EndFight(true);
  const int coins = Coins();
  DeviceClock::Set({2026, 12, 27, 8});
  LoadMenu();
  WaitForButtons();
  EXPECT_GE(Coins(), coins + 300 + 105);
  EXPECT_GT(ChPrefs::RewardsWonForFight("RC1_TIME_NPU_D3", 0), 0);
  const int energy = Energy();
  Tap("m_objRematchButton");
  EXPECT_EQ(Energy(), energy);
  FindObject("ok_button")->Need<Control>().Tap();
  Frame();
  EXPECT_EQ(Menu().CurrentScreenName(), CAREER_SCREEN);
  Open(CHALLENGE_SCREEN);
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_SELECTION_SCREEN);
}

}  // namespace
