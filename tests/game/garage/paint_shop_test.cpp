#include "device/native_library.h"
#include "game/career/tournament.h"
#include "game/career/upper_offers.h"
#include "game/garage/paint/paint_price.h"
#include "game/garage/paint/paint_shop_screen_ugui.h"
#include "game/robots/color_pack_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals.h"
#include "game/state/purse/user_data.h"
#include "tests/game/home/home_test.h"

namespace {

using enum COLOR_PACK_ID;

TEST(PaintPrice, IsInCoinsWhereThePackHasSuchAPrice) {
  struct Case {
    int coins, cash;
    std::optional<MoneyPrice> price;
  };
  const Case cases[] = {{1500, 3, MoneyPrice{false, 1500}},
                        {0, 3, MoneyPrice{true, 3}},  // the list shows cash, so it takes cash
                        {-1, 3, MoneyPrice{true, 3}},
                        {0, 0, MoneyPrice{false, 0}},
                        {-1, 0, {}}};
  for (const auto& [coins, cash, wanted] : cases) {
    ColorPack pack;
    pack.m_objPriceInCoins = coins;
    pack.m_objPriceInCash = cash;
    const std::optional<MoneyPrice> price = PaintPrice::Of(pack);
    ASSERT_EQ(price.has_value(), wanted.has_value()) << coins << " " << cash;
    if (price) EXPECT_EQ(std::pair(price->isCash, price->amount), std::pair(wanted->isCash, wanted->amount));
  }
}

/// A player with vantor, in the paint shop.
class PaintShop : public HomeTest {
 protected:
  void SetUp() override {
    HomeTest::SetUp();
    for (const char* robot : {"hexley", "vantor"}) {
      COwnedRobotsInfo::Instance().AddRobotInOwnedList(robot, eLeague::BRONZE);
      UserData::Instance().SetPlayerRobotName(robot);
    }
    Globals::bIsPaintShopTutorialActive = false;
    Open();
  }
  static void Open() {
    Menu().ShowScreen(ScreenNames::PAINT_SHOP_SCREEN, true);
    Frame(2);
  }
  static Object& Screen() { return *Menu().Screen<PaintShopScreen_UGUI>()->object; }
  static void Tap(Object& parent, const char* name) {
    Object& object = parent.Need(name);
    ASSERT_TRUE(object.IsActive()) << name;
    object.Need<Control>().Tap();
    Frame();
  }
  static void Tap(COLOR_PACK_ID pack, const char* name) { Tap(Screen().Need(NameOf(pack)), name); }
  /// As the save has them, also for robots that aren't selected.
  static RobotColorPackInfo Saved(const char* robot = "vantor") {
    RobotColorPackInfo paint(robot);
    paint.ReadDataFromPrefs();
    return paint;
  }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
  static int Price() { return ColorPackInfo::Instance().m_forStockRobots.coins; }
};

TEST_F(PaintShop, SellsAPackForThisRobotAlone) {
  Purse().SetCoins(Price());
  Tap(Screen(), "SECOND_COLOR");
  Tap(COMMON_COLOR_PACK_2, "color3");
  Tap(COMMON_COLOR_PACK_2, "price");
  Tap(Screen(), "m_objBuyCoinsBtn");
  EXPECT_EQ(Purse().Coins(), 0);
  EXPECT_EQ(Saved().GetSecondColorProperties().m_objColorPackId, COMMON_COLOR_PACK_2);
  EXPECT_EQ(Saved().GetSecondColorProperties().m_objColorIndex, 3);
  EXPECT_TRUE(Saved().IsColorPackPurchased(COMMON_COLOR_PACK_2));
  EXPECT_FALSE(Saved("hexley").IsColorPackPurchased(COMMON_COLOR_PACK_2));
  EXPECT_FALSE(Screen().Need(NameOf(COMMON_COLOR_PACK_2)).Need("price").IsActive());
  std::string events;
  for (const auto& call : NativeLibrary::Calls()) {
    if (call.operation == "_SendEvent" && call.arguments[0] == "PaintShop") events += call.arguments[1];
  }
  EXPECT_EQ(events, "vantor;Body;METALLIC;COMMON_COLOR_PACK_2;;;;;;;Sink");

  Menu().HandleBackKey();
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::NEW_OWNED_ROBOT_SCREEN) << "nothing is left to ask";
}

