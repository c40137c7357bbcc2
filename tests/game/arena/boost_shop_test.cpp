#include "game/arena/boost_shop/boost_trade.h"
#include "game/arena/boost_shop/tappable_buff_popup_screen.h"
#include "game/arena/fight_mode.h"
#include "game/fight/boosts/tappable_buffs_data.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "tests/game/arena/in_game_controller_test.h"

using enum eTappableBuff;

namespace {

int Cards(eTappableBuff boost) {
  const auto card =
      GachaInventoryData::Instance().GetGachaCardInfo(eCardType::Booster, kBoostCodes.at(static_cast<size_t>(boost)));
  return card ? card->qty : 0;
}
UserData& User() { return UserData::Instance(); }

TEST(BoostTrade, PaysWithACardFirst) {
  Globals::PutBuffToInventory(DOUBLE_DAMAGE, 1);
  User().m_objBalance.SetCash(10);
  ASSERT_TRUE(BoostTrade::Take(DOUBLE_DAMAGE, 0));
  EXPECT_EQ(User().CurrentTappableBuff(), DOUBLE_DAMAGE);
  EXPECT_EQ(GachaInventoryData::Instance().GetCardIndex(eCardType::Booster), -1) << "the last card is gone";
  EXPECT_FALSE(BoostTrade::Take(DOUBLE_DAMAGE, 0)) << "he has it there";

  const BoostTrade::Offer offer = *BoostTrade::OfferOf(FULL_HEALTH);
  EXPECT_EQ(offer.means, BoostTrade::Means::Cash);
  ASSERT_TRUE(BoostTrade::Take(FULL_HEALTH, 0));
  EXPECT_EQ(User().m_objBalance.Cash(), 10 - offer.price);
  EXPECT_EQ(Cards(DOUBLE_DAMAGE), 1) << "it came back";
}

TEST(BoostTrade, GivesNothingForAnEmptyCardOrPurse) {
  Globals::PutBuffToInventory(FULL_DEFENSE, 0);
  User().m_objBalance.SetCash(0);
  EXPECT_FALSE(BoostTrade::Take(FULL_DEFENSE, 0));
  EXPECT_EQ(User().CurrentTappableBuff(), INVALID);
}

struct BoostShopTest : InGameControllerTest {
  Button& Find(const char* name) {
    return menu->object->Need(InGameScreenNames::TAPPABLE_BUFF_POPUP_SCREEN).Need<Button>(name);
  }
};

TEST_F(BoostShopTest, BeginsTheFightAnewOnce) {
  EnergyBattery& battery = User().m_robotBattery;
  battery.FillFullBattery();
  User().m_objBalance.SetCash(10);
  Begin(eGameModes::TOURNAMENT);
  menu->m_bCountDownTimerOver = true;
  menu->ShowScreen(InGameScreenNames::PAUSESCREEN);
  menu->object->Need(InGameScreenNames::PAUSESCREEN).Need<Button>("restart_button").Tap();
  EXPECT_FALSE(IsShown(InGameScreenNames::PAUSESCREEN));
  Find("cash_btn_FULL_HEALTH").Tap();
  PopupMessageScreen::ClosePopUpOnBackKeyPress();
  EXPECT_EQ(User().CurrentTappableBuff(), INVALID);
  Find("cash_btn_FULL_HEALTH").Tap();
  menu->object->Need<Button>("yes_button").Tap();
  Find("popup_close_btn").Tap();
  EXPECT_EQ(record.m_PlayerBuff, FULL_HEALTH);
  EXPECT_EQ(battery.BatteryLevel(), battery.MaxBatteryLevel() - FightMode::Current().RequiredEnergy());
  EXPECT_EQ(CustomPlayerPref::GetString("Free_Retry_Used"), "");
}

}  // namespace
