#include "device/native_library.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/label.h"
#include "game/career/tournament.h"
#include "game/career/upper_offers.h"
#include "game/garage/upgrade/new_upgrade_screen_ugui.h"
#include "game/menu/popup_type.h"
#include "game/profile/achievement.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/screen_return.h"
#include "tests/engine/ui/double_tap.h"
#include "tests/game/home/home_test.h"

namespace {

using enum eTutorialStates;
constexpr auto kHead = eBodyPartType::HEAD;

/// A player with two robots built from hexley's parts. The one in slot 1 is selected; it has the copies with index 1.
class UpgradeScreen : public HomeTest {
 protected:
  void SetUp() override {
    HomeTest::SetUp();
    for (const int slot : {0, 1}) {
      auto robot = std::make_shared<CustomRobotData>();
      robot->m_custom_robot_slot = slot;
      robot->m_custom_robot_part_info.fill("hexley");
      robot->m_custom_robot_part_index.fill(slot);
      for (int part = 0; part < 6; ++part) {
        Parts().AddPartInOwnedList("hexley", static_cast<eBodyPartType>(part), eLeague::BRONZE, eElement::NONE);
      }
      CustomRobotHandler::Instance().SaveCustomRobot(robot);
      UserData::Instance().SetPlayerRobotName(robot->CustomRobotName());
    }
    Purse().SetCoins(100000);
    Purse().SetCash(1000);
  }
  static COwnedPartsInfo& Parts() { return COwnedPartsInfo::Instance(); }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
  static int Stage(int copy = 1) { return Parts().GetPartUpgradeCount("hexley", kHead, copy); }
  static void Open() {
    Menu().ShowScreen(ScreenNames::UPGRADE_NEW, true);
    Frame(2);
  }
  static NewUpgradeScreen_UGUI& Screen() { return *Menu().Screen<NewUpgradeScreen_UGUI>(); }
  static Control& Find(const char* name) { return Screen().object->Need<Control>(name); }
  static void Tap(const char* name) {
    ASSERT_TRUE(Find(name).object->IsActive()) << name;
    Find(name).Tap();
    Frame();
  }
};

TEST_F(UpgradeScreen, ThePlayerPaysForTheSelectedRobotAndNotForOneLeftUnfinished) {
  MainController::m_objCustomRobotData = CustomRobotHandler::Instance().GetCustomRobotInfo(0);
  Open();
  Tap("gold_upgrade");
  EXPECT_EQ(Stage(0), 0);
  EXPECT_EQ(Stage(1), 1);
  Find("torso").Tap();
  Tap("gold_upgrade");
  EXPECT_EQ(Parts().GetPartUpgradeCount("hexley", eBodyPartType::TORSO, 1), 1);
}

TEST_F(UpgradeScreen, DeliversWhatWasBought) {
  Open();
  Seconds(1);
  TapTwice("silver_upgrade");
  EXPECT_EQ(Stage(), 0) << "a double tap pays for the delivery, too";
  Menu().ShowScreen(ScreenNames::TITLE, true);
  Parts().UpdatePartDeliveryTime("hexley", kHead, 1, Globals::GetDateTime().Ticks() - 1);
  Open();
  EXPECT_EQ(Stage(), 1);

  UpperOffers::IsVideoAvailable = [](const std::string&) { return true; };
  Tournament::Instance().EnterTier(1);
  Tap("silver_upgrade");
  Parts().UpdatePartDeliveryTime("hexley", kHead, 1, Globals::GetDateTime().AddSeconds(50).Ticks());
  Frame();
  EXPECT_EQ(Stage(), 1);
  Tap("PlayVideoBtn");
  Find("torso").Tap();                            // the video pays for the part that it was watched for
  Screen().object->Call("AddFreeUpgradeReward");  // a minute, says the table
  Frame();
  EXPECT_EQ(Stage(), 2);

  Parts().UpgradePartToStage("hexley", kHead, 1, 6);
  Parts().UpgradePart("hexley", kHead, 1, 60);
  Parts().UpdatePartDeliveryTime("hexley", kHead, 1, Globals::GetDateTime().Ticks() - 1);
  Frame();
  EXPECT_TRUE(Achievement::Instance().isAchieved(eAchievement::Achievement71)) << "also for who has waited";
}

TEST_F(UpgradeScreen, NamesTheAbilityOfAStockRobotAlsoWhenTheLastStageCameElsewhere) {
  COwnedRobotsInfo& robots = COwnedRobotsInfo::Instance();
  robots.AddRobotInOwnedList("vantor", eLeague::BRONZE);
  UserData::Instance().SetPlayerRobotName("vantor");
  robots.UpgradeRobotToStage("vantor", kLastStage);
  Open();
  const std::string text = Screen().object->Need<Label>("transform_text").Text();
  EXPECT_NE(text.find('\n'), text.npos) << text;
}

TEST_F(UpgradeScreen, ReportsPurchases) {
  const auto events = [](const std::string& name) {
    std::string found;
    for (const auto& call : NativeLibrary::Calls()) {
      if (call.operation == "_SendEvent" && call.arguments[0] == name) found += call.arguments[1] + "\n";
    }
    return found;
  };
  Open();
  Tap("gold_upgrade");
  const int rank = UserData::Instance().m_objSelectedRobot->MyAPS().Rank();
  EXPECT_EQ(events("Upgrade"),
            fmt::format("HEAD;R1_Fight_0;Custom_1;{};Stage_1;1;BRONZE;1;HEAD;title_screen;sink\n", rank));
  const int part = Parts().GetPartAPS("hexley", kHead, 1).Rank();
  const std::string paid = fmt::format(
      "UPGRADE;;;;part_head;legend_hexley;BRONZE_{};playerbot_1;stage0_{};Upgrade;1;;;;1;Sink;3;1;999;-1;-1;"
      "Region1;0;NPU;;;\n",
      part, rank);
  EXPECT_TRUE(events("Wallet").ends_with(paid)) << events("Wallet");
}

TEST_F(UpgradeScreen, AsksForAnElementBeforeItTakesAnything) {
  for (int league = 0; league < 3; ++league) Parts().TransformPart("hexley", kHead, 1, eElement::NONE);
  Parts().FullUpgradePart("hexley", kHead, 1);
  Globals::UNLOCK_ELEMENTAL_PART_TIER = 0;
  Open();
  EXPECT_TRUE(Find("m_btnFireThumb").object->IsActive());
  Menu().HandleBackKey();
  Seconds(0.5f);
  const int coins = Purse().Coins();
  Tap("silver_transform");
  EXPECT_EQ(Purse().Coins(), coins);
  Tap("m_btnIceThumb");
  Seconds(0.5f);
  Tap("silver_transform");
  EXPECT_LT(Purse().Coins(), coins);
  EXPECT_EQ(Parts().GetPartInfo("hexley", kHead)->m_lOwnedPartUpgradesInfo[1].m_eElement, eElement::ICE);
}

TEST_F(UpgradeScreen, SellsNoStageToADoubleTapOnATransformForCores) {
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("zozav", eLeague::BRONZE);
  COwnedRobotsInfo::Instance().FullUpgradeRobot("zozav");
  UserData::Instance().SetPlayerRobotName("zozav");
  GachaCard cores;
  cores.cardType = eCardType::Shards;
  cores.qty = 100;
  GachaInventoryData::Instance().AddGachaCard(cores);
  Open();
  Seconds(1);
  TapTwice("btnSilverCore");
  EXPECT_EQ(COwnedRobotsInfo::Instance().GetOwnedRobotInfo("zozav")->m_eCurrLeague, eLeague::SILVER);
  EXPECT_EQ(Stage(), 0);
}

TEST_F(UpgradeScreen, TellsOfAnAbilityAlsoAfterAChallenge) {
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("vantor", eLeague::BRONZE);
  COwnedRobotsInfo::Instance().FullUpgradeRobot("vantor");
  UserData::Instance().SetPlayerRobotName("vantor");
  UserData::Instance().m_objSelectedRobot->m_eRobotAbility = eRobotAbility::None;  // for the challenge
  Open();
  EXPECT_TRUE(Globals::Contains(Screen().object->Need<Label>("transform_text").Text(), "40%"));
}

TEST_F(UpgradeScreen, LeadsThroughTheFirstUpgradeEvenWhenThePlayerLeavesAtEachStep) {
  Purse().SetCoins(0);
  Purse().SetCash(0);
  Globals::CurrTutorialState = UPGRADE_INTRO;
  Globals::LastScreenInfo::m_ScreenNameNavigateFrom = ScreenNames::REWARD;
  const std::tuple<const char*, eTutorialStates> steps[] = {{"m_transOverlayBg", UPGRADE_CRITICAL},
                                                            {"m_transOverlayBg", UPGRADE_CRITICAL_FREE_CASH},
                                                            {"silver_upgrade", UPGRADE_SKIP_WAIT_TIME},
                                                            {"gold_skip", UPGRADE_SPECIAL_MOVE_INFO},
                                                            {"m_transOverlayBg", UPGRADE_MAP_PROGRESSION}};
  for (const auto& [button, next] : steps) {
    Open();
    Open();  // once more, as after a restart
    Tap(button);
    EXPECT_EQ(eTutorialStates(Globals::CurrTutorialState), next);
  }
  EXPECT_EQ(Stage(), 1);
  EXPECT_EQ(Purse().Coins() + Purse().Cash(), 0) << "the gift was just what it took";
  Menu().HandleBackKey();
  EXPECT_EQ(eTutorialStates(Globals::CurrTutorialState), UPGRADE_FTUE_END);
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::NEW_OWNED_ROBOT_SCREEN);
}

