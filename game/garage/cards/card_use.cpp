#include "game/garage/cards/card_use.h"

#include "engine/storage/preferences.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/energy_cards.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"

namespace {

using enum eCardType;

CardUse UseRobot(GachaCard& card, const char* message) {
  COwnedRobotsInfo& owned = COwnedRobotsInfo::Instance();
  if (owned.IsRobotOwned(card.item)) return {"gacha_already_robot_owned"};
  // The cards for faithful players name no league.
  const auto league = card.subItem.empty() ? eLeague::BRONZE : EnumOf<eLeague>(Globals::ToUpper(card.subItem));
  if (!league || !CRobotsInfo::Instance().GetRobotInfo(card.item, *league)) return {};  // of another version
  owned.AddRobotInOwnedList(Globals::ToLower(card.item), *league);
  --card.qty;
  return {message, true};
}

/// They give what the store sells for good.
CardUse UseExtender(GachaCard& card) {
  const auto& goods = InAppData::Instance().m_BatteryDataList;
  if (goods.size() < 4) return {};
  UserData& player = UserData::Instance();
  if (card.cardType == RewardDoubler) {
    if (player.InappRewardCoinDoubler() == goods[1].m_iQuantity) return {"gacha_already_item_owned"};
    player.SetInappRewardCoinDoubler(goods[1].m_iQuantity);
  } else {
    const int level = player.MatchTimeLimitLevel, first = goods[2].m_iQuantity, last = goods[3].m_iQuantity;
    if (level >= last) return {"gacha_max_limit_reached"};
    player.MatchTimeLimitLevel = level < first ? first : last;
  }
  --card.qty;
  return {card.cardType == RewardDoubler ? "gacha_u_own_reward_doubler" : "gacha_time_expansion", true};
}

CardUse UseFastRecharge(GachaCard& card) {
  RobotBattery& battery = UserData::Instance().m_robotBattery;
  if (battery.IsFastRechargeEnable()) return {"gacha_already_item_owned"};
  battery.SetIsFastRechargeEnable(true);
  --card.qty;
  return {"gacha_u_own_unlimites_energy", true};
}

CardUse UseEnergy(GachaCard& card, EnergyBattery& battery, const std::string& message) {
  const int missing = battery.MaxBatteryLevel() - battery.BatteryLevel();
  if (missing <= 0) return {message + "_full"};
  ChargeFromCards(battery, card);
  return {message + "_charged", true, missing};
}

CardUse Use(GachaCard& card) {
  switch (card.cardType) {
    case ChampionRobot:
      return UseRobot(card, "gacha_own_champion_robot");
    case StandardRobot:
      return UseRobot(card, "gacha_own_standard_robot");
    case ExclusiveRobot:
      return UseRobot(card, "gacha_own_exclusive_robot");
    case RewardDoubler:
    case TimeExpension:
      return UseExtender(card);
    case UnlimitedEnergy:
      return UseFastRecharge(card);
    case EnergyCore:
      return UseEnergy(card, UserData::Instance().m_robotBattery, "gacha_energy_core");
    case PvPEnergyCore:
      return UseEnergy(card, UserData::Instance().m_PvPEnergyCore, "pvp_gacha_energy_core");
    // Other screens have a use for these.
    case Shards:
      return {"carbon_core_use_text"};
    case Mod:
      return {"mod_inventory_text"};
    case TransformToken:
      return {"inventory_token_desc_text"};
    default:
      return {};
  }
}

}  // namespace

CardUse CardUse::Of(GachaCard& card) {
  if (card.cardType == Booster) return {"boost_use_text"};
  if (card.qty <= 0) return {};
  const Preferences::Hold together(Preferences::Shared());
  CardUse use = Use(card);
  if (use.isUsed) GachaInventoryData::Instance().UpdatePref(card);
  return use;
}
