#include "device/attribution.h"
#include "engine/app/input_events.h"
#include "engine/render/picture.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/garage/duplicates/robot_duplication_popup.h"
#include "game/garage/home/owned_robot_screen_ugui.h"
#include "game/garage/home/ugui_owned_robot_container.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/legend_robot_records.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/globals.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"
#include "game/state/utility_pictures.h"
#include "game/store/packs/starter_pack_data.h"
#include "tests/engine/ui/double_tap.h"
#include "tests/game/home/home_test.h"

namespace {

using enum eTutorialStates;

class GarageHome : public HomeTest {
 protected:
  void SetUp() override {
    HomeTest::SetUp();
    COwnedRobotsInfo::Instance().AddRobotInOwnedList("kordath", eLeague::BRONZE);
    UserData::Instance().SetPlayerRobotName("kordath");
  }
  static void Build(int slot, const char* head) {
    auto robot = std::make_shared<CustomRobotData>();
    robot->m_custom_robot_slot = slot;
    robot->m_custom_robot_display_name = "Bolt";
    robot->m_custom_robot_part_info.fill("hexley");
    robot->m_custom_robot_part_info[0] = head;
    CustomRobotHandler::Instance().SaveCustomRobot(robot);
  }
  static void Open() {
    Menu().ShowScreen(ScreenNames::NEW_OWNED_ROBOT_SCREEN, true);
    Frame(2);
  }
  static Object& Screen() { return *Menu().Screen<OwnedRobotScreen_UGUI>()->object; }
  static ScrollList& Roster() { return Screen().Need<ScrollList>("OwnedRobotScrollView"); }
  static Object& Tile(const std::string& robot) { return Roster().object->Need<Object>("Container_" + robot); }
  static void Equip(const std::string& robot) {
    Tile(robot).Need<Button>("ContainerBtn").Tap();
    Frame();
  }
  static bool IsMarked(const std::string& robot) { return Tile(robot).Need<Toggle>("SelectionImg").IsOn(); }
  static std::string Equipped() { return UserData::Instance().PlayerRobotName(); }
  static eTutorialStates State() { return Globals::CurrTutorialState; }
};

TEST_F(GarageHome, ATapEquipsARobot) {
  Open();
  EXPECT_EQ(Roster().Count(), 6);
  for (const int slot : {2, 0}) Build(slot, "hexley");
  Open();
  EXPECT_EQ(Roster().Count(), 6);
  EXPECT_LT(Roster().IndexOf(&Tile("customrobot_0")), Roster().IndexOf(&Tile("customrobot_2")));
  Equip("customrobot_2");
  EXPECT_EQ(Equipped(), "custom_robot_1_2");
  EXPECT_EQ(Globals::LastEquippedCustomRobot.operator std::string(), "custom_robot_1_2");
  EXPECT_EQ(Screen().Need<Label>("m_RobotName").Text(), "BOLT");
  EXPECT_TRUE(IsMarked("customrobot_2"));
  EXPECT_FALSE(IsMarked("kordath"));
  Equip("kordath");
  EXPECT_EQ(Equipped(), "kordath");
  EXPECT_EQ(LegendRobotRecords::LastEquippedLegendRobot.operator std::string(), "kordath");
}

TEST_F(GarageHome, ShowsTheLookWithWhichARobotComesFromThePaintShop) {
  Build(0, "hexley");
  UserData::Instance().SetPlayerRobotName("custom_robot_1_0");
  Utility::SaveRobotSnapshot(0, eSnapshotType::ICON, *Picture::Make(8, 8));
  Open();
  Utility::SaveRobotSnapshot(0, eSnapshotType::ICON, *Picture::Make(16, 16));
  Frame(15);
  EXPECT_EQ(Tile("customrobot_0").Need<Image>("Robot_Icon").GetPicture()->Width(), 16);
}

TEST_F(GarageHome, AnUnfinishedRobotStaysInTheGarage) {
  Build(0, "");
  UserData::Instance().SetPlayerRobotName("custom_robot_1_0");
  Open();
  Press("MapButton");
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::NEW_OWNED_ROBOT_SCREEN);
  Press("ok_button");
  Press("UpgradeButton");
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::NEW_OWNED_ROBOT_SCREEN);
}