TEST_F(UpgradeScreen, KeepsTheFirstUpgradeOfAStockRobotThroughARestart) {
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("vantor", eLeague::BRONZE);
  UserData::Instance().SetPlayerRobotName("vantor");
  Globals::CurrTutorialState = UPGRADE_CRITICAL_FREE_CASH;
  Open();
  Tap("silver_upgrade");
  COwnedRobotsInfo::ReInit();
  Open();
  EXPECT_EQ(eTutorialStates(Globals::CurrTutorialState), UPGRADE_SKIP_WAIT_TIME);
  Tap("gold_skip");
  EXPECT_EQ(COwnedRobotsInfo::Instance().GetOwnedRobotInfo("vantor")->m_iUpgradeStage, 1);
}

TEST_F(UpgradeScreen, TheTutorialSellsNoSecondStage) {
  for (const auto& [state, stage] : {std::pair(UPGRADE_SKIP_WAIT_TIME, 1), {UPGRADE_CRITICAL_FREE_CASH, 7}}) {
    Globals::CurrTutorialState = state;
    Parts().UpgradePartToStage("hexley", kHead, 1, stage);
    Open();
    EXPECT_EQ(eTutorialStates(Globals::CurrTutorialState), UPGRADE_SPECIAL_MOVE_INFO) << stage;
  }
}

TEST_F(UpgradeScreen, ThePopupBeforeAFightNeedsAChoice) {
  const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
  robot->m_UpgradeBonusLeague = eLeague::GOLD;
  const auto find = [](const char* name) -> Control& {
    return Menu().GetPopupObject(ePopupType::FULL_UPGRADE_BYOR_POPUP)->Need<Control>(name);
  };
  Menu().ShowCustomPopUp(ePopupType::FULL_UPGRADE_BYOR_POPUP);
  EXPECT_FALSE(find("fight_button").IsInteractable());
  find("increased_hp_toggle_button").Tap();
  find("increased_sp_damage_toggle_button").Tap();
  EXPECT_EQ(robot->m_eRobotAbility, eRobotAbility::None) << "he may still go back";
  find("fight_button").Tap();
  EXPECT_EQ(robot->m_eRobotAbility, eRobotAbility::Custom_Increased_SP_Damage);
}

}  // namespace
