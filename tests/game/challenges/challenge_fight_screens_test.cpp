// The screens before and after a fight of a challenge, in the menu scene as the game loads it.
#include "engine/app/input_events.h"
#include "game/arena/hud/hud_screen.h"
#include "game/arena/in_game_controller.h"
#include "game/career/upper_offers.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/ch_tutorial.h"
#include "game/challenges/challenges_info.h"
#include "game/fight/animation_controller.h"
#include "game/fight/robot_health_system.h"
#include "game/gallery/gallery_result.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "tests/game/career/career_screens.h"

namespace {

using namespace ScreenNames;

class ChallengeFightScreens : public CareerScreens {
 protected:
  ChallengeFightScreens() { ChTutorial::IsPrefightOver = true; }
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
  Tap("m_objFightButton");
  EXPECT_EQ(Menu().currentPopUpType, ePopupType::BATTERY);
  Menu().HandleBackKey();
  Frame();
  EXPECT_FALSE(IsOnTheWay());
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
    EXPECT_EQ(Menu().currentPopUpType == ePopupType::ROBOT_DUPLICATION_POPUP, hadIt);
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

// ---- Through the arena ----

class ChallengeRun : public ChallengeFightScreens {
 protected:
  ChallengeRun() {
    UpperOffers::IsOfferAvailable = [](ePlacement, std::optional<eConditionType>) { return false; };
  }
  static InGameController* Arena() { return FindComponent<InGameController>(); }
  static void RunUntil(const std::function<bool()>& condition) {
    for (int frames = 0; frames < 900 && !condition(); ++frames) Frame();
    ASSERT_TRUE(condition());
  }
  static void ComeToTheBell() {
    RunUntil([] { return Arena() && Arena()->m_acOpponent; });
    for (const auto& robot : {Arena()->m_acPlayer, Arena()->m_acOpponent}) {
      RunUntil([&] { return robot->object->IsActive() && robot->GetState() == CharacterState::Intro; });
      QueueInputEvent({.kind = InputEvent::Kind::KeyDown, .text = "Escape"});  // skips it
      QueueInputEvent({.kind = InputEvent::Kind::KeyUp, .text = "Escape"});
    }
    RunUntil([] { return Arena()->m_objHUDScreen->object->IsActive(); });
  }
  /// In an instant, and up to the buttons of the result. A won one meets all objectives of the first fight.
  static void EndFight(bool isWon) {
    FightAnalysisData& fight = FightAnalysisData::Instance();
    for (int i = 0; isWon && i < 5; ++i) fight.HitEvent(ePlayerType::OPPONENT_ROBOT, false, true, false);
    const auto& loser = isWon ? Arena()->m_acOpponent : Arena()->m_acPlayer;
    loser->m_objHealthSystem->SetCurrentHealth(0);
    loser->SetState(CharacterState::LeftPunchReaction);
    if (!isWon) {
      const auto noRetry = [] { return FindObject("continue_button"); };
      RunUntil([&] { return noRetry() && noRetry()->IsActive(); });
      noRetry()->Need<Control>().Tap();
    }
    RunUntil([] { return Scenes::CurrentName() == "Menu3Dscene" && Menu().CurrentScreenName() == CH_REWARD_SCREEN; });
    WaitForButtons();
  }
};

TEST_F(ChallengeRun, LeadsThroughADefeatAnUpgradeAndARematchToTheNextFight) {
  const int energy = Energy();
  Open(MODE_SELECTION_SCREEN);
  for (const char* button : {"m_btnChallenges", "mode_btn", "btnChallenge", "overlaybg1", "m_objGoBtn"}) Tap(button);
  Tap("m_objFightButton");
  ComeToTheBell();
  EndFight(false);
  Tap("m_objUpgradeButton");
  EXPECT_EQ(Menu().CurrentScreenName(), UPGRADE_NEW);
  Menu().HandleBackKey();
  Frame();
  EXPECT_EQ(Menu().CurrentScreenName(), CH_REWARD_SCREEN);
  Tap("m_objRematchButton");
  ComeToTheBell();
  EndFight(true);
  EXPECT_EQ(Energy(), energy - 2);
  EXPECT_EQ(ChPrefs::RewardsWonForFight("RC1_CH1", 0), 3);
  Tap("m_objNextButton");
  Frame(120);
  EXPECT_EQ(Way("FightsScrollRect"), "1-.");
}

}  // namespace
