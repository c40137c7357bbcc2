// The popups that help out with money and energy, as a player finds them on the home screen and in the store.
#include "device/social_network.h"
#include "engine/ui/label.h"
#include "game/career/upper_offers.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/plugins/ads/qv_ad_mediation_manager.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/plugins/qv_country_util.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/globals.h"
#include "game/state/globals_prices.h"
#include "game/state/purse/user_data.h"
#include "game/store/screen/in_app_screen.h"
#include "game/utils/qv_player_pref.h"
#include "tests/game/home/home_test.h"

namespace {

class MoneyPopups : public HomeTest {
 protected:
  void SetUp() override {
    QVPlayerPref::SetString(QVCountryUtil::PREF_KEY_COUNTRY_CODE, "US");
    HomeTest::SetUp();
    QVAdMediationManager::Initialize(16);
    Frame(10);
    ASSERT_TRUE(Globals::IsBillingAvailable);
  }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
  static EnergyBattery& Energy() { return UserData::Instance().m_robotBattery; }
  static bool IsOpen(const char* popup) { return FindObject(popup); }
  static std::string Text(const char* label) {
    const Object* object = FindObject(label);
    return object ? object->Get<Label>()->Text() : "";
  }
  static void Spend(int units) { Energy().ConsumeBatteryLevelByValue(units, false); }
  static bool IsNothingOpen() {
    return !Globals::bIsCustomPopUpActive() && !PopupMessageScreen::m_bIsPopUpActive() &&
           Menu().CurrentPopUpType() == ePopupType::NONE;
  }
};

TEST_F(MoneyPopups, WhoIsJustShortOfCashBuysItAndGoesOn) {
  Purse().SetCash(1);
  Shortfall::Show(eStoreType::CASH, 49, "ByorPrefightScreen", "");
  Frame();
  EXPECT_EQ(Text("txt_quantity"), "95");
  Press("input1");
  EXPECT_FALSE(IsOpen("ContextualMinistorePopupScreen"));
  Frame(10);
  EXPECT_EQ(Purse().Cash(), 96);
  Press("ok_button");
  EXPECT_TRUE(IsNothingOpen());

  Shortfall::Show(eStoreType::CASH, 5000, "", "");
  EXPECT_FALSE(IsOpen("ContextualMinistorePopupScreen")) << "it has nothing for so much";
  Press("yes_button");
  EXPECT_TRUE(IsOpen("inapp_screen"));
}

TEST_F(MoneyPopups, TheSmallStoreTellsPricesThatComeLate) {
  auto& prices = InAppData::Instance().m_OnlinePrice;
  const auto all = std::exchange(prices, {});
  Shortfall::Show(eStoreType::CASH, 49, "ByorPrefightScreen", "");
  Frame();
  EXPECT_EQ(Text("txt_cost"), "Buy");
  IAPController::onInitializationFinish(IAPManager::GetAllPurchableItems(), QVIAPErrorCodes::NONE);
  EXPECT_EQ(prices, all);
  EXPECT_NE(Text("txt_cost"), "Buy");
}

TEST_F(MoneyPopups, EnergyIsFreeOnceAndThenCostsCash) {
  const int full = Energy().MaxBatteryLevel();
  Purse().SetCash(5);
  for (const int cashLeft : {5, 0}) {
    Spend(full);
    Press("BatteryButton");
    Press("battery_popup_btn_fullcharge");
    Press("no_button");
    EXPECT_TRUE(IsOpen("battery_popup")) << "he thinks again";
    Press("battery_popup_btn_fullcharge");
    Press("yes_button");
    EXPECT_EQ(Energy().BatteryLevel(), full);
    EXPECT_EQ(Purse().Cash(), cashLeft);
    EXPECT_TRUE(IsNothingOpen());
  }
  // It filled up while he was asked.
  Purse().SetCash(5);
  Spend(1);
  Press("BatteryButton");
  Press("battery_popup_btn_fullcharge");
  Energy().FillFullBattery();
  Press("yes_button");
  EXPECT_EQ(Purse().Cash(), 5);
  Press("ok_button");
  EXPECT_TRUE(IsNothingOpen());
}

TEST_F(MoneyPopups, MoreCashForEnergyStaysInTheStore) {
  Globals::FreeBatteryRechargeGiven = 1;
  Purse().SetCash(4);
  Spend(1);
  Globals::gInAppScreen = eInAppScreen::coin_selector;
  Menu().OpenStore();
  Frame(2);
  Press("BatteryButton");
  Press("battery_popup_btn_fullcharge");
  Press("yes_button");
  Press("yes_button");
  Frame();
  EXPECT_EQ(FindComponent<InAppScreen>()->CurrentSection(), eInAppScreen::cash_selector);
  EXPECT_TRUE(IsNothingOpen());
  UpperOffers::IsOfferAvailable = [](ePlacement, std::optional<eConditionType>) { return false; };
  Press("BackButton");
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::TITLE);
  EXPECT_FALSE(IsOpen("inapp_screen"));
}

TEST_F(MoneyPopups, VideosBringEnergyAndCash) {
  Spend(2);
  const int energy = Energy().BatteryLevel(), cash = Purse().Cash();
  Press("BatteryButton");
  Press("battery_popup_btn_adcolony");
  EXPECT_TRUE(IsNothingOpen());
  Frame(10);
  EXPECT_EQ(Energy().BatteryLevel(), energy + 1);

  Press("FreeButton");
  const auto buttons = FindObject("free_coin_list")->GetAllBelow<Button>();
  ASSERT_EQ(buttons.size(), 3u);  // videos for coins and for cash, and the offerwall
  buttons[1]->Tap();
  Frame(10);
  EXPECT_EQ(Purse().Cash(), cash + 1);
  EXPECT_TRUE(IsNothingOpen());
}

TEST_F(MoneyPopups, FriendsAreAskedForEnergy) {
  Menu().ShowCustomPopUp(ePopupType::BATTERY);
  const int cash = Purse().Cash();
  ScreenCalls::Call("BatteryPopUpScreen", "FacebookInvite");
  Frame(10);
  EXPECT_EQ(SocialNetwork::FriendRequests().Requests().size(), 1u);
  EXPECT_EQ(Purse().Cash(), cash + Globals::FacebookRewardCash()) << "he has logged in for it";
  EXPECT_TRUE(IsNothingOpen());
}

}  // namespace