TEST_F(PaintShop, TakesNothingForAnotherPackThanTheOneOnOffer) {
  Purse().SetCoins(Price() * 2);
  Tap(COMMON_COLOR_PACK_1, "color1");
  Tap(COMMON_COLOR_PACK_1, "price");
  Tap(COMMON_COLOR_PACK_2, "color1");
  EXPECT_FALSE(Screen().Need("m_transBuySection").IsActive());
  Screen().Need<Button>("m_objBuyCoinsBtn").Tap();
  EXPECT_EQ(Purse().Coins(), Price() * 2);
}

TEST_F(PaintShop, SellsNothingToThePoor) {
  Purse().SetCoins(Price() - 1);
  Tap(COMMON_COLOR_PACK_1, "color1");
  Tap(COMMON_COLOR_PACK_1, "price");
  Tap(Screen(), "m_objBuyCoinsBtn");
  EXPECT_EQ(Purse().Coins(), Price() - 1);
  EXPECT_FALSE(Saved().IsColorPackPurchased(COMMON_COLOR_PACK_1));
  EXPECT_TRUE(Screen().Need("m_transBuySection").IsActive());
}

TEST_F(PaintShop, DropsColorsThatWereOnlyTriedOn) {
  UserData::Instance().m_objSelectedRobot->m_objRobotColorPackInfo.AddColorPackToOwnedList(COMMON_COLOR_PACK_3);
  Tap(COMMON_COLOR_PACK_3, "color2");
  Tap(COMMON_COLOR_PACK_1, "color1");
  Menu().HandleBackKey();
  Frame();
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::PAINT_SHOP_SCREEN) << "he is asked first";
  Press("no_button");
  Menu().HandleBackKey();
  Frame();
  Press("yes_button");
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::NEW_OWNED_ROBOT_SCREEN);

  Open();
  Tap(COMMON_COLOR_PACK_1, "color1");
  Menu().ShowScreen(ScreenNames::TITLE, true);  // past the question, as by the top bar
  const SelectedColorInfo& worn =
      UserData::Instance().m_objSelectedRobot->m_objRobotColorPackInfo.GetMainColorProperties();
  EXPECT_EQ(worn.m_objColorPackId, COMMON_COLOR_PACK_3);
  EXPECT_EQ(worn.m_objColorIndex, 2);
  Open();
  EXPECT_EQ(worn.m_objColorPackId, COMMON_COLOR_PACK_1) << "he may have gone for the money";
}

TEST_F(PaintShop, KeepsTheFinishOfATrialWhileThePlayerGoesForTheMoney) {
  const auto finish = [] { return UserData::Instance().m_objSelectedRobot->m_objRobotColorPackInfo.SelectedTexture(); };
  Tap(Screen(), "MATTE");
  Tap(COMMON_COLOR_PACK_1, "color1");
  Menu().ShowScreen(ScreenNames::TITLE, true);
  EXPECT_EQ(finish(), eTextureType::METALLIC) << "the robot has no paint yet";
  Open();
  EXPECT_EQ(finish(), eTextureType::MATTE);
}

TEST_F(PaintShop, AVideoPaysForThePackThatItWasWatchedFor) {
  UpperOffers::IsVideoAvailable = [](const std::string&) { return true; };
  Globals::AdMonitization_Silver = Price();
  Tournament::Instance().EnterTier(1);
  Tap(COMMON_COLOR_PACK_1, "color1");
  Tap(COMMON_COLOR_PACK_1, "price");
  Tap(Screen(), "m_objPlayVideoBtn");
  Tap(COMMON_COLOR_PACK_2, "color1");
  Screen().Call("AddFreePaintReward");
  Screen().Call("AddFreePaintReward");
  EXPECT_TRUE(Saved().IsColorPackPurchased(COMMON_COLOR_PACK_1));
  EXPECT_FALSE(Saved().IsColorPackPurchased(COMMON_COLOR_PACK_2));
  EXPECT_EQ(Saved().GetMainColorProperties().m_objColorPackId, DEFAULT_COLOR) << "he had another on by then";
}

}  // namespace
