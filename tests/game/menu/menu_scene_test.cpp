// The whole menu scene, as the game loads it.
#include <gtest/gtest.h>

#include "engine/app/input_events.h"
#include "engine/core/clock.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/scene/scenes.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/widget.h"
#include "game/challenges/ch_static_data.h"
#include "game/effects/motion/utility_buttons.h"
#include "game/gallery/lone_start.h"
#include "game/menu/i_screen.h"
#include "game/menu/kdm_ext_methods.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_manager.h"
#include "game/state/globals_saved.h"
#include "game/state/screen_return.h"

namespace {

using namespace Globals;

void Frame(int count = 1) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

MainController& Menu() { return *GameController::Instance().MainControllerHandle(); }
UGUIScreenManager& Panels() { return *GameController::Instance().UGUIScreenManagerHandle(); }

void PressBack() {
  for (const auto kind : {InputEvent::Kind::KeyDown, InputEvent::Kind::KeyUp}) {
    QueueInputEvent({.kind = kind, .text = "Escape"});
    Frame();
  }
}

class MenuScene : public testing::Test {
 protected:
  MenuScene() {
    CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;
    BYORTutorialModeActive = false;
    LoneStart::Run();
    Scenes::Load("Menu3Dscene");
    Frame(2);
  }
  void WaitForScreen() {
    const auto isOpen = [] { return Menu().CurrentScreenName() != ScreenNames::NONE; };
    for (int frames = 0; frames < 300 && !isOpen(); ++frames) Frame();
    ASSERT_TRUE(isOpen());
  }
};

TEST_F(MenuScene, OpensEveryScreenAndLeadsBack) {
  WaitForScreen();
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::TITLE);
  ChStaticData::m_CHSelectedChKey = "RC1_CH1";  // without a choice its screen leads back to the list
  using namespace ScreenNames;
  for (const char* name : {NEW_OWNED_ROBOT_SCREEN,
                           NEW_PARTS_SELECTION_SCREEN,
                           ANIMATIONS_SELECTION_SCREEN,
                           PAINT_SHOP_SCREEN,
                           UPGRADE_NEW,
                           LEGEND_ROBOT_SELECTION_SCREEN,
                           BYOR_SHOWCASE_SCREEN,
                           BYOR_PREFIGHT_SCREEN,
                           REWARD,
                           CAREER_SCREEN,
                           CAREER_SELECTION_SCREEN,
                           MODE_SELECTION_SCREEN,
                           OPTIONS,
                           INBOX_SCREEN,
                           GACHA_INVENTORY_SCREEN,
                           GAMECENTER,
                           DAILY_REWARDS_SCREEN,
                           CALENDAR_SCREEN,
                           CRAFTING_SCREEN,
                           CHALLENGE_MODE_SELECTION,
                           CHALLENGE_SELECTION_SCREEN,
                           CHALLENGE_SCREEN,
                           CH_FIGHTS_SCREEN,
                           CH_REWARD_SCREEN}) {
    Menu().ShowScreen(name, true);
    EXPECT_EQ(Menu().CurrentScreenName(), name);
    EXPECT_EQ(Menu().PreviousScreenName(), TITLE);
    EXPECT_EQ(LastScreenInfo::m_CurrentScreen, name);
    Component* screen = Menu().FindScreen(FindRoute(name)->className);
    ASSERT_TRUE(screen) << name;
    EXPECT_TRUE(screen->object->IsActive()) << name;
    Frame();  // some lead on at once, without a built robot
    Menu().ShowScreen(TITLE, true);
    EXPECT_FALSE(screen->object->IsActive()) << name;
  }
  Menu().ShowScreen("no_such_screen", true);
  PressBack();
  EXPECT_EQ(Menu().CurrentScreenName(), TITLE) << "nothing was open, but the player is not lost";
}

TEST_F(MenuScene, IndexAndSubIndexHoldForOneOpening) {
  WaitForScreen();
  const auto open = [](const char* name) {
    Menu().ShowScreen(name, true);
    auto* screen = dynamic_cast<IScreen*>(Menu().FindScreen(FindRoute(name)->className));
    return std::pair(screen->GetIndex(), screen->GetSubIndex());
  };
  const auto set = [] { LastScreenInfo::m_iIndex = 2, LastScreenInfo::m_iSubIndex = 1; };
  set();
  EXPECT_EQ(open(ScreenNames::GAMECENTER), std::pair(2, 1));
  EXPECT_EQ(std::pair(LastScreenInfo::m_iIndex, LastScreenInfo::m_iSubIndex), std::pair(0, 0));
  set();
  EXPECT_EQ(open(ScreenNames::ANIMATIONS_SELECTION_SCREEN), std::pair(0, 0)) << "it has no use for them";
  EXPECT_EQ(open(ScreenNames::CAREER_SCREEN), std::pair(0, 0));
}

