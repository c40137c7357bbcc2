// The earlier menu's results of fights, and what developers collect there.
#include "device/social_network.h"
#include "engine/app/window.h"
#include "engine/ui/label.h"
#include "game/challenges/ch_static_data.h"
#include "game/earlier/player_data_for_ai.h"
#include "game/gallery/gallery_result.h"
#include "game/menu/earlier_menu.h"
#include "game/menu/popup_message_screen.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/upper_game.h"
#include "game/utils/loose_value.h"
#include "tests/game/career/career_screens.h"

namespace {

using namespace ScreenNames;
using enum eGameModes;

class EarlierResults : public CareerScreens {
 protected:
  EarlierResults() { EarlierMenu::isOn = true; }
  static void ComeFromFight(eGameModes mode, bool isWon, bool hasBoughtStrength = false) {
    ASSERT_TRUE(GalleryResult::ChooseFight(mode));
    Globals::gIsEqualizeFromWarningPopup = hasBoughtStrength;
    GalleryResult::EndFight(isWon);
    LoadMenu();
    WaitForButtons();
    Frame(5);
  }
  static bool IsShown(const char* name) { return Find(name)->IsActive(); }
};

TEST_F(EarlierResults, WhoHasLostMayFightAgain) {
  struct Case {
    eGameModes mode;
    bool isWon, hasBoughtStrength, isRematch;
  };
  for (const Case& each : {Case{TOURNAMENT, true, false, false},
                           {TOURNAMENT, false, false, true},
                           {TOURNAMENT, false, true, false},
                           {LADDER, false, false, true}}) {
    ComeFromFight(each.mode, each.isWon, each.hasBoughtStrength);
    EXPECT_EQ(IsShown("m_objRematchButton"), each.isRematch);
    EXPECT_EQ(IsShown("next_cta"), !each.isRematch);
    EXPECT_EQ(IsShown("m_objTimeValueText"), each.mode == LADDER);
    EXPECT_EQ(IsShown("m_transHitSection"), each.mode != LADDER);
    EXPECT_EQ(Find("m_PlayerRobotInfo")->FindDescendant("win_ovelay")->IsActive(), each.isWon);
  }
  EXPECT_EQ(Find("m_objTimeValueText")->Need<Label>().PlainText(), "Time   34.000");
}

TEST_F(EarlierResults, AFullyUpgradedRobotFightsAgainWithItsAbility) {
  COwnedRobotsInfo::Instance().UpgradeRobotToStage("vantor", kLastStage, eLeague::BRONZE);
  UserData::Instance().SetPlayerRobotName("vantor");
  ComeFromFight(TOURNAMENT, false);
  const int energy = Energy();
  Tap("m_objRematchButton");
  EXPECT_EQ(Globals::playerRobot->m_eRobotAbility, eRobotAbility::SteelBulwark);
  EXPECT_EQ(Energy(), energy - 1);
}

TEST_F(EarlierResults, AnUpgradeThatComesAfterALostFightCountsInTheNextTry) {
  ComeFromFight(TOURNAMENT, false);
  const int rank = Globals::playerRobot->MyAPS().Rank();
  ReceiveUpgrade();
  Tap("m_objRematchButton");
  EXPECT_GT(Globals::playerRobot->MyAPS().Rank(), rank);
}

TEST_F(EarlierResults, TimeBoughtAfterALostFightCountsInTheNextTry) {
  ComeFromFight(LADDER, false);
  const float time = FightAnalysisData::Instance().m_fTimeLimit;
  UserData::Instance().MatchTimeLimitLevel = 1;
  Tap("m_objRematchButton");
  for (int frames = 0; frames < 90 && Scenes::CurrentName() == "Menu3Dscene"; ++frames) Frame();
  EXPECT_EQ(FightAnalysisData::Instance().m_fTimeLimit, time + 10);
}

TEST_F(EarlierResults, TheBackKeyLeadsOnWithThePrize) {
  const int coins = Coins();
  ComeFromFight(TOURNAMENT, true);
  for (int keys = 0; keys < 2 && Menu().CurrentScreenName() == REWARD; ++keys) {  // a box may lie over it
    Menu().HandleBackKey();
    Frame();
  }
  EXPECT_EQ(Menu().CurrentScreenName(), CAREER_SCREEN);
  EXPECT_GT(Coins(), coins);
}

TEST_F(EarlierResults, ReportsWhatWasDeclinedBoughtAndShared) {
  ComeFromFight(TOURNAMENT, true);
  static std::vector<std::string> events;  // with the end of what they tell
  UpperGame::SendEvent = [](const std::string& event, const std::string& details, const std::string&,
                            const std::string&, const std::string&) {
    events.push_back(event + "|" + Globals::Split(details, ';').back());
  };
  const auto answer = [](const char* operation, const char* button = "") {
    Menu().FindScreen("CareerRewardScreen_UGUI")->object->Call(operation, button);
    Frame(60);
    if (PopupMessageScreen::m_bIsPopUpActive()) Menu().HandleBackKey();  // it has worked
  };
  answer("PopUpCallbackDirectcondubbler", "no_button");
  answer("PopUpCallbackDirectBuyTimeExpanstion2", "buy_button");
  Window::Open(true);  // for the picture; the store would wait for the player there
  answer("CallBackShareSnapShotButtonClicked");
  answer("NextButtonClick");
  EXPECT_EQ(SocialNetwork::PicturePosts().Requests().size(), 1u);
  for (const char* event : {"Ch_Fight_Result_RD|No", "Ch_Fight_Time_Ex|com.halvanegames.kdmarena.timeextender2",
                            "Ch_Fight_Won|Next_FB_Share"}) {
    EXPECT_EQ(std::ranges::count(events, event), 1) << event;
  }
}

TEST_F(EarlierResults, AChallengesFightIsLostOnTheCardsWhenARuleWasBroken) {
  ComeFromFight(CHALLENGE, true);
  EXPECT_TRUE(Find("m_PlayerRobotInfo")->FindDescendant("win_ovelay")->IsActive());
  FightAnalysisData::Instance().m_ePlayerWon = ePlayerType::OPPONENT_ROBOT;
  Open(CH_REWARD_SCREEN);
  EXPECT_TRUE(Find("m_PlayerRobotInfo")->FindDescendant("loose_ovelay")->IsActive());
  EXPECT_TRUE(Find("m_OpponentRobotInfo")->FindDescendant("win_ovelay")->IsActive());
}

TEST(PlayerDataForAI, GetsEachFightOnce) {
  constexpr const char* kTable =
      "# blows\nCount,9\nTable4-Start\nCount,1,0,0,0,0,0,0,0,0,0,7\nOther,1\n{}\nTable4-End\nCount,1";
  const std::string table = fmt::format(fmt::runtime(kTable), "WinningMove,2,0,0,0,0,0,0,0,0,0");
  RobotFightAnalysis player;
  player.m_iLeftPunches = 10;
  player.m_iRightHooks = 4;
  player.m_iPowerfulTurbos = 6;
  EXPECT_EQ(AddPlayerDataForAI(table, player),
            "# blows\nCount,9\nTable4-Start\nCount,11,0,0,4,0,0,0,0,0,6\nOther,1\nWinningMove,3,0,0,0,0,0,0,0,0,0\n"
            "Table4-End\nCount,1");
  for (const char* bad : {"WinningMove,2,0,0,0,0,0,0,0,0", "WinningMove,2,x,0,0,0,0,0,0,0,0"}) {
    EXPECT_THROW(AddPlayerDataForAI(fmt::format(fmt::runtime(kTable), bad), player), ConversionError) << bad;
  }
}

}  // namespace
