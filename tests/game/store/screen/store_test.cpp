// The store as players walk through it: from the top bar, over its sections, and back.
#include "engine/app/input_events.h"
#include "engine/ui/controls/toggle.h"
#include "game/career/tournament.h"
#include "game/menu/i_in_app_controller.h"
#include "game/menu/kdm_ext_methods.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/popup_type.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/globals.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"
#include "game/store/screen/in_app_screen.h"
#include "tests/game/home/home_test.h"

namespace {

class Store : public HomeTest {
 protected:
  void SetUp() override {
    HomeTest::SetUp();
    Frame(10);
    ASSERT_TRUE(Globals::IsBillingAvailable);
    UserData::Instance().m_objBalance.AddCash(100);  // with less he gets an offer when he leaves
    UpperGame::UploadProgressionData = [] { ++s_uploads; };
    s_uploads = 0;
  }
  static void Open(eInAppScreen section) {
    Globals::gInAppScreen = section;
    Menu().OpenStore();
    Frame(2);
  }
  static bool IsStoreOpen() { return FindObject("inapp_screen"); }
  static IGameController& Controller() { return *KDMExtMethods::GetInstance(eGameControllers::InAppController); }
  static size_t PosterCount() { return FindObject("InAppPosterScrollList")->ChildAt(0)->ChildCount(); }
  static bool Reacts(const char* button) { return FindObject(button)->Get<Button>()->IsInteractable(); }
  static void BackKey() {
    QueueInputEvent({.kind = InputEvent::Kind::KeyDown, .text = "Escape"});
    QueueInputEvent({.kind = InputEvent::Kind::KeyUp, .text = "Escape"});
    Frame(3);
  }
  static inline int s_uploads = 0;
};

TEST_F(Store, LeadsThroughItsSectionsAndBack) {
  Press("AddCashAndCoinButton");
  ASSERT_TRUE(IsStoreOpen());
  EXPECT_FALSE(Reacts("AddCashAndCoinButton"));
  for (const eInAppScreen section : InAppData::Instance().m_InappSelectorList) {
    FindObject(NameOf(section))->Get<Toggle>()->Tap();
    Frame(2);
    EXPECT_GT(PosterCount(), 0u) << NameOf(section);
    EXPECT_EQ(FindComponent<InAppScreen>()->CurrentSection(), section);
  }
  Press("BackButton");
  EXPECT_FALSE(IsStoreOpen());
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::TITLE);
  EXPECT_EQ(s_uploads, 1);
  for (const char* button : {"AddCashAndCoinButton", "AchievementButton", "FreeButton", "InventoryButton",
                             "CommunicationButton", "BatteryButton"}) {
    EXPECT_TRUE(Reacts(button)) << button;
  }
}

TEST_F(Store, SellsThePacksOfANewTierFromTheVictoryOn) {
  Open(eInAppScreen::starterpack_selector);
  const size_t count = PosterCount();
  Press("BackButton");
  for (int fight = 0; fight < 5; ++fight) Tournament::Instance().WinTournamentFight(0, fight);
  Open(eInAppScreen::starterpack_selector);
  EXPECT_GT(PosterCount(), count);
}

TEST_F(Store, ShowsWhatWasBought) {
  Open(eInAppScreen::coin_selector);
  const int coins = UserData::Instance().m_objBalance.Coins();
  const size_t posters = PosterCount();
  FindComponent<InAppScreen>()->Buy("com.halvanegames.kdmarena.grindcurrency1");
  Frame(10);
  EXPECT_EQ(UserData::Instance().m_objBalance.Coins(), coins + 5000);
  EXPECT_EQ(PosterCount(), posters) << "made anew, not added";
  BackKey();
  EXPECT_FALSE(PopupMessageScreen::m_bIsPopUpActive());
  EXPECT_TRUE(IsStoreOpen());
}

TEST_F(Store, TheBackKeyClosesWhatIsOpenAndThenLeaves) {
  Open(eInAppScreen::cash_selector);
  Controller().ShowCustomPopUp(ePopupType::FREE_COIN);  // the store has none, but it counts
  BackKey();
  EXPECT_TRUE(IsStoreOpen());
  EXPECT_EQ(s_uploads, 0);
  BackKey();
  EXPECT_FALSE(IsStoreOpen());
  EXPECT_EQ(s_uploads, 1);
}

TEST_F(Store, LeavesNoPopupBehind) {
  Open(eInAppScreen::battery_selector);
  Controller().ShowCustomPopUp(ePopupType::INFORMATION_POPUP);
  Frame(2);
  ASSERT_TRUE(Globals::isCustomPopUpActive);
  Press("BackButton");
  Frame(2);
  EXPECT_FALSE(Globals::isCustomPopUpActive) << "home would wait for its end";
  Open(eInAppScreen::battery_selector);
  EXPECT_EQ(FindObject("InformationPopup"), nullptr);
}

TEST_F(Store, PaysForAVisitOnce) {
  Open(eInAppScreen::free_coins_cash_selector);
  const InAppData::FreeCoinsCashData& page = InAppData::Instance().m_FreeCoinsCashData[1];
  const int cash = UserData::Instance().m_objBalance.Cash();
  Press("freecoinscashButton 1");
  FindComponent<InAppScreen>()->GetFreeCurrency(page);
  Frame();
  EXPECT_FALSE(Reacts("freecoinscashButton 1"));
  EXPECT_TRUE(Reacts("freecoinscashButton 2")) << "videos come again";
  EXPECT_EQ(UserData::Instance().m_objBalance.Cash(), cash + page.m_iQuantity);
}

}  // namespace
