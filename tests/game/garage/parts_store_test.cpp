// The parts store as the player uses it.
#include "engine/ui/controls/taps.h"
#include "engine/ui/controls/toggle.h"
#include "game/garage/garage_calls.h"
#include "game/garage/parts/new_parts_selection_screen_ugui.h"
#include "game/garage/parts/workbench.h"
#include "game/menu/popup_message_screen.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/robots_info.h"
#include "game/state/purse/user_data.h"
#include "game/state/screen_return.h"
#include "tests/engine/ui/double_tap.h"
#include "tests/game/home/home_test.h"

namespace {

using enum eBodyPartType;
using enum eTutorialStates;

class PartsStore : public HomeTest {
 protected:
  /// A complete robot in slot 2, which is being rebuilt.
  static void Open() {
    auto robot = std::make_shared<CustomRobotData>();
    robot->m_custom_robot_slot = 2;
    MainController::m_objCustomRobotData = robot;
    MainController::bIsEditRobot = true;
    for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
      const auto part = static_cast<eBodyPartType>(i);
      const int copy = COwnedPartsInfo::Instance().AddPartInOwnedList("hexley", part, eLeague::BRONZE, eElement::NONE);
      Workbench::PutOn({"hexley", part, eLeague::BRONZE, eElement::NONE, copy});
    }
    Menu().ShowScreen(ScreenNames::NEW_PARTS_SELECTION_SCREEN, true);
    Frame(30);
  }
  static Object& Screen() { return *Menu().FindScreen("NewPartsSelectionScreen_UGUI")->object; }
  static void Tap(const char* name) {
    Control& control = Screen().Need<Control>(name);
    if (control.IsInteractable() && control.object->IsActive()) control.Tap();
    Frame(30);
  }
  static std::vector<std::string> Tiles() {
    std::vector<std::string> names;
    for (const auto* tile : Screen().Need("m_scrollParts").GetAllBelow<Ugui_PartContainer>()) {
      names.push_back(tile->object->Name());
    }
    return names;
  }
  static void TapTile(const std::string& name) {
    for (auto* tile : Screen().Need("m_scrollParts").GetAllBelow<Ugui_PartContainer>()) {
      if (tile->object->Name() == name) tile->GetToggleBtn().Tap();
    }
    Frame();
  }
  static bool IsShown(const char* name) { return Screen().Need(name).IsActive(); }
  static std::string Text(const char* name) { return Screen().Need<Label>(name).Text(); }
  static void CloseMessage() {
    PopupMessageScreen::ClosePopUpMessage();
    Frame();
  }
};

TEST_F(PartsStore, ListsWhatThePlayerChooses) {
  Open();
  EXPECT_EQ(Tiles().size(), CRobotsInfo::Instance().GetPartsInfoList(HEAD, eLeague::BRONZE).size());
  TapTile(Tiles().back());
  Tap("m_btnTorso");
  Tap("m_btnHead");
  EXPECT_GT(Screen().Need<ScrollList>("m_scrollParts").Offset(), 0) << "the head on trial is in view";
  Tap("m_btnGold");
  Tap("m_btnTorso");
  EXPECT_EQ(Tiles().front(),
            CRobotsInfo::Instance().GetPartsInfoList(TORSO, eLeague::GOLD)[0]->m_sRobotName + "-TORSO-GOLD-NONE");
  Tap("m_btnPartCat");
  Tap("m_btnIce");
  EXPECT_TRUE(Tiles().front().ends_with("-TORSO-ELEMENTAL-ICE"));
  Tap("m_btnOwned");
  EXPECT_TRUE(Tiles().empty());
  EXPECT_NE(Text("m_txtNoPartsOwned"), "");
  Tap("m_btnPartCat");
  EXPECT_EQ(Tiles(), std::vector<std::string>{"hexley-TORSO-BRONZE-NONE-0"});
  EXPECT_EQ(Text("m_txtNoPartsOwned"), "");
  EXPECT_TRUE(IsShown("m_transPartInfoBg")) << "the one on the robot is chosen";
}

TEST_F(PartsStore, ListsPartsThatComeWhileItIsOpen) {
  Open();
  Tap("m_btnOwned");
  for (const char* robot : {"kordath", "vantor"}) {
    COwnedPartsInfo::Instance().AddPartInOwnedList(robot, HEAD, eLeague::BRONZE, eElement::NONE);
  }
  Frame(2);
  EXPECT_EQ(Tiles().size(), 3u);
  EXPECT_FALSE(IsShown("m_transOwnedBadge")) << "he sees them already";
}

TEST_F(PartsStore, AsksBeforeTrialsGetLost) {
  Open();
  TapTile("kordath-HEAD-BRONZE-NONE");
  EXPECT_TRUE(IsShown("m_transPartInfoBg"));
  EXPECT_FALSE(Screen().Need("m_btnHead").Need("selected_state").IsActive());
  Menu().HandleBackKey();
  Frame(30);
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive());
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::NEW_PARTS_SELECTION_SCREEN);
  FindObject("yes_button")->Get<Control>()->Tap();
  Frame(30);
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::NEW_OWNED_ROBOT_SCREEN);
  EXPECT_EQ(CustomRobotHandler::Instance().GetCustomRobotInfo(2)->m_custom_robot_part_info[0], "hexley");
}