TEST_F(MenuScene, ComesBackToTheRecordedScreen) {
  LastScreenInfo::m_CurrentScreen = ScreenNames::REWARD;
  PressBack();  // while everything loads
  Menu().BackButtonPress();
  WaitForScreen();
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::REWARD);
  LastScreenInfo::m_CurrentScreen = "NONE";
  Menu().SetMenuScreen();
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::TITLE);
}

TEST_F(MenuScene, APlayerInTheTutorialGoesOnWhereHeWas) {
  WaitForScreen();
  using enum eTutorialStates;
  const struct {
    eTutorialStates state;
    const char* screen;
    eTutorialStates next;
  } cases[] = {{TITLE_GAME_INTRODUCTION, ScreenNames::TITLE, TITLE_GAME_INTRODUCTION},
               {PARTSEL_SELECT_HEAD, ScreenNames::NEW_PARTS_SELECTION_SCREEN, PARTSEL_SELECT_HEAD},
               {MODESEL_FORCE_INTRO, ScreenNames::CAREER_SCREEN, MODESEL_FORCE_INTRO},
               {PARTSEL_PERSONALIZE_ROBOT, ScreenNames::NEW_OWNED_ROBOT_SCREEN, NEWOWN_INFO_INTRO},
               {UPGRADE_CRITICAL, ScreenNames::UPGRADE_NEW, UPGRADE_CRITICAL},
               {NEWOWN_UPGRADE_ROBOT, ScreenNames::UPGRADE_NEW, UPGRADE_RANK_INFO},
               {NEWOWN_FIRST_CHAMP_FIGHT, ScreenNames::NEW_OWNED_ROBOT_SCREEN, NEWOWN_FIRST_CHAMP_FIGHT}};
  for (const auto& item : cases) {
    CurrTutorialState = item.state;
    BYORTutorialModeActive = true;
    LastScreenInfo::m_CurrentScreen.reset();
    Menu().SetMenuScreen();
    EXPECT_EQ(Menu().CurrentScreenName(), item.screen) << NameOf(item.state);
    EXPECT_EQ(eTutorialStates(CurrTutorialState), item.next) << NameOf(item.state);
  }
}

struct FakeOffer final : PopUpBase {
  void ShowPopup(ePopupType, int, int) override { ++shown; }
  int shown = 0;
};

TEST_F(MenuScene, TheBackKeyGoesToWhatLiesInFront) {
  WaitForScreen();
  Menu().ShowScreen(ScreenNames::CAREER_SCREEN, true);
  std::string pressed;
  PopupMessageScreen::ShowPopUpMessage(NotifyPopUp::NOTIFY_YES_NO, "Title", "Text", [&](Control& button) {
    pressed = button.object->Name();
    PopupMessageScreen::ClosePopUpMessage();
  });
  PressBack();
  EXPECT_EQ(pressed, "no_button");
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::CAREER_SCREEN);

  Menu().ShowCustomPopUp(ePopupType::ASSET_DOWNLOAD_POPUP);
  PressBack();
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::CAREER_SCREEN);
  Menu().HideCustomPopUp(ePopupType::ASSET_DOWNLOAD_POPUP);
  PressBack();
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::CAREER_SELECTION_SCREEN);
}

TEST_F(MenuScene, APopupThatWasOpenAtItsEndHoldsUpNoOther) {
  PopupManager& popups = PopupManager::Instance();
  popups.ActivatePopUp(Object::Make("offer")->Add<FakeOffer>(), ePopupType::NEWS_FEED, 0, 0);
  EXPECT_TRUE(popups.PopupActive());
  Scenes::Load("Menu3Dscene");
  Frame(2);
  auto* next = Object::Make("offer")->Add<FakeOffer>();
  popups.ActivatePopUp(next, ePopupType::TIER_REWARD, 0, 0);
  EXPECT_EQ(next->shown, 1);
}

TEST_F(MenuScene, APopupStopsTheTapsOnThePanels) {
  WaitForScreen();
  const auto arePassing = [] { return Taps::ArePassing(Kit::Canvas); };
  EXPECT_TRUE(arePassing());
  Object* button = Object::Make("button", Panels().UGUIPanelContainerTransform());
  button->Add<Widget>();
  Utility::AnimateButtonX(button, 100, 0.1f, 0.1f);
  PopupMessageScreen::OnPopupActive(true);
  Frame(10);
  EXPECT_FALSE(arePassing()) << "the end of a slide does not open what a message has closed";
  Panels().SetUGUIBlockInput(false);
  EXPECT_TRUE(arePassing()) << "a popup among the panels takes its taps";
  PopupMessageScreen::OnPopupActive(false);
  Panels().SetUGUIBlockInput(true);
  PopupMessageScreen::OnPopupActive(true);
  PopupMessageScreen::OnPopupActive(false);
  EXPECT_FALSE(arePassing()) << "a screen that rearranges itself stays closed";
}

}  // namespace
