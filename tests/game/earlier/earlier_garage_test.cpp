#include "engine/app/input_events.h"
#include "engine/ui/canvas.h"
#include "game/career/tournament.h"
#include "game/earlier/animations_selection_screen.h"
#include "game/earlier/new_owned_robot_screen.h"
#include "game/garage/upper_garage.h"
#include "game/menu/earlier_menu.h"
#include "game/menu/popup_type.h"
#include "game/robots/custom_robot_data.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/purse/user_data.h"
#include "tests/game/home/home_test.h"

namespace {

using enum eCustomRobotAnimTypes;

/// The garage of the earlier menu, with a built robot and a stock robot in it.
class EarlierGarage : public HomeTest {
 protected:
  EarlierGarage() {
    EarlierMenu::isOn = true;
    Globals::bIsMovesTutorialActive = false;
  }
  void SetUp() override {
    HomeTest::SetUp();
    COwnedRobotsInfo::Instance().AddRobotInOwnedList("kordath", eLeague::BRONZE);
    const auto robot = std::make_shared<CustomRobotData>();
    robot->m_custom_robot_part_info.fill("vantor");
    robot->m_custom_robot_anim_info.fill("ruvuzod");
    robot->m_custom_robot_anim_info[static_cast<size_t>(HEAVY_MOVE_3)] = "kordath";
    CustomRobotHandler::Instance().SaveCustomRobot(robot);
    UserData::Instance().SetPlayerRobotName(robot->CustomRobotName());
  }
  static void Open(const char* screen) {
    Menu().ShowScreen(screen, true);
    Seconds(1);
  }
  template <class T>
  static Object& Screen() {
    return *Menu().Screen<T>()->object;
  }
  static float HeightOf(const char* robot) { return Screen<NewOwnedRobotScreen>().Need(robot).LocalPosition().y; }
};

TEST_F(EarlierGarage, LetsTheEquippedRobotStandOut) {
  Open(ScreenNames::NEW_OWNED_ROBOT_SCREEN);
  constexpr const char *kBuilt = "Container_customrobot_0", *kStock = "Container_kordath";
  EXPECT_NEAR(HeightOf(kBuilt) - HeightOf(kStock), 0.3f, 0.01f);
  Screen<NewOwnedRobotScreen>().Need(kStock).Need<Button>("ContainerBtn").Tap();
  Seconds(1);
  EXPECT_NEAR(HeightOf(kStock) - HeightOf(kBuilt), 0.3f, 0.01f);
}

TEST_F(EarlierGarage, ShowsNewStarterPacksOnce) {
  UpperGarage::ShowStarterPacks = [](Object&, const std::string&) { return true; };
  Globals::bShowStarterPackPopUp = true;
  Open(ScreenNames::NEW_OWNED_ROBOT_SCREEN);
  EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::BYORSTARTERPACK_POPUP);
  Menu().HideCustomPopUp(ePopupType::BYORSTARTERPACK_POPUP);
  Open(ScreenNames::TITLE);
  Open(ScreenNames::NEW_OWNED_ROBOT_SCREEN);
  EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::NONE);
}

TEST_F(EarlierGarage, PointsAtTheInboxOnce) {
  Globals::bIsInboxTutorialActive = true;
  Open(ScreenNames::NEW_OWNED_ROBOT_SCREEN);
  const Object& tutorial = Screen<NewOwnedRobotScreen>().Need("inbox_tutorial");
  EXPECT_TRUE(tutorial.IsActive());
  EXPECT_FALSE(FindTapPoint("MapButton"));
  ASSERT_TRUE(FindTapPoint("CommunicationButton"));
  Press("CommunicationButton");
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::INBOX_SCREEN);
  EXPECT_FALSE(FindObject("CommunicationButton")->Get<Canvas>());
  Open(ScreenNames::NEW_OWNED_ROBOT_SCREEN);
  EXPECT_FALSE(tutorial.IsActive());
}

