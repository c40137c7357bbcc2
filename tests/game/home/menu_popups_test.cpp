// The popups of the menu by their types.
#include "game/menu/i_screen.h"
#include "game/menu/popup_manager.h"
#include "game/menu/shortfall.h"
#include "game/menu/upper_menu.h"
#include "game/store/offers/contextual_offers_handler.h"
#include "tests/game/home/home_test.h"

namespace {

using enum ePopupType;
using MenuPopups = HomeTest;

TEST_F(MenuPopups, TheEnergyStaysTheCurrentOne) {
  Menu().ShowCustomPopUp(BATTERY);
  Menu().ShowCustomPopUp(FREE_COIN);
  EXPECT_TRUE(FindObject("free_coins_popup"));
  EXPECT_EQ(Menu().currentPopUpType, BATTERY);
  Menu().HideCustomPopUp(FREE_COIN);
  EXPECT_FALSE(FindObject("free_coins_popup"));
  EXPECT_TRUE(Globals::bIsCustomPopUpActive());
  Menu().HideCustomPopUp(BATTERY);
  EXPECT_FALSE(FindObject("HUD_Popoup"));
  EXPECT_FALSE(Globals::bIsCustomPopUpActive());
  EXPECT_EQ(Menu().currentPopUpType, NONE);
}

TEST_F(MenuPopups, OneThatIsNotThereBlocksNothing) {
  Menu().ShowCustomPopUp(COMPARE_DATA_POPUP);
  EXPECT_FALSE(Globals::bIsCustomPopUpActive());
  EXPECT_EQ(Menu().currentPopUpType, NONE);
}

TEST_F(MenuPopups, TheBackKeyClosesThem) {
  Press("FreeButton");
  ASSERT_TRUE(FindObject("free_coins_popup"));
  Menu().HandleBackKey();
  EXPECT_FALSE(FindObject("free_coins_popup"));
  EXPECT_FALSE(Globals::bIsCustomPopUpActive());
}

// Those that other rooms bring. The menu knows them by their class names.
struct FakePopup : PopUpBase, IScreen {
  void ShowPopup(ePopupType, int, int) override { ShowScreen(0, 0); }
  void ShowScreen(int, int) override { object->SetActive(true), ++shown; }
  void HideScreen() override { object->SetActive(false); }
  void Start() override { HideScreen(); }
  int shown = 0;
};
struct LevelUpPopUpScreen final : FakePopup {};
struct ZozaEventPopup final : FakePopup {};

class PopupsOfOthers : public HomeTest {
 protected:
  void AfterLoadingFrame() override {
    Add(levelUp, "level_up_popup_screen");
    Add(event, "ZozaEventPopup");
  }
  template <class T>
  static void Add(Ref<T>& popup, const char* layout) {
    Object* made = popup ? nullptr : FindObject(layout);
    if (made) popup = made->Add<T>();
  }
  Ref<LevelUpPopUpScreen> levelUp;
  Ref<ZozaEventPopup> event;
};

TEST_F(PopupsOfOthers, ALevelUpWaitsItsTurnAtHomeAndOpensAtOnceElsewhere) {
  Menu().QueuePopup(ZOZA_EVENT_POPUP);
  EXPECT_EQ(event->shown, 1);
  Menu().ShowLevelUpPopup();
  EXPECT_EQ(levelUp->shown, 0);
  Menu().HideCustomPopUp(ZOZA_EVENT_POPUP);
  PopupManager::Instance().DeactivePopup(ZOZA_EVENT_POPUP, 0);
  Seconds(0.2f);
  EXPECT_EQ(levelUp->shown, 1);
  Menu().HideLevelUpPopup();
  PopupManager::Instance().DeactivePopup(LEVEL_UP_REWARD, 0);

  Menu().ShowScreen(ScreenNames::OPTIONS, true);
  Menu().QueuePopup(ZOZA_EVENT_POPUP);
  Menu().ShowLevelUpPopup();
  EXPECT_EQ(levelUp->shown, 2);
}

TEST_F(PopupsOfOthers, TheOfferComesBackWhenTheMiniStoreOverItCloses) {
  ContextualOffersHandler::Instance().SetOffer("CDeal_home_fifth");
  Menu().ShowCustomPopUp(CONTEXTUAL_OFFER_POPUP);
  Shortfall::Show(eStoreType::CASH, 5, "", "");
  UpperMenu::bIsMinistoreVisibleOnOfferPopup = true;
  ASSERT_TRUE(FindObject("ContextualMinistorePopupScreen"));
  Menu().HandleBackKey();
  EXPECT_FALSE(FindObject("ContextualMinistorePopupScreen"));
  EXPECT_TRUE(FindObject("ContextualOfferPoup"));
  EXPECT_EQ(Menu().currentPopUpType, CONTEXTUAL_OFFER_POPUP);
  EXPECT_TRUE(Globals::bIsCustomPopUpActive());
}

}  // namespace
