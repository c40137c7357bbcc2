// The earlier menu's screens before a fight, with both fighters on cards.
#include "engine/ui/controls/toggle.h"
#include "game/career/chosen_fight.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/ch_tutorial.h"
#include "game/earlier/fighter_card.h"
#include "game/menu/earlier_menu.h"
#include "game/robots/robot_info.h"
#include "game/state/globals.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/scene_change.h"
#include "tests/engine/ui/double_tap.h"
#include "tests/game/career/career_screens.h"
#include "tests/game/robots/received_upgrade.h"

namespace {

using namespace ScreenNames;

class BeforeFights : public CareerScreens {
 protected:
  BeforeFights() {
    EarlierMenu::isOn = true;
    ChTutorial::IsPrefightOver = true;
    ChStaticData::m_CHCatSelected = 0;
    ChStaticData::m_CHSelectedChKey = "RC1_CH1";
  }
  static std::string OpenSteps() {
    std::string steps;
    for (int i = 0; i < 12; ++i) {
      const Object* step = Find(fmt::format("fight{}", i));
      if (step->IsActive()) steps += step->Get<Control>()->IsInteractable() ? '1' : '.';
    }
    return steps;
  }
};

TEST_F(BeforeFights, TheLadderLeadsUpToTheFirstOpenFight) {
  struct Case {
    const char* won;
    const char* steps;
    int chosen;
  };
  for (const auto& [won, steps, chosen] : {Case{"0,0,0", "1..", 0}, {"7,0,0", "11.", 1}, {"7,7,1", "111", 0}}) {
    CustomPlayerPref::SetString("RC1_CH1", won, true);
    Open(TITLE);
    Open(CH_FIGHTS_SCREEN);
    EXPECT_EQ(OpenSteps(), steps) << won;
    EXPECT_EQ(ChStaticData::m_CHFtSelected, chosen) << won;
  }
}

TEST_F(BeforeFights, AChosenStepBringsItsOpponentAndStays) {
  CustomPlayerPref::SetString("RC1_CH1", "7,0,0", true);
  Open(CH_FIGHTS_SCREEN);
  const auto second = Globals::opponentRobot;
  Tap("fight0");
  const auto first = Globals::opponentRobot;
  EXPECT_NE(first, second);
  Open(CH_FIGHTS_SCREEN);  // as popups do that close over it
  EXPECT_EQ(ChStaticData::m_CHFtSelected, 0);
  EXPECT_EQ(Globals::opponentRobot, first);
}

TEST_F(BeforeFights, ExplanationsStandInPlaceOfTheFightButton) {
  ChosenFight::SetSelectedMode(eGameModes::TOURNAMENT);
  ASSERT_TRUE(ChosenFight::Prepare());
  for (const char* screen : {BYOR_PREFIGHT_SCREEN, CH_FIGHTS_SCREEN}) {
    Open(screen);
    Frame(60);  // all has come in
    CloseOffer();
    Frame(10);
    Globals::NextLeveltoLoad.clear();
    EXPECT_TRUE(Find("m_objFightButton")->IsActive()) << screen;
    TapTwice("m_btnInfo");
    EXPECT_FALSE(Find("m_objFightButton")->IsActive()) << screen << ": a double tap closes them unread";
    Frame(10);
    TapTwice("_transinfosection");
    EXPECT_TRUE(Find("m_objFightButton")->IsActive()) << screen;
    EXPECT_EQ(Globals::NextLeveltoLoad, "") << screen << ": a double tap starts the fight";
    EXPECT_FALSE(Find("_transinfosection")->IsActive()) << screen;
  }
}

TEST_F(BeforeFights, WhoLearnsThatHeHasNoEnergyCanGoBack) {
  ChTutorial::IsPrefightOver = false;
  UserData::Instance().m_robotBattery.ConsumeBatteryLevelByValue(Energy(), false);
  Open(CH_FIGHTS_SCREEN);
  const auto& back = FindObject("BackButton")->Need<Control>();
  EXPECT_FALSE(back.IsInteractable()) << "the tutorial holds him";
  Tap("m_objFightButton");
  EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::BATTERY);
  Menu().HandleBackKey();
  EXPECT_TRUE(back.IsInteractable());
}

TEST_F(BeforeFights, AnUpgradeThatComesThereCountsInTheFight) {
  ChosenFight::SetSelectedMode(eGameModes::TOURNAMENT);
  ASSERT_TRUE(ChosenFight::Prepare());
  for (const char* screen : {BYOR_PREFIGHT_SCREEN, CH_FIGHTS_SCREEN}) {
    Open(screen);
    CloseOffer();
    const int rank = Globals::playerRobot->MyAPS().Rank();
    ReceiveUpgrade("vantor");
    Tap("m_objFightButton");
    EXPECT_GT(Globals::playerRobot->MyAPS().Rank(), rank) << screen;
  }
}

}  // namespace
