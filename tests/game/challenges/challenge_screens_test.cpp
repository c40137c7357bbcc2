// The way through the challenges' screens, in the menu scene as the game loads it.
#include "engine/ui/controls/taps.h"
#include "game/challenges/ch_category.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/ch_tutorial.h"
#include "game/state/fight_analysis_data.h"
#include "tests/game/career/career_screens.h"

namespace {

using namespace ScreenNames;

class ChallengeScreens : public CareerScreens {
 protected:
  /// Of the first zone, but for others in the key.
  static void OpenChallenge(const char* key, int zone = 0) {
    ChTutorial::Step = ChTutorial::eTUTORIAL_STEPS::eOVER;
    ChStaticData::m_CHCatSelected = zone;
    ChStaticData::m_CHSelectedChKey = key;
    Open(CHALLENGE_SCREEN);
  }
  static std::string Buttons() {
    std::string shown;
    for (const char* button : {"m_objGoBtn", "m_objEquip", "m_objHelp"}) {
      if (Find(button)->IsActive()) shown += button;
    }
    return shown;
  }
};

TEST_F(ChallengeScreens, LeadANewPlayerToHisFirstFight) {
  Open(MODE_SELECTION_SCREEN);
  Tap("m_btnChallenges");
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_MODE_SELECTION);
  std::string cards;
  for (const Object* card : Find("m_ObjChModeList")->Children()) cards += card->Name().back();
  EXPECT_EQ(cards, "0412") << "the newest zone comes second, and one without challenges has no card";
  EXPECT_FALSE(Find("info_btn")->IsActive());
  Tap("mode_btn");
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_SELECTION_SCREEN);
  Tap("btnChallenge");
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_SCREEN);
  EXPECT_FALSE(Find("t_tut_intro")->IsActive());
  Tap("overlaybg1");
  EXPECT_TRUE(Find("t_tut_intro")->IsActive());
  Tap("m_objGoBtn");
  EXPECT_EQ(Menu().CurrentScreenName(), CH_FIGHTS_SCREEN);
  EXPECT_EQ(ChStaticData::m_CHSelectedChKey, "RC1_CH1");
  EXPECT_EQ(ChStaticData::m_CHFtSelected, 0);
  for (const char* back : {CHALLENGE_SCREEN, CHALLENGE_SELECTION_SCREEN, CHALLENGE_MODE_SELECTION}) {
    Open(back);
    EXPECT_FALSE(Find(back == std::string(CHALLENGE_SCREEN) ? "m_Tut" : "t_tut_congrats")->IsActive()) << back;
  }
}

TEST_F(ChallengeScreens, OfferWhatFitsThePlayersRobot) {
  OpenChallenge("RC1_CH2");
  EXPECT_EQ(Buttons(), "m_objGoBtn");
  OpenChallenge("RC1_CH3");
  EXPECT_EQ(Buttons(), "m_objHelp");
  OpenChallenge("RC2_CH1", 1);
  EXPECT_EQ(Buttons(), "") << "it is locked, though its condition is met";
  EXPECT_TRUE(Find("translockSection")->IsActive());
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("hexley", eLeague::BRONZE);
  OpenChallenge("RC1_CH7");
  EXPECT_EQ(Buttons(), "m_objEquip");
  Tap("m_objEquip");
  EXPECT_EQ(Buttons(), "m_objGoBtn");
  EXPECT_EQ(UserData::Instance().PlayerRobotName(), "hexley");
  OpenChallenge("RC1_TIME_OVER");
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_SELECTION_SCREEN) << "it can't be played any more";
  Menu().BackButtonPress();
  EXPECT_FALSE(Menu().FindScreen("ChallengeSelectionScreen_UGUI")->object->IsActive());
}

TEST_F(ChallengeScreens, AZoneMayCloseWhileThePlayerLooksAtIt) {
  OpenChallenge("RC1_CH1");
  ChCategory& zone = *ChStaticData::GetSelectedCat();
  zone.m_StartTime = "12/25/2019 10:00:00";
  zone.m_EndTime = "12/26/2019 10:00:00";
  Tap("m_objGoBtn");
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_SCREEN);
  FindObject("ok_button")->Need<Control>().Tap();
  Frame();
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_MODE_SELECTION);
  EXPECT_EQ(Find("m_ObjChModeList")->ChildCount(), 3);
}

TEST_F(ChallengeScreens, AWonFightOpensTheNextOne) {
  OpenChallenge("RC1_CH1");
  EXPECT_EQ(Way("FightsScrollRect"), "-..");
  Tap("m_objGoBtn");
  ChPrefs::ModifyChFtRecord("RC1_CH1", 0, 0);
  FightAnalysisData::Instance().m_ePlayerWon = ePlayerType::USER_ROBOT;
  Open(CH_REWARD_SCREEN);
  Open(CHALLENGE_SCREEN);
  EXPECT_FALSE(Taps::ArePassing(Kit::Canvas));
  Frame(120);
  EXPECT_TRUE(Taps::ArePassing(Kit::Canvas));
  EXPECT_EQ(Way("FightsScrollRect"), "1-.");
  Find("fight_0")->Need<Control>("btnCompleted").Tap();
  Tap("m_objGoBtn");
  EXPECT_EQ(ChStaticData::m_CHFtSelected, 0) << "the player may fight it again";
  Open(CH_REWARD_SCREEN);
  Open(CHALLENGE_SCREEN);
  EXPECT_TRUE(Taps::ArePassing(Kit::Canvas)) << "nothing new has opened";
  Tap("m_objGoBtn");
  EXPECT_EQ(ChStaticData::m_CHFtSelected, 1);
}

}  // namespace
