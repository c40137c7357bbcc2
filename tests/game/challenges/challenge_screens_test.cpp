// The way through the challenges' screens, in the menu scene as the game loads it.
#include "engine/render/screen.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/widget.h"
#include "game/challenges/ch_category.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/ch_tutorial.h"
#include "game/challenges/challenges_info.h"
#include "game/garage/elements/instant_conversion_popup_ugui.h"
#include "game/garage/parts/part_key.h"
#include "game/menu/popup_message_screen.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "tests/engine/ui/double_tap.h"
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
  static CustomRobotData& BuildRobot(const char* parts) {
    const auto robot = std::make_shared<CustomRobotData>();
    robot->m_custom_robot_part_info.fill(parts);
    robot->m_custom_robot_part_index.fill(0);
    for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
      const auto part = static_cast<eBodyPartType>(i);
      COwnedPartsInfo::Instance().AddPartInOwnedList(parts, part, eLeague::BRONZE, eElement::NONE);
      COwnedPartsInfo::Instance().EquipPart(parts, part, 0, 0);
    }
    CustomRobotHandler::Instance().SaveCustomRobot(robot);
    UserData::Instance().SetPlayerRobotName(robot->CustomRobotName());
    return *UserData::Instance().m_objSelectedRobot->CustomRobotData;
  }
  static std::string Buttons() {
    std::string shown;
    for (const char* button : {"m_objGoBtn", "m_objEquip", "m_objInstant", "m_objHelp"}) {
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
  Frame(10);
  TapTwice("m_objEquip");
  EXPECT_EQ(Buttons(), "m_objGoBtn") << "it doesn't go on to the fight";
  EXPECT_EQ(UserData::Instance().PlayerRobotName(), "hexley");
  OpenChallenge("RC1_TIME_OVER");
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_SELECTION_SCREEN) << "it can't be played any more";
  Menu().BackButtonPress();
  EXPECT_FALSE(Menu().FindScreen("ChallengeSelectionScreen_UGUI")->object->IsActive());
}

TEST_F(ChallengeScreens, SellTheRobotThatAChallengeAsksFor) {
  const int price = CRobotsInfo::Instance().GetRobotInfo("hexley", eLeague::BRONZE)->m_objCost.Coins() * 3 / 4;
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  OpenChallenge("RC1_CH7");
  EXPECT_EQ(Buttons(), "m_objInstant");
  Tap("m_objInstant");
  Menu().BackButtonPress();
  Frame();
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_SCREEN) << "the back key closes the prices";
  EXPECT_FALSE(Find("m_PricingPanel")->IsActive());

  Tap("m_objInstant");
  purse.SetCoins(price - 1);
  Tap("CoinBtn");
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive());
  FindObject("no_button")->Need<Control>().Tap();
  EXPECT_EQ(Coins(), price - 1);
  EXPECT_FALSE(COwnedRobotsInfo::Instance().IsRobotOwned("hexley"));
  purse.SetCoins(price);
  Tap("CoinBtn");
  EXPECT_EQ(Coins(), 0);
  EXPECT_EQ(UserData::Instance().PlayerRobotName(), "hexley");
  EXPECT_EQ(MainController::m_objCustomRobot->GetRobotTransform()->Name(), "hexley");
  EXPECT_FALSE(Find("m_PricingPanel")->IsActive());
  EXPECT_EQ(Buttons(), "m_objGoBtn");
}

TEST_F(ChallengeScreens, SellAPartOrTellWhereItIsWon) {
  CustomRobotData& robot = BuildRobot("daraz");
  ChChallenge& challenge = *ChallengesInfo::Instance().GetChallenge("RC3_CH2");
  const std::string wanted = std::exchange(challenge.m_CondData[0].m_Val, "Daraz-TORSO-SILVER");
  OpenChallenge("RC3_CH2", 2);
  EXPECT_TRUE(Find("m_objInstantHelp")->IsActive());
  Tap("m_objInstant");
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive()) << "no shop sells it";
  FindObject("ok_button")->Need<Control>().Tap();
  EXPECT_FALSE(Find("m_PricingPanel")->IsActive());

  challenge.m_CondData[0].m_Val = wanted;
  OpenChallenge("RC3_CH2", 2);
  EXPECT_FALSE(Find("m_objInstantHelp")->IsActive());
  UserData::Instance().m_objBalance.SetCoins(100000);
  Tap("m_objInstant");
  Tap("CoinBtn");
  EXPECT_EQ(PartKey::In(robot, eBodyPartType::TORSO).robot, "grimbolt");
  EXPECT_LT(Coins(), 100000);
  EXPECT_EQ(Buttons(), "m_objGoBtn");
}

TEST_F(ChallengeScreens, MakeTheRobotElementalForAChallengeOnceTheCareerAllowsIt) {
  BuildRobot("hexley");
  OpenChallenge("RC5_CH2", 4);
  EXPECT_EQ(Buttons(), "m_objInstant");
  Tap("m_objInstant");
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive()) << "elemental parts come later";
  FindObject("ok_button")->Need<Control>().Tap();
  Globals::UNLOCK_ELEMENTAL_PART_TIER = 0;
  UserData::Instance().m_objBalance.SetCash(0);
  Tap("m_objInstant");
  FindObject("m_btnConvert")->Need<Control>().Tap();
  Frame();
  const Widget* inFront = WidgetsAt({Screen::Width() / 2, Screen::Height() / 2}).front();
  EXPECT_FALSE(inFront->object->GetInParents<InstantConversionPopup_UGUI>()) << "it sends him to a store";
  for (int i = 0; i < 2; ++i) Menu().HandleBackKey();

  UserData::Instance().m_objBalance.SetCash(100000);
  UserData::Instance().m_objBalance.SetElementalCurrency(eElement::ICE, 100000);
  Tap("m_objInstant");
  FindObject("m_btnConvert")->Need<Control>().Tap();
  Frame();
  EXPECT_EQ(Buttons(), "m_objGoBtn");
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
