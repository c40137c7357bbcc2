// The popups that let players look into packs and sell them, in the store and on the home screen.
#include "engine/app/device_clock.h"
#include "engine/net/network.h"
#include "engine/ui/label.h"
#include "game/home/upper_home.h"
#include "game/menu/base_screen.h"
#include "game/menu/popup_manager.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/globals.h"
#include "game/store/packs/starter_pack_data.h"
#include "game/store/purchases/upper_purchases.h"
#include "tests/engine/content/content_pack.h"
#include "tests/game/home/home_test.h"

namespace {

using enum ePopupType;

std::string Id(const std::string& name) { return "com.halvanegames.kdmarena." + name; }

// Starts on the home screen with billing ready and notes the product delivered last. The tests
// press the real buttons and compare that note with the pack whose popup was open.
class PackPopups : public HomeTest {
 protected:
  void SetUp() override {
    // Set before the home screen is built, so popups that open during SetUp are counted from nine
    // o'clock.
    DeviceClock::Set(DateTime(2026, 5, 4, 9));
    HomeTest::SetUp();
    Frame(60);
    // A fatal failure in SetUp keeps the test body from running, so nothing is bought without
    // billing.
    ASSERT_TRUE(Globals::IsBillingAvailable);
    UpperPurchases::OnDelivered.Add([this](const std::string& product) { m_bought = product; });
  }
  static bool IsOpen(const char* popup) { return FindObject(popup) != nullptr; }
  // The label has to be on screen, because the object is used without a check.
  static std::string TextOf(const char* label) { return FindObject(label)->Need<Label>().Text(); }
  /// Buys and reads what comes of it.
  static void Buy(const char* button) {
    // The first frames let the purchase come to its result, good or bad, whose popup is closed
    // with ok_button. The later ones let the next popup come up.
    Press(button);
    Frame(10);
    Press("ok_button");
    Frame(6);
  }
  std::string m_bought;
};

// ---- In the store ----

TEST_F(PackPopups, SellWhatTheyShow) {
  // Places count from zero. Both battery rows tap the same place: once timeextender1 is bought,
  // timeextender2 is sold there.
  const struct {
    eInAppScreen section;
    int place;
    const char* product;
  } cases[] = {
      {eInAppScreen::battery_selector, 2, "timeextender1"},
      {eInAppScreen::battery_selector, 2, "timeextender2"},
      {eInAppScreen::boost_pack_selector, 3, "boostpack_d"},
      {eInAppScreen::starterpack_selector, 1, "starterpack_t1_b"},
      {eInAppScreen::robot_pack_selector, 0, "custompack1"},
  };
  for (const auto& [section, place, product] : cases) {
    Globals::gInAppScreen = section;
    Menu().OpenStore();
    Frame(2);
    // The posters are children of the list's first child. They are looked up again in each round
    // because the store has been opened anew.
    const Object* posters = FindObject("InAppPosterScrollList")->ChildAt(0);
    posters->ChildAt(static_cast<size_t>(place))->Need<Button>("info_icon").Tap();
    Frame(2);
    EXPECT_TRUE(Globals::isCustomPopUpActive);
    Buy(section == eInAppScreen::battery_selector ? "BuyButtonBattery" : "get_now_btn");
    EXPECT_EQ(m_bought, Id(product));
    EXPECT_FALSE(Globals::isCustomPopUpActive);
  }
}

TEST_F(PackPopups, SayWhatIsBought) {
  // Marks the pack at place 0 as bought before the store opens. Its popup then shows the note and
  // a dead button, while place 1 can still be bought.
  StarterPackData::Instance().GetStarterPacksForTier(0).at(0)->SetPurchased(true);
  Globals::gInAppScreen = eInAppScreen::starterpack_selector;
  Menu().OpenStore();
  for (const int place : {0, 1}) {
    IGameController& store = *GameController::Instance().GetController(eGameControllers::InAppController);
    store.ShowCustomPopUp(INFO_POPUP_STARTERPACK_STORE, place, static_cast<int>(eInAppScreen::starterpack_selector));
    Frame(2);
    EXPECT_EQ(FindObject("get_now_btn")->Need<Button>().IsInteractable(), place == 1);
    EXPECT_EQ(TextOf("Purchased_text"), place == 0 ? BaseScreen::GetValueText("items_purchased") : "");
    Press("popup_close_btn");
    EXPECT_FALSE(IsOpen("InformationPopupNew"));
  }
}

// ---- In the queue of the home screen ----

/// The starter packs open by themselves.
class StarterPackDeals : public PackPopups {
 protected:
  // Done in the constructor, which runs before SetUp builds the home screen, so the popup is
  // certain to be drawn by the time a test starts.
  StarterPackDeals() { Globals::STARTER_PACK_PROBABILITY = 100; }
};

TEST_F(StarterPackDeals, LetTheNextPopupFollow) {
  ASSERT_TRUE(IsOpen("ByorstarterPackPopUp"));
  // Without a network nothing is delivered, yet the queue has to move on just the same. Looking
  // inside leads to the second pack, while the plain button buys the first.
  const struct {
    bool isOnline;
    bool looksInside;
    const char* product;
  } cases[] = {
      {false, false, ""}, {false, true, ""}, {true, false, "starterpack_t1_a"}, {true, true, "starterpack_t1_b"}};
  for (const auto& [isOnline, looksInside, product] : cases) {
    // In the first round the popup is still open from SetUp. Later rounds have closed it and must
    // queue it again.
    if (!IsOpen("ByorstarterPackPopUp")) Menu().QueuePopup(BYORSTARTERPACK_POPUP);
    // Waits behind the starter packs and shows by its appearance that the queue went on.
    Menu().ShowLocalPushRewardPopUp("Currency,coin,5");
    SetNetworkReachability(isOnline ? Reachability::LocalNetwork : Reachability::None);
    if (looksInside) {
      FindObject("STARTER PACK 2")->Need<Button>("info_icon").Tap();
      Frame(2);
      Press("popup_close_btn");  // and back
      Frame(2);
      ASSERT_TRUE(IsOpen("ByorstarterPackPopUp"));
      // Opened a second time, to buy from inside after closing it has led back to the deals.
      FindObject("STARTER PACK 2")->Need<Button>("info_icon").Tap();
      Frame(2);
    }
    Buy(looksInside ? "get_now_btn" : "BuyButton 0");
    EXPECT_EQ(m_bought, *product ? Id(product) : "");
    EXPECT_FALSE(IsOpen("ByorstarterPackPopUp") || IsOpen("InformationPopupMenu"));
    ASSERT_TRUE(IsOpen("LocalPushRewardPopUp"));
    // Clears the queue for the next round.
    Press("popup_close_btn");
    Frame(6);
  }
}

TEST_F(StarterPackDeals, CloseWhenAllAreBought) {
  Menu().ShowLocalPushRewardPopUp("Currency,coin,5");
  // No button is pressed here: the open popup has to notice by itself that nothing is left to
  // sell.
  for (const auto& pack : StarterPackData::Instance().GetStarterPacksForTier(0)) pack->SetPurchased(true);
  Frame(6);
  EXPECT_FALSE(IsOpen("ByorstarterPackPopUp"));
  EXPECT_TRUE(IsOpen("LocalPushRewardPopUp"));
  EXPECT_TRUE(StarterPackData::Instance().IsStarterPackExpired(0));
}

TEST_F(StarterPackDeals, OpenByThemselvesOnceInSomeHours) {
  EXPECT_FALSE(UpperHome::CheckForFeaturedStarterPackPopup()) << "they have just done so";
  // Four hours and one minute after the popup that opened during SetUp.
  DeviceClock::Set(DateTime(2026, 5, 4, 13, 1));
  EXPECT_TRUE(UpperHome::CheckForFeaturedStarterPackPopup());
}

/// Three packs are featured, one after the other.
class FeaturedOffers : public PackPopups {
 protected:
  // The Y makes the packs come in turn. Each pack has three fields, the last being the layout, and
  // custompack2 names layout 7 to test one that doesn't exist.
  FeaturedOffers() {
    Globals::FEATURED_OFFER_POPUP_UNLOCK_LEVEL = 1;
    m_pack.Write("HalvaneGamesData/game_variable_api_files/cdn_files_android/FeaturedOffer/FeaturedOfferConfig_v4.txt",
                 "everybody,-,-,-,-,Y,custompack1,10,0,custompack2,10,7,custompack3,10,0\n");
  }
  static std::string Shown() { return IsOpen("FeaturedOfferPopUp") ? TextOf("PackName") : ""; }
  static std::string TitleOf(int pack) { return BaseScreen::GetValueText(fmt::format("custompack{}_title", pack)); }

 private:
  ContentPack m_pack;
};

TEST_F(FeaturedOffers, FollowEachOther) {
  EXPECT_EQ(Shown(), TitleOf(1));
  Press("CloseButton");
  Frame(6);
  EXPECT_EQ(Shown(), TitleOf(2)) << "also with a layout that isn't there";
  // Looking inside and closing again must lead back to the same offer, while closing the offer
  // itself goes on to the next.
  Press("infoButton");
  Press("popup_close_btn");
  EXPECT_EQ(Shown(), TitleOf(2));
  Press("infoButton");
  // Buying inside has to close both popups, or the third pack couldn't come up.
  Buy("get_now_btn");
  EXPECT_EQ(m_bought, Id("custompack2"));
  EXPECT_EQ(Shown(), TitleOf(3));
  Buy("GetNowButton");
  EXPECT_EQ(m_bought, Id("custompack3"));
  EXPECT_EQ(Shown(), "");
  EXPECT_TRUE(PopupManager::Instance().IsPopupQueueEmpty());
}

}  // namespace
