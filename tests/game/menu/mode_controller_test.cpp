// What all controllers of modes do, by the one of the tag teams.
#include "game/menu/mode_controller.h"

#include "engine/app/input_events.h"
#include "game/menu/upper_menu.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/purse/user_data.h"
#include "game/state/screen_return.h"
#include "tests/game/home/home_test.h"

namespace {

using enum ePopupType;
using namespace Globals;

void PressBack() {
  for (const auto kind : {InputEvent::Kind::KeyDown, InputEvent::Kind::KeyUp}) {
    QueueInputEvent({.kind = kind, .text = "Escape"});
    World::Get().RunFrame(1.0 / 30);
  }
}

GameController& Game() { return GameController::Instance(); }

class ModeControllerTest : public HomeTest {
 protected:
  ModeController& Mode() {
    return dynamic_cast<ModeController&>(*Game().GetController(eGameControllers::TagController));
  }
  void Enter(const char* screen) {
    LastScreenInfo::m_CurrentScreen = screen;
    Game().Show(eGameControllers::TagController, ScreenNames::NONE);
  }
  void WaitForScreens() {
    for (int frames = 0; frames < 300 && UpperMenu::IsPleaseWaitOn(); ++frames) Frame();
  }
};

TEST_F(ModeControllerTest, MakesItsScreensOnceAndOpensTheRecordedOne) {
  Enter("TagMapScreen");
  EXPECT_TRUE(UpperMenu::IsPleaseWaitOn());
  EXPECT_EQ(FindObject("TagMapScreen")->Get<Widget>()->alpha, 0) << "it is still to start";
  Frame(3);
  PressBack();
  EXPECT_TRUE(Mode().IsActive()) << "there is nothing to go back from yet";
  Enter("TagRosterScreen");
  WaitForScreens();
  EXPECT_EQ(Mode().CurrentScreenName(), "TagRosterScreen") << "the running load has opened it";
  EXPECT_EQ(FightAnalysisData::Instance().m_eFightModePlayed, eGameModes::TAG_MODE);
  const Component* roster = Mode().FindScreen("TagRosterScreen");
  ASSERT_TRUE(roster && roster->object->IsActive());
  EXPECT_EQ(roster->object->Get<Widget>()->alpha, 1);

  UserData::Instance().m_objBalance.AddCash(1000);  // the store lets him go without an offer
  Game().Show(eGameControllers::InAppController, ScreenNames::NONE);
  EXPECT_FALSE(roster->object->IsActive());
  Frame(3);
  PressBack();
  EXPECT_TRUE(roster->object->IsActive()) << "the key closes the store, and does nothing more";
  EXPECT_TRUE(FindObject("FreeButton")->Get<Button>()->IsInteractable()) << "the store had none";
  EXPECT_EQ(Mode().FindScreen("TagRosterScreen"), roster);
}

TEST_F(ModeControllerTest, GoesBackThroughPopupsAndScreensToTheHub) {
  Enter("TagLadderSelectionScreen");
  WaitForScreens();
  const auto reacts = [](const char* button) { return FindObject(button)->Get<Button>()->IsInteractable(); };
  Mode().ShowScreen(ScreenNames::GACHA_INVENTORY_SCREEN);
  for (const char* button : {"AddCashAndCoinButton", "AchievementButton"}) EXPECT_FALSE(reacts(button)) << button;
  PressBack();
  EXPECT_EQ(Mode().CurrentScreenName(), "TagLadderSelectionScreen");
  for (const char* button : {"AddCashAndCoinButton", "AchievementButton"}) EXPECT_TRUE(reacts(button)) << button;

  Mode().ShowCustomPopUp(MODULE);
  Mode().ShowCustomPopUp(RPS_COMPARISON_POPUP);
  EXPECT_EQ(Mode().CurrentPopUpType(), RPS_COMPARISON_POPUP);
  Mode().HideCustomPopUp(RPS_COMPARISON_POPUP);
  EXPECT_EQ(Mode().CurrentPopUpType(), MODULE) << "it still lies underneath";
  EXPECT_TRUE(isCustomPopUpActive);
  Mode().ShowCustomPopUp(MOD_STORE_POPUP);
  EXPECT_EQ(Mode().CurrentPopUpType(), MODULE) << "this mode has no such popup";
  PressBack();
  EXPECT_FALSE(isCustomPopUpActive);
  EXPECT_TRUE(Mode().IsActive());

  PressBack();
  EXPECT_FALSE(Mode().IsActive());
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::MODE_SELECTION_SCREEN);
  EXPECT_EQ(FightAnalysisData::Instance().m_eFightModePlayed, eGameModes::NONE);
  EXPECT_EQ(LastScreenInfo::m_Contoller, eController::MENU_CONTROLLER);
}

/// An inbox message or the news can lead anywhere from the garage.
TEST_F(ModeControllerTest, TheGarageLeadsBackToWhereThePlayerWasLast) {
  LastScreenInfo::m_ScreenNameNavigateFrom = ScreenNames::BYOR_PREFIGHT_SCREEN;  // he was at the upgrades for a fight
  Enter("TagLadderSelectionScreen");
  WaitForScreens();
  Mode().VisitGarage(ScreenNames::UPGRADE_NEW, eLoadingType::LOADING5);
  PressBack();
  EXPECT_TRUE(Mode().IsActive()) << "he is at " << Menu().CurrentScreenName();

  for (const char* way : {ScreenNames::TITLE, ScreenNames::MODE_SELECTION_SCREEN}) {
    Mode().VisitGarage(ScreenNames::UPGRADE_NEW, eLoadingType::LOADING5);
    for (const char* screen : {way, ScreenNames::UPGRADE_NEW}) Menu().ShowScreen(screen, true);
    PressBack();
    EXPECT_FALSE(Mode().IsActive()) << way;
    EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::NEW_OWNED_ROBOT_SCREEN);
  }
}

TEST_F(ModeControllerTest, LeadsToTheHubInsteadOfAScreenThatIsNotThere) {
  Enter("");
  WaitForScreens();
  EXPECT_EQ(Mode().CurrentScreenName(), "TagLadderSelectionScreen");
  Mode().ShowScreen("no_such_screen");
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::MODE_SELECTION_SCREEN);
}

}  // namespace
