// The posters of the store, in the menu scene as players see them.
#include "engine/app/device_clock.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/purse/user_data.h"
#include "game/store/offers/contextual_offers_handler.h"
#include "game/store/packs/starter_pack_data.h"
#include "game/store/posters/offer_timers.h"
#include "tests/engine/content/content_pack.h"
#include "tests/game/home/home_test.h"

namespace {

std::string Id(const char* name) { return std::string("com.halvanegames.kdmarena.") + name; }

class StorePosters : public HomeTest {
 protected:
  /// Four packs of cash have extras, each of another kind. The smallest pack of coins has some, too, and is what most
  /// players buy. The tables are read while the menu loads.
  StorePosters() {
    WriteTable("cohorted_data/incremental_payout.txt",
               Id("premiumcurrency2") + ",4,0,0,0,0\n" + Id("grindcurrency1") + ",2500,0,0,0,0\n");
    WriteTable("cohorted_data/iap_range.txt", Id("grindcurrency1") + ",1,1000000\n");
    WriteTable("cohorted_data/bonus_payout.txt", "NPU," + Id("premiumcurrency3") + ",5,none,0,BOTH\n");
    WriteTable("cohorted_data/cohorted_offers.txt",
               "Once," + Id("premiumcurrency4") + ",-1,-1,-10,2145916800,-1,1,200,0\n");
    WriteTable("contextualoffers/contextual_offers.txt",
               "CDeal_1,NPU,LIMITED_TIME,60,CHALLENGE_SELECTION,EXTRA_BONUS_IAP," + Id("premiumcurrency5") +
                   ",7,NONE,-1,NONE,-1,IAP,yes,no,TIER_1\n");
  }
  void SetUp() override {
    DeviceClock::Set(DateTime(2026, 5, 4, 9));
    HomeTest::SetUp();
    Frame(60);
    ASSERT_TRUE(Globals::IsBillingAvailable);
  }
  void WriteTable(const std::string& name, const std::string& text) {
    m_pack.Write("HalvaneGamesData/game_variable_api_files/cdn_files_android/" + name, text);
  }
  static void OpenStore(eInAppScreen section) {
    Globals::gInAppScreen = section;
    GameController::Instance().Show(eGameControllers::InAppController, "NONE");
    Frame(2);
  }
  static Control& ButtonOf(const std::string& name) { return FindObject(name)->Need<Control>(); }
  /// The first label of that name that is seen on the button's poster.
  static std::string TextOn(const std::string& button, std::string_view label) {
    for (const Label* text : FindObject(button)->Parent()->GetAllBelow<Label>()) {
      if (text->object->Name() == label) return text->Text();
    }
    return "";
  }