TEST_F(EarlierGarage, ShowsTheRobotsMovesOnlyWhenTheyAreTapped) {
  struct {
    eCustomRobotAnimTypes type;
    const char *own, *nameInShop;  // of hexley's move
  } const cases[] = {{SPECIAL_MOVE_1, "1_ruvuzod", "Blue Flash"},
                     {HEAVY_MOVE_2, "6_ruvuzod", "H1 Hexley's Fist"},
                     {HEAVY_MOVE_3, "7_kordath", "H2 Hexley's Fist"},
                     {INTRO, "0_ruvuzod", "HEXLEY Intro"}};
  Open(ScreenNames::ANIMATIONS_SELECTION_SCREEN);
  Object& screen = Screen<AnimationsSelectionScreen>();
  const auto isPlaying = [] { return MainController::m_objCustomRobot->IsAnimating(); };
  for (const auto& [type, own, nameInShop] : cases) {
    SCOPED_TRACE(own);
    screen.Need<Control>(NameOf(type)).Tap();
    Frame();
    EXPECT_FALSE(isPlaying());
    screen.Need<Control>(own).Tap();
    Frame();
    EXPECT_EQ(isPlaying(), std::string_view(own).ends_with("ruvuzod"));
    Seconds(10);
    const std::string hexleys = std::to_string(static_cast<int>(type)) + "_hexley";
    screen.Need(hexleys).Need<Button>("buy_btn").Tap();
    EXPECT_EQ(screen.Need<Label>("m_objBuyAnimNameText").Text(), nameInShop);
    Frame(15);
  }
}

TEST_F(EarlierGarage, ComesBackFromAFightToTheMovesChosenLast) {
  const auto isChosen = [](const char* type) { return Screen<AnimationsSelectionScreen>().Need<Control>(type).IsOn(); };
  Open(ScreenNames::ANIMATIONS_SELECTION_SCREEN);
  Screen<AnimationsSelectionScreen>().Need<Control>("WIN").Tap();
  Open(ScreenNames::ANIMATIONS_SELECTION_SCREEN);
  EXPECT_TRUE(isChosen("INTRO"));
  Scenes::Load("Menu3Dscene");
  Seconds(10);
  ASSERT_EQ(Menu().CurrentScreenName(), ScreenNames::ANIMATIONS_SELECTION_SCREEN);
  EXPECT_TRUE(isChosen("WIN"));
}

TEST_F(EarlierGarage, KnowsWhichMovesTheRobotHas) {
  using Moves = AnimationsSelectionScreen;
  struct {
    std::vector<eCustomRobotAnimTypes> empty;
    bool hasHeavy, hasSpecial, hasAll;
  } const cases[] = {{{}, true, true, true},
                     {{HEAVY_MOVE_1}, true, true, true},
                     {{SPECIAL_MOVE_3}, true, false, true},
                     {{HEAVY_MOVE_5}, false, true, false},
                     {{WIN}, true, true, false}};
  for (const auto& [empty, hasHeavy, hasSpecial, hasAll] : cases) {
    MainController::m_objCustomRobotData = std::make_shared<CustomRobotData>();
    EXPECT_FALSE(Moves::IsUserHasEquipedAnyAnim());
    auto& moves = MainController::m_objCustomRobotData->m_custom_robot_anim_info;
    moves.fill("ruvuzod");
    for (const auto type : empty) moves[static_cast<size_t>(type)].clear();
    SCOPED_TRACE(empty.empty() ? "" : NameOf(empty.front()));
    EXPECT_EQ(Moves::IsSpecificAnimSelected(HEAVY_MOVE_5), hasHeavy);
    EXPECT_EQ(Moves::AllHeavyMovesSelected(), hasHeavy);
    EXPECT_EQ(Moves::AllSpecialMovesSelected(), hasSpecial);
    EXPECT_EQ(Moves::AllAnimationsSelected(), hasAll);
    EXPECT_TRUE(Moves::IsUserHasEquipedAnyAnim());
  }
}

}  // namespace