TEST_F(GarageHome, LeadsThroughTheTutorialAlsoAfterRestarts) {
  Globals::BYORTutorialModeActive = true;
  const std::tuple<eTutorialStates, const char*, eTutorialStates> steps[] = {
      {NEWOWN_CREATE_ROBOT, "MapButton", MODESEL_FORCE_INTRO},
      {NEWOWN_EDIT_ROBOT, "m_btnInfo_off", NEWOWN_INFO_END},
      {NEWOWN_INFO_END, "m_btnInfo_on", NEWOWN_FIRST_CHAMP_FIGHT},
      {NEWOWN_FIRST_CHAMP_FIGHT, "MapButton", NEWOWN_NAVIGATE_MAP}};
  for (const auto& [state, button, next] : steps) {
    Globals::CurrTutorialState = state;
    Open();
    Open();
    ASSERT_TRUE(Screen().Need<Button>(button).object->IsActive()) << button;
    Frame(10);
    TapTwice(button);  // the notes would be closed unread
    if (next != NEWOWN_NAVIGATE_MAP) EXPECT_EQ(State(), next) << button;
  }
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::MODE_SELECTION_SCREEN);
  EXPECT_EQ(std::ranges::count(Attribution::Calls(),
                               "event af_tutorial_completion: af_success=true, "
                               "af_tutorial_id=TUTORIAL_END, af_content=TUTORIAL_END"),
            1);
}

TEST_F(GarageHome, AsksBeforeThePlayerLeavesTheTutorial) {
  Globals::BYORTutorialModeActive = true;
  Globals::CurrTutorialState = NEWOWN_FIRST_CHAMP_FIGHT;
  Open();
  Frame(10);
  EXPECT_TRUE(FindTapPoint("MapButton"));
  GameController::Instance().OnBackButtonClicked();
  Frame(10);
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::NEW_OWNED_ROBOT_SCREEN);
  EXPECT_TRUE(FindTapPoint("no_button"));
  EXPECT_FALSE(FindTapPoint("MapButton")) << "it lies behind the question";
}

TEST_F(GarageHome, SendsTheSaveWhenThePlayerLeavesOrIsAskedWhetherToQuit) {
  static int s_uploads = 0;
  UpperGame::UploadProgressionData = [] { ++s_uploads; };
  Open();
  EXPECT_EQ(s_uploads, 0);
  Menu().BackButtonPress();
  EXPECT_EQ(s_uploads, 1);
  ScreenCalls::AskWhetherToQuit();
  EXPECT_EQ(s_uploads, 2);
}

TEST_F(GarageHome, ListsTheRobotOfAStarterPackThatIsBoughtThere) {
  Open();
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("marrowick", eLeague::BRONZE);
  StarterPackData::Instance().OnSuccessPurchase();
  EXPECT_TRUE(Roster().object->FindDescendant("Container_marrowick"));
}

TEST_F(GarageHome, SaysWhatARobotThatCameTwiceWasWorth) {
  Globals::objDuplicateRoboInfo = {.m_sRobotName = "kordath",
                                   .m_iNextRank = 20,
                                   .m_iCurrentRank = 31,
                                   .m_eNextLeague = eLeague::BRONZE,
                                   .m_eCurrentLeague = eLeague::SILVER,
                                   .m_eElementType = eElement::ICE,
                                   .m_iElementQuantity = 12};
  for (const int coins : {0, 900}) {
    Globals::bIsRobotDuplicated = true;
    Globals::objDuplicateRoboInfo->m_iCoinsQty = coins;
    Menu().ShowCustomPopUp(ePopupType::ROBOT_DUPLICATION_POPUP);
    Object& popup = *Menu().Screen<RobotDuplicationPopUp>()->object;
    popup.Need<Button>("convert_btn").Tap();
    Object& page = popup.Need<Object>(coins > 0 ? "IAPSection" : "RewardSection");
    EXPECT_TRUE(page.IsActive());
    EXPECT_EQ(page.Need<Label>("module_value").Text(), coins > 0 ? "x\u00a0900" : "x\u00a012");
    Menu().HandleBackKey();
    EXPECT_FALSE(Globals::bIsRobotDuplicated || popup.IsActive() || Globals::isCustomPopUpActive);
  }
}

}  // namespace
