// What all controllers of modes do, by the one of the tag teams.
#include "game/menu/mode_controller.h"

#include <gtest/gtest.h>

#include "engine/app/input_events.h"
#include "engine/core/world.h"
#include "engine/scene/scenes.h"
#include "game/gallery/lone_start.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/pvp_please_wait_screen.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_saved.h"
#include "game/state/screen_return.h"

namespace {

using enum ePopupType;
using namespace Globals;

void Frame(int count = 1) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

void PressBack() {
  for (const auto kind : {InputEvent::Kind::KeyDown, InputEvent::Kind::KeyUp}) {
    QueueInputEvent({.kind = kind, .text = "Escape"});
    Frame();
  }
}

GameController& Game() { return GameController::Instance(); }

class ModeControllerTest : public testing::Test {
 protected:
  ModeControllerTest() {
    CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;
    BYORTutorialModeActive = false;
    LoneStart::Run();
    Scenes::Load("Menu3Dscene");
    Frame(2);
    const MainController& menu = *Game().MainControllerHandle();
    for (int frames = 0; frames < 300 && menu.CurrentScreenName() == ScreenNames::NONE; ++frames) Frame();
  }

  ModeController& Mode() {
    return dynamic_cast<ModeController&>(*Game().GetController(eGameControllers::TagController));
  }
  void Enter(const char* screen) {
    LastScreenInfo::m_CurrentScreen = screen;
    Game().Show(eGameControllers::TagController, ScreenNames::NONE);
  }
  void WaitForScreens() {
    for (int frames = 0; frames < 300 && PVP_PleaseWait_Screen::isPleaseWaitOn(); ++frames) Frame();
  }
};

TEST_F(ModeControllerTest, MakesItsScreensOnceAndOpensTheRecordedOne) {
  Enter("TagMapScreen");
  EXPECT_TRUE(PVP_PleaseWait_Screen::isPleaseWaitOn());
  Frame(3);
  PressBack();
  EXPECT_TRUE(Mode().IsActive()) << "there is nothing to go back from yet";
  Enter("TagRosterScreen");
  WaitForScreens();
  EXPECT_EQ(Mode().CurrentScreenName(), "TagRosterScreen") << "the running load has opened it";
  EXPECT_EQ(FightAnalysisData::Instance().m_eFightModePlayed, eGameModes::TAG_MODE);
  const Component* roster = Mode().FindScreen("TagRosterScreen");
  ASSERT_TRUE(roster && roster->object->IsActive());

  Game().Show(eGameControllers::InAppController, ScreenNames::NONE);
  EXPECT_FALSE(roster->object->IsActive());
  Game().Show(eGameControllers::TagController, ScreenNames::NONE);
  EXPECT_TRUE(roster->object->IsActive());
  EXPECT_EQ(Mode().FindScreen("TagRosterScreen"), roster);
}

TEST_F(ModeControllerTest, GoesBackThroughPopupsAndScreensToTheHub) {
  Enter("TagLadderSelectionScreen");
  WaitForScreens();
  Mode().ShowScreen(ScreenNames::GACHA_INVENTORY_SCREEN);
  PressBack();
  EXPECT_EQ(Mode().CurrentScreenName(), "TagLadderSelectionScreen");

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
  EXPECT_EQ(Game().MainControllerHandle()->CurrentScreenName(), ScreenNames::MODE_SELECTION_SCREEN);
  EXPECT_EQ(FightAnalysisData::Instance().m_eFightModePlayed, eGameModes::NONE);
  EXPECT_EQ(LastScreenInfo::m_Contoller, eController::MENU_CONTROLLER);
}

TEST_F(ModeControllerTest, LeadsToTheHubInsteadOfAScreenThatIsNotThere) {
  Enter("");
  WaitForScreens();
  EXPECT_EQ(Mode().CurrentScreenName(), "TagLadderSelectionScreen");
  Mode().ShowScreen("no_such_screen");
  EXPECT_EQ(Game().MainControllerHandle()->CurrentScreenName(), ScreenNames::MODE_SELECTION_SCREEN);
}

}  // namespace