TEST_F(PartsStore, TriesNothingOnARobotForWhichItWasNotChosen) {
  const auto other = std::make_shared<CustomRobotData>();
  other->m_custom_robot_part_info.fill("vantor");
  CustomRobotHandler::Instance().SaveCustomRobot(other);
  Open();
  TapTile("kordath-HEAD-BRONZE-NONE");
  ASSERT_TRUE(Workbench::IsAnyOnTrial());
  Menu().ShowScreen(ScreenNames::MODE_SELECTION_SCREEN, true);  // past the question, as from the inbox to another mode
  GarageCalls::SelectRobot(other->CustomRobotName());
  Menu().ShowScreen(ScreenNames::NEW_PARTS_SELECTION_SCREEN, true);
  Frame(30);
  EXPECT_FALSE(Workbench::IsAnyOnTrial());

  TapTile("kordath-HEAD-BRONZE-NONE");
  ASSERT_TRUE(Workbench::IsAnyOnTrial());
  Menu().ShowScreen(ScreenNames::MODE_SELECTION_SCREEN, true);
  ASSERT_TRUE(GarageCalls::BeginNewRobot());
  Menu().ShowScreen(ScreenNames::NEW_PARTS_SELECTION_SCREEN, true);
  EXPECT_FALSE(Workbench::IsAnyOnTrial());
}

TEST_F(PartsStore, LeadsBackOnceForTwoBackKeys) {
  Open();
  Globals::PushScreen(ScreenNames::NEW_PARTS_SELECTION_SCREEN, ScreenNames::CAREER_SCREEN, {}, "",
                      eController::MENU_CONTROLLER, eController::MENU_CONTROLLER);
  Menu().HandleBackKey();
  Frame(5);
  Menu().HandleBackKey();
  Frame(60);
  EXPECT_EQ(Globals::LastScreenInfo::m_CurrentScreen, ScreenNames::CAREER_SCREEN);
  EXPECT_NE(Menu().CurrentScreenName(), ScreenNames::NEW_OWNED_ROBOT_SCREEN);
}

/// He closes the game on the way, and finds himself there again.
TEST_F(PartsStore, LeadsANewPlayerToHisFirstRobot) {
  Globals::CurrTutorialState = PARTSEL_INTRODUCTION;
  Globals::BYORTutorialModeActive = true;
  const auto comeBack = [](eTutorialStates expected) {
    EXPECT_EQ(Globals::CurrTutorialState, expected);
    MainController::m_objCustomRobotData = nullptr;
    MainController::m_objTempCustomRobotData = nullptr;
    Globals::LastScreenInfo::m_CurrentScreen.reset();
    NewPartsSelectionScreen_UGUI::filters = {};
    Scenes::Load("Menu3Dscene");
    for (int i = 0; i < 300 && (i < 5 || !GameController::Instance().MainControllerHandle() ||
                                Menu().CurrentScreenName() != ScreenNames::NEW_PARTS_SELECTION_SCREEN);
         ++i) {
      Frame();
    }
    Frame(30);
  };
  const auto buy = [](const std::string& wanted) {
    TapTile(wanted);
    Tap("m_btnSilverBuy");
    CloseMessage();
  };
  comeBack(PARTSEL_INTRODUCTION);
  TapTwice("m_btnTutorial");
  Frame(30);
  EXPECT_EQ(Globals::CurrTutorialState, PARTSEL_GET_STARTED) << "a double tap skips the next text";
  EXPECT_EQ(UserData::Instance().m_objBalance.Coins(), 19000);
  Tap("m_btnTutorial");
  EXPECT_EQ(Globals::CurrTutorialState, PARTSEL_SELECT_HEAD);
  Tap("m_btnTorso");
  Tap("m_btnHead");
  EXPECT_EQ(Globals::CurrTutorialState, PARTSEL_APPLY_ONE_OF_HEAD);
  const std::string head = Tiles().at(1);
  buy(head);
  comeBack(PARTSEL_SELECT_TORSO);
  EXPECT_TRUE(IsShown("m_transPartsTut")) << "a second head would leave too little for the torso";
  Tap("m_btnTorso");
  EXPECT_EQ(Globals::CurrTutorialState, PARTSEL_APPLY_ONE_OF_TORSO);
  buy(Tiles().at(0));
  comeBack(PARTSEL_CUSTOMIZATION_COMPLETE);
  EXPECT_EQ(UserData::Instance().m_objBalance.Coins(), 4000);
  Menu().HandleBackKey();
  Frame(30);
  const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(0);
  ASSERT_TRUE(robot && robot->IsRobotCreationComplete());
  EXPECT_TRUE(head.starts_with(robot->m_custom_robot_part_info[0]));
  EXPECT_EQ(UserData::Instance().PlayerRobotName(), robot->CustomRobotName());
  EXPECT_FALSE(COwnedPartsInfo::IsPartsFTUEOn());
}

}  // namespace
