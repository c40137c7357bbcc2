#include "device/native_library.h"
#include "game/career/tournament.h"
#include "game/career/upper_offers.h"
#include "game/garage/moves/animations_selection_screen_ugui.h"
#include "game/loading/logo_video.h"
#include "game/robots/custom_robot_data.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/globals.h"
#include "game/state/purse/owned_anims.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "tests/game/home/home_test.h"

namespace {

using enum eCustomRobotAnimTypes;

/// A player with a built robot that has kordath's intro, on the moves screen.
class MovesScreen : public HomeTest {
 protected:
  void SetUp() override {
    HomeTest::SetUp();
    const auto robot = std::make_shared<CustomRobotData>();
    for (size_t part = 0; part < CustomRobotData::kParts; ++part) {
      robot->m_custom_robot_part_info[part] = "vantor";
      robot->m_custom_robot_part_index[part] = COwnedPartsInfo::Instance().AddPartInOwnedList(
          "vantor", static_cast<eBodyPartType>(part), eLeague::BRONZE, eElement::NONE);
    }
    robot->m_custom_robot_anim_info.fill("ruvuzod");
    robot->m_custom_robot_anim_info[0] = "kordath";
    OwnedAnims::Instance().AddAnimInOwnedList(INTRO, "kordath", 1);
    OwnedAnims::Instance().EquipAnim(INTRO, "kordath");
    CustomRobotHandler::Instance().SaveCustomRobot(robot);
    UserData::Instance().SetPlayerRobotName(robot->CustomRobotName());
    Globals::bIsMovesTutorialActive = false;
    Menu().ShowScreen(ScreenNames::ANIMATIONS_SELECTION_SCREEN, true);
    Frame(2);
  }
  static Object& Screen() { return *Menu().Screen<AnimationsSelectionScreen_UGUI>()->object; }
  static void Tap(Object& parent, const char* name) {
    Object& object = parent.Need(name);
    ASSERT_TRUE(object.IsActive()) << name;
    object.Need<Control>().Tap();
    Frame();
  }
  static std::string Saved(eCustomRobotAnimTypes type) {
    return CustomRobotHandler::Instance().GetCustomRobotInfo(0)->m_custom_robot_anim_info[static_cast<size_t>(type)];
  }
  /// The player's copies, and those that a robot uses.
  static std::pair<int, int> Copies(eCustomRobotAnimTypes type, const char* move) {
    OwnedAnims::Instance().Initialize();  // as the save has them
    const OwnedAnimData* owned = OwnedAnims::Instance().GetOwnedAnim(move, type);
    return owned ? std::pair(owned->m_iTotalCnt, owned->m_iUsedCnt) : std::pair(0, 0);
  }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
};

TEST_F(MovesScreen, SellsAMoveAndFreesTheOldOne) {
  Purse().SetCoins(3000);
  Tap(Screen().Need("0_hexley"), "buy_btn");
  EXPECT_TRUE(Screen().Need("m_transPricingSection").IsActive());
  Tap(Screen(), "m_objBuyCoinsBtn");
  EXPECT_EQ(Purse().Coins(), 0);
  EXPECT_EQ(Saved(INTRO), "hexley");
  EXPECT_EQ(Copies(INTRO, "hexley"), std::pair(1, 1));
  EXPECT_EQ(Copies(INTRO, "kordath"), std::pair(1, 0));
  std::string events;
  for (const auto& call : NativeLibrary::Calls()) {
    if (call.operation == "_SendEvent" && call.arguments[0] == "Custom_Moves") events += call.arguments[1];
  }
  EXPECT_TRUE(events.starts_with("Move_Buy;R1_Fight_0;Custom_0;")) << events;
  EXPECT_TRUE(events.ends_with(";BASIC;INTRO;hexley;;;;Sink")) << events;

  Tap(Screen().Need("0_kordath"), "equip_btn");
  EXPECT_EQ(Saved(INTRO), "kordath");
  EXPECT_EQ(Copies(INTRO, "hexley"), std::pair(1, 0));
}

TEST_F(MovesScreen, SellsNothingToThePoor) {
  Purse().SetCash(4);
  Tap(Screen().Need("0_hexley"), "buy_btn");
  Tap(Screen(), "m_objBuyCashBtn");
  EXPECT_EQ(Purse().Cash(), 4);
  EXPECT_EQ(Saved(INTRO), "kordath");
  EXPECT_EQ(Copies(INTRO, "hexley"), std::pair(0, 0));
}

TEST_F(MovesScreen, TakesTheRobotsMoveOutToShowAnother) {
  Screen().Need<Control>("0_kordath").Tap();
  EXPECT_EQ(Saved(INTRO), "kordath") << "it is the robot's own";
  Screen().Need<Control>("0_hexley").Tap();
  EXPECT_EQ(Saved(INTRO), "ruvuzod");
  EXPECT_EQ(Copies(INTRO, "kordath"), std::pair(1, 0));
}

TEST_F(MovesScreen, ShowsCommonMovesOfTheRobotAtOnce) {
  EXPECT_FALSE(MainController::m_objCustomRobot->IsAnimating());
  Tap(Screen(), "WIN");
  EXPECT_TRUE(MainController::m_objCustomRobot->IsAnimating());
}

TEST_F(MovesScreen, KeepsAMoveThatTheCatalogueLacks) {
  constexpr const char* kKey = "CUSTOM_ROBOT_0";
  std::string robot = CustomPlayerPref::GetString(kKey);
  const size_t end = robot.rfind("|||"), last = robot.rfind(',', end) + 1;
  CustomPlayerPref::SetString(kKey, robot.replace(last, end - last, "QQ"), true);
  UserData::Instance().SetPlayerRobotName("custom_robot_1_0");
  Menu().ShowScreen(ScreenNames::ANIMATIONS_SELECTION_SCREEN, true);
  Screen().Need<Control>("0_hexley").Tap();
  EXPECT_EQ(Saved(INTRO), "ruvuzod");
  EXPECT_NE(CustomPlayerPref::GetString(kKey).find(",QQ|||"), std::string::npos);
}

TEST_F(MovesScreen, GivesAllSpecialSlotsTheSameMove) {
  Purse().SetCoins(8000);
  Tap(Screen(), "SPECIAL_MOVE_1");
  Tap(Screen().Need("1_vantor"), "buy_btn");
  Tap(Screen(), "m_objBuyCoinsBtn");
  for (const auto type : {SPECIAL_MOVE_1, SPECIAL_MOVE_2, SPECIAL_MOVE_3}) EXPECT_EQ(Saved(type), "vantor");
  EXPECT_EQ(Copies(SPECIAL_MOVE_1, "vantor"), std::pair(1, 1));
}

TEST_F(MovesScreen, AVideoPaysForTheMoveThatItWasWatchedFor) {
  UpperOffers::IsVideoAvailable = [](const std::string&) { return true; };
  Tournament::Instance().EnterTier(1);
  Globals::AdMonitization_Silver = 3000;
  Tap(Screen().Need("0_hexley"), "buy_btn");
  EXPECT_FALSE(Screen().Need("m_objPlayVideoBtn").IsActive()) << "it costs too much cash";
  Tap(Screen(), "m_objStoreCloseBtn");
  LogoVideo::ReadAdMonitizationCurrencyValues();  // the game's own limits, as after each start
  Tap(Screen().Need("0_hexley"), "buy_btn");
  Tap(Screen(), "m_objPlayVideoBtn");
  Tap(Screen(), "WIN");
  Screen().Call("AddFreeMoveReward");
  Screen().Call("AddFreeMoveReward");
  EXPECT_EQ(Saved(INTRO), "hexley");
  EXPECT_EQ(Saved(WIN), "ruvuzod");
  EXPECT_EQ(Copies(INTRO, "hexley"), std::pair(1, 1));
}

TEST_F(MovesScreen, AMoveWonWithAVideoIsTheChosenOne) {
  UpperOffers::IsVideoAvailable = [](const std::string&) { return true; };
  Tournament::Instance().EnterTier(1);
  LogoVideo::ReadAdMonitizationCurrencyValues();
  Tap(Screen().Need("0_hexley"), "buy_btn");
  Tap(Screen(), "m_objPlayVideoBtn");
  Screen().Call("AddFreeMoveReward");
  Screen().Need<Control>("0_kordath").Tap();
  EXPECT_TRUE(MainController::m_objCustomRobot->IsAnimating()) << "the old one can be looked at";
}

TEST_F(MovesScreen, IsNotForStockRobots) {
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("hexley", eLeague::BRONZE);
  UserData::Instance().SetPlayerRobotName("hexley");
  Menu().ShowScreen(ScreenNames::ANIMATIONS_SELECTION_SCREEN, true);
  Frame(2);
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::NEW_OWNED_ROBOT_SCREEN);
}

}  // namespace
