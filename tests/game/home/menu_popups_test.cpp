// The popups of the menu by their types.
#include "game/menu/i_screen.h"
#include "game/menu/popup_manager.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/store/offers/contextual_offers_handler.h"
#include "tests/game/home/home_test.h"

namespace {

using enum ePopupType;
using MenuPopups = HomeTest;

TEST_F(MenuPopups, TheEnergyStaysTheCurrentOne) {
  Menu().ShowCustomPopUp(BATTERY);
  Menu().ShowCustomPopUp(FREE_COIN);
  EXPECT_TRUE(FindObject("free_coins_popup"));
  EXPECT_EQ(Menu().CurrentPopUpType(), BATTERY);
  Menu().HideCustomPopUp(FREE_COIN);
  EXPECT_FALSE(FindObject("free_coins_popup"));
  EXPECT_TRUE(Globals::bIsCustomPopUpActive());
  Menu().HideCustomPopUp(BATTERY);
  EXPECT_FALSE(FindObject("HUD_Popoup"));
  EXPECT_FALSE(Globals::bIsCustomPopUpActive());
  EXPECT_EQ(Menu().CurrentPopUpType(), NONE);
}

TEST_F(MenuPopups, OneThatIsNotThereBlocksNothing) {
  Menu().ShowCustomPopUp(COMPARE_DATA_POPUP);
  EXPECT_FALSE(Globals::bIsCustomPopUpActive());
  EXPECT_EQ(Menu().CurrentPopUpType(), NONE);
}

TEST_F(MenuPopups, TheBackKeyClosesThem) {
  Press("FreeButton");
  ASSERT_TRUE(FindObject("free_coins_popup"));
  Menu().HandleBackKey();
  EXPECT_FALSE(FindObject("free_coins_popup"));
  EXPECT_FALSE(Globals::bIsCustomPopUpActive());
}

TEST_F(MenuPopups, ALevelUpWaitsItsTurnAtHomeAndOpensAtOnceElsewhere) {
  Menu().QueuePopup(REWARDED_LOCAL_PUSH_NOTE_POPUP);
  Menu().ShowLevelUpPopup();
  EXPECT_FALSE(Menu().IsLevelUpPopupActive());
  Menu().HandleBackKey();
  Seconds(0.2f);
  EXPECT_TRUE(Menu().IsLevelUpPopupActive());
  Menu().HandleBackKey();
  EXPECT_TRUE(PopupManager::Instance().IsPopupQueueEmpty()) << "others could wait behind it";

  Menu().ShowScreen(ScreenNames::OPTIONS, true);
  Menu().QueuePopup(REWARDED_LOCAL_PUSH_NOTE_POPUP);
  Menu().ShowLevelUpPopup();
  EXPECT_TRUE(Menu().IsLevelUpPopupActive());
  Seconds(5);
  EXPECT_FALSE(Menu().IsLevelUpPopupActive()) << "it leaves by itself";
}

TEST_F(MenuPopups, ALevelUpIsSeenAfterTheMessageInFrontOfIt) {
  Menu().ShowScreen(ScreenNames::OPTIONS, true);
  Menu().ShowLevelUpPopup();
  ScreenCalls::Tell("", "purchasesuccess_text");
  Seconds(5);
  Menu().HandleBackKey();
  EXPECT_FALSE(PopupMessageScreen::m_bIsPopUpActive());
  EXPECT_TRUE(Menu().IsLevelUpPopupActive());
  Seconds(5);
  EXPECT_FALSE(Menu().IsLevelUpPopupActive());
}

TEST_F(MenuPopups, ComeBackWhenTheMiniStoreOverThemCloses) {
  ContextualOffersHandler::Instance().SetOffer("CDeal_home_fifth");
  for (const ePopupType popup : {CONTEXTUAL_OFFER_POPUP, INSTANT_CONVERSION_POPUP}) {
    Menu().ShowCustomPopUp(popup);
    Shortfall::Show(eStoreType::CASH, 5, "", "");
    ASSERT_TRUE(FindObject("ContextualMinistorePopupScreen"));
    Menu().HandleBackKey();
    EXPECT_FALSE(FindObject("ContextualMinistorePopupScreen"));
    EXPECT_TRUE(Menu().GetPopupObject(popup)->IsActive());
    EXPECT_EQ(Menu().CurrentPopUpType(), popup);
    EXPECT_TRUE(Globals::bIsCustomPopUpActive());
    Menu().HideCustomPopUp(popup);
    EXPECT_EQ(Menu().CurrentPopUpType(), NONE);
    EXPECT_FALSE(Globals::bIsCustomPopUpActive());
  }
}

}  // namespace
