// The earlier menu's results of fights, and what developers collect there.
#include "engine/ui/label.h"
#include "game/challenges/ch_static_data.h"
#include "game/earlier/player_data_for_ai.h"
#include "game/gallery/gallery_result.h"
#include "game/menu/earlier_menu.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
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
