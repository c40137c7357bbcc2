#include "game/garage/cards/gacha_inventory_screen.h"

#include "engine/ui/label.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/screen_return.h"
#include "tests/engine/ui/double_tap.h"
#include "tests/game/home/home_test.h"

namespace {

/// A player with two cards for energy, who lacks some.
class CardInventory : public HomeTest {
 protected:
  void SetUp() override {
    HomeTest::SetUp();
    Cards().AddGachaCard({.cardType = eCardType::Shards, .item = "shards", .qty = 4});
    Cards().AddGachaCard({.cardType = eCardType::EnergyCore, .item = "energycore", .qty = 2});
    Menu().ShowScreen(ScreenNames::GACHA_INVENTORY_SCREEN, true);
    Frame(2);
  }
  static GachaInventoryData& Cards() { return GachaInventoryData::Instance(); }
  static Object& Screen() { return *Menu().Screen<GachaInventoryScreen>()->object; }
  static void Use() {
    UserData::Instance().m_robotBattery.ConsumeBatteryLevelByValue(1, false);
    Press("use_button");
    Press("ok_button");
  }
};

TEST_F(CardInventory, CountsCardsDownAndForgetsTheLastOne) {
  Frame(10);
  TapTwice("1");
  EXPECT_EQ(Screen().Need("1").Need<Label>("value_txt").PlainText(), "x\u00a02");
  Use();
  EXPECT_FALSE(Screen().Need("1").Need("badge").IsActive());
  EXPECT_EQ(Cards().GetGachaInventoryDataList().size(), 2u);
  Use();
  EXPECT_EQ(Cards().GetGachaInventoryDataList().size(), 1u);
  EXPECT_FALSE(Screen().Need<Control>("1").IsInteractable());
  EXPECT_FALSE(Screen().Need<Control>("use_button").IsInteractable()) << "nothing is chosen now";
}

TEST_F(CardInventory, SaysThatAllShardsWereSpent) {
  Cards().AddGachaCard({.cardType = eCardType::Shards, .item = "shards", .qty = -4});
  Menu().ShowScreen(ScreenNames::GACHA_INVENTORY_SCREEN, true);
  EXPECT_TRUE(Screen().Need("0").Need("badge").IsActive());
  EXPECT_EQ(Screen().Need("0").Need<Label>("value_txt").PlainText(), "x\u00a00");
}

TEST_F(CardInventory, LeadsBackPastTheStore) {
  Menu().ShowScreen(ScreenNames::OPTIONS, true);
  Globals::isFromInappOrProfile = true;  // as the top bar does on the way there
  Menu().ShowScreen(ScreenNames::GACHA_INVENTORY_SCREEN, true);
  EXPECT_EQ(Menu().Screen<GachaInventoryScreen>()->GetBackScreenName(), ScreenNames::TITLE);
}

}  // namespace
