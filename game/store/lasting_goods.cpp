#include "game/store/lasting_goods.h"

#include "game/menu/base_screen.h"
#include "game/state/purse/user_data.h"

static std::string Text(const std::string& key) { return BaseScreen::GetValueText(key); }

std::string LastingGoods::WhatItBrings(const InAppData::NonConsumableData& item) {
  switch (item.m_eBatteryItem) {
    case eNonConsumableItems::FAST_RECHARGE:
      return Text("fast_recharge_title");
    case eNonConsumableItems::COIN_DOUBLER:
      return Text("reward_doubler_title");
    case eNonConsumableItems::TIME_EXTENDER_1:
    case eNonConsumableItems::TIME_EXTENDER_2:
      break;
  }
  return Text("extratimer" + std::to_string(item.m_iQuantity));
}

bool LastingGoods::IsOwned(const InAppData::NonConsumableData& item) {
  const UserData& player = UserData::Instance();
  switch (item.m_eBatteryItem) {
    case eNonConsumableItems::FAST_RECHARGE:
      return player.m_robotBattery.IsFastRechargeEnable();
    case eNonConsumableItems::COIN_DOUBLER:
      return player.InappRewardCoinDoubler() == item.m_iQuantity;
    case eNonConsumableItems::TIME_EXTENDER_1:
    case eNonConsumableItems::TIME_EXTENDER_2:
      break;
  }
  return player.MatchTimeLimitLevel >= item.m_iQuantity;
}