 private:
  ContentPack m_pack;
};

TEST_F(StorePosters, PromiseWhatThePurchaseBrings) {
  ASSERT_TRUE(ContextualOffersHandler::Instance().IsOfferAvailable(ePlacement::CHALLENGE_SELECTION));

  const struct {
    int hour;
    int place;
    const char* quantity;
    const char* more;
    const char* time;  ///< as it begins
    int paidAt;        ///< the last two offers end while he pays
  } cases[] = {
      {9, 0, "8", "", "", 9},
      {9, 1, "48", "9% more", "", 9},
      {9, 3, "405", "97% more", "", 9},
      {9, 4, "588", "6% more", "01H:00M", 11},
      {12, 2, "100", "5% more", "7h:59m", 21},
  };
  for (const auto& [hour, place, quantity, more, time, paidAt] : cases) {
    DeviceClock::Set(DateTime(2026, 5, 4, hour));
    // Each purchase makes another kind of player.
    Globals::m_eUserType = eUserType::NPU;
    OpenStore(eInAppScreen::cash_selector);
    const std::string button = "CashBuyButton " + std::to_string(place);
    EXPECT_EQ(TextOn(button, *more ? "new_qty" : "Quantity"), quantity) << place;
    EXPECT_EQ(TextOn(button, "more_txt"), more) << place;
    const std::string left = TextOn(button, "timer_txt");
    EXPECT_TRUE(*time ? left.starts_with(time) : left.empty()) << place << ": " << left;

    PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
    const int before = purse.Cash();
    ButtonOf(button).Tap();
    DeviceClock::Set(DateTime(2026, 5, 4, paidAt));
    Frame(10);
    EXPECT_EQ(std::to_string(purse.Cash() - before), quantity) << place;
    if (FindObject("ok_button")) Press("ok_button");
  }
}

TEST_F(StorePosters, PromiseExtrasAlsoForAPackThatStandsThereTwice) {
  Globals::UserSessions = 3;
  OpenStore(eInAppScreen::coin_selector);
  ASSERT_TRUE(FindObject("buy_btn 0"));
  ASSERT_EQ(TextOn("CoinBuyButton 0", "new_qty"), "7500");
  ButtonOf("CoinBuyButton 0").Tap();
  Frame(10);
  EXPECT_EQ(UserData::Instance().m_objBalance.Coins(), 7500);
}

TEST_F(StorePosters, WaitForAPopupBeforeTheyChange) {
  ASSERT_TRUE(ContextualOffersHandler::Instance().IsOfferAvailable(ePlacement::CHALLENGE_SELECTION));
  OpenStore(eInAppScreen::cash_selector);
  const Ref<Object> button = FindObject("CashBuyButton 4");
  Globals::SetIsCustomPopUpActive(true);
  DeviceClock::Set(DateTime(2026, 5, 4, 10, 1));
  Seconds(2);
  ASSERT_TRUE(button) << "the section was made anew";
  Globals::SetIsCustomPopUpActive(false);
  Frame(2);
  EXPECT_FALSE(button);
  EXPECT_EQ(TextOn("CashBuyButton 4", "Quantity"), "550");
  EXPECT_EQ(TextOn("CashBuyButton 4", "timer_txt"), "");
}

TEST_F(StorePosters, ShowABoughtPackAsBoughtAlsoWhenItsTimeIsOver) {
  const auto pack = StarterPackData::Instance().GetStarterPacksForTier(0).at(0);
  pack->SetPurchased(true);
  for (const bool isOver : {false, true}) {
    if (isOver) StarterPackData::Instance().SetStarterPackExpired(0);
    OpenStore(eInAppScreen::starterpack_selector);
    EXPECT_FALSE(ButtonOf("BuyButton 0").IsInteractable());
    EXPECT_EQ(ButtonOf("BuyButton 0").Text(), BaseScreen::GetValueText("items_purchased"));
    EXPECT_TRUE(ButtonOf("BuyButton 1").IsInteractable());
    EXPECT_EQ(TextOn("BuyButton 0", "timer_txt").empty(), isOver);
  }
}

TEST_F(StorePosters, SellStarterPacksAsOldOnesAsSoonAsTheirTimeIsOver) {
  OpenStore(eInAppScreen::starterpack_selector);
  ASSERT_EQ(TextOn("BuyButton 0", "timer_txt"), "2d:23h");
  const Ref<Object> button = FindObject("BuyButton 0");
  DeviceClock::Set(DateTime(2026, 5, 8));
  Frame(3);
  EXPECT_FALSE(button) << "it would show the price of another product";
  EXPECT_EQ(TextOn("BuyButton 0", "timer_txt"), "");
}

TEST(OfferTimersTest, ShowZerosInTheLastSecond) {
  const auto text = [](double seconds) { return OfferTimers::ClockText(TimeSpan::Seconds(seconds), true); };
  EXPECT_EQ(text(3725), "01H:02M:05S");
  EXPECT_EQ(OfferTimers::ClockText(TimeSpan::Minutes(7.5), false), "07M:30S");
  EXPECT_EQ(text(-0.9), "00H:00M:00S");
  EXPECT_EQ(text(-1), std::nullopt);
  EXPECT_EQ(text(-7200), std::nullopt) << "after a long pause";
}

}  // namespace
