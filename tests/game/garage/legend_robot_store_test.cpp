#include "device/native_library.h"
#include "game/garage/legend/legend_robot_offer.h"
#include "game/garage/legend/legend_robot_selection_screen_ugui.h"
#include "game/garage/upper_garage.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/shortfall.h"
#include "game/robots/legend_robot_records.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "tests/game/home/home_test.h"

namespace {

using enum eLeague;
using Store = LegendRobotSelectionScreen_UGUI;

/// A player with vantor in bronze, who looks at hexley.
class LegendRobotStore : public HomeTest {
 protected:
  void SetUp() override {
    HomeTest::SetUp();
    Robots().AddRobotInOwnedList("vantor", BRONZE);
    Player().SetPlayerRobotName("vantor");
    Menu().ShowScreen(ScreenNames::LEGEND_ROBOT_SELECTION_SCREEN, true);
    Frame(2);
  }
  static Object& Screen() { return *Menu().Screen<Store>()->object; }
  static bool Shows(const char* name) { return Screen().Need(name).IsActive(); }
  static void Tap(const char* name) {
    ASSERT_TRUE(Shows(name)) << name;
    Screen().Need<Control>(name).Tap();
    Frame();
  }
  static void Choose(const char* robot, const char* league = "league_0") {
    Tap(league);
    Screen().Need(robot).Need<Control>("container_bg").Tap();
    Frame();
  }
  static COwnedRobotsInfo& Robots() { return COwnedRobotsInfo::Instance(); }
  static UserData& Player() { return UserData::Instance(); }
  static const GameCurrency& PriceOf(const char* robot, eLeague league) {
    return CRobotsInfo::Instance().GetRobotInfo(robot, league)->m_objCost;
  }
  static std::string InRing() { return MainController::m_objCustomRobot->GetRobotTransform()->Name(); }
};

TEST_F(LegendRobotStore, SellsAndEquipsARobotForWhatItCosts) {
  Shortfall::OpenMinistore = [](eStoreType currency, int shortfall, const std::string&, const std::string&) {
    return currency == eStoreType::COIN && shortfall == 1;
  };
  const int price = PriceOf("hexley", BRONZE).Coins();
  Player().m_objBalance.SetCoins(price - 1);
  Choose("hexley");
  Tap("m_btnSilverBuy");
  EXPECT_FALSE(Robots().IsRobotOwned("hexley"));
  EXPECT_FALSE(PopupMessageScreen::m_bIsPopUpActive()) << "the small store sells the one coin";

  Player().m_objBalance.SetCoins(price);
  const int cash = Player().m_objBalance.Cash();
  Tap("m_btnSilverBuy");
  EXPECT_EQ(Player().m_objBalance.Coins(), 0);
  EXPECT_EQ(Player().m_objBalance.Cash(), cash);
  EXPECT_EQ(Player().PlayerRobotName(), "hexley");
  EXPECT_EQ(std::string(LegendRobotRecords::LastEquippedLegendRobot), "hexley");
  EXPECT_TRUE(Shows("owned"));
  EXPECT_FALSE(Shows("m_transPricingSection"));
}

TEST_F(LegendRobotStore, BringsAnOwnRobotToTheBeginningOfAHigherLeague) {
  Robots().UpgradeRobotToStage("vantor", 5);
  Player().m_objBalance.SetCash(100000);
  Choose("vantor", "league_2");
  Tap("m_btnGoldBuy");
  const auto robot = Robots().GetOwnedRobotInfo("vantor");
  EXPECT_EQ(std::pair(robot->m_eCurrLeague, robot->m_iUpgradeStage), std::pair(GOLD, 0));
  EXPECT_LT(Player().m_objBalance.Cash(), 100000);
}

TEST_F(LegendRobotStore, SellsNoStageThatIsOnItsWay) {
  const auto price = [] { return LegendRobotOffer::Find("vantor", SILVER)->price.Coins(); };
  Robots().UpgradeRobotToStage("vantor", 6);
  const int withStage = price();
  Robots().UpgradeRobot("vantor", 3600);
  const int afterPayment = price();
  Robots().FullUpgradeRobot("vantor");
  EXPECT_LT(afterPayment, withStage);
  EXPECT_EQ(afterPayment, price());
}

TEST_F(LegendRobotStore, TakesAsManyShardsAsTheButtonShows) {
  Robots().AddRobotInOwnedList("zozav", BRONZE);
  GachaInventoryData::Instance().AddGachaCard({.cardType = eCardType::Shards, .qty = 5000});
  Choose("zozav", "league_1");
  const std::string shown = Screen().Need<Button>("m_btnShardsBuy").Text();
  Tap("m_btnShardsBuy");
  const int paid = 5000 - GachaInventoryData::Instance().GetGachaCardInfo(eCardType::Shards)->qty;
  EXPECT_GT(paid, 0);
  EXPECT_NE(shown.find(std::to_string(paid)), shown.npos) << shown;
  EXPECT_EQ(Robots().GetOwnedRobotInfo("zozav")->m_eCurrLeague, SILVER);
}

TEST_F(LegendRobotStore, LetsNobodyLeaveWithARobotThatHeOnlyLookedAt) {
  Choose("hexley");
  EXPECT_EQ(InRing(), "hexley");
  Menu().HandleBackKey();
  Frame();
  Press("no_button");
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::LEGEND_ROBOT_SELECTION_SCREEN);
  Menu().HandleBackKey();
  Frame();
  Press("yes_button");
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::NEW_OWNED_ROBOT_SCREEN);
  EXPECT_EQ(InRing(), "vantor");
}

TEST_F(LegendRobotStore, EquipsTheRobotThatWasPaidForNotTheOneInTheRing) {
  Robots().AddRobotInOwnedList("harrowgate", GOLD);
  CRobotsInfo::Instance().m_dictRobots[CRobot::Key("harrowgate", GOLD)].m_sInAppId = "lrobot_harrowgate";
  Choose("hexley");
  UpperGarage::LegendRobotPurchasedEvent("lrobot_harrowgate");
  EXPECT_EQ(Player().PlayerRobotName(), "harrowgate");
  EXPECT_EQ(InRing(), "harrowgate");
}

}  // namespace
