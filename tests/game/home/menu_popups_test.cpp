// The popups of the menu by their types.
#include "game/menu/upper_menu.h"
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

}  // namespace
