#include "game/garage/legend/legend_robot_offer.h"

#include "engine/storage/preferences.h"
#include "game/robots/legend_robot_records.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals_robots.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"

namespace {

using enum eLegendCurrency;

/// The player's shards are a card. Null when he never had any.
std::shared_ptr<GachaCard> Shards() { return GachaInventoryData::Instance().GetGachaCardInfo(eCardType::Shards); }

int Balance(eLegendCurrency currency) {
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  if (currency != SHARDS) return currency == COINS ? purse.Coins() : purse.Cash();
  const auto card = Shards();
  return card ? card->qty : 0;
}

void Take(eLegendCurrency currency, int amount) {
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  if (currency != SHARDS) return currency == COINS ? purse.SubtractCoins(amount) : purse.SubtractCash(amount);
  const auto card = Shards();
  card->qty -= amount;
  GachaInventoryData::Instance().UpdatePref(*card);
  PlayerGameCurrency::OnPaid();
}

/// Of several only one currency counts: shards come first.
GameCurrency PriceOfNew(const CRobot& robot) {
  const GameCurrency& cost = robot.m_objCost;
  return cost.Shards() > 0 ? GameCurrency(0, 0, cost.Shards()) : GameCurrency(cost.Coins(), cost.Cash(), 0);
}

}  // namespace

std::optional<LegendRobotOffer> LegendRobotOffer::Find(const std::string& robotName, eLeague league) {
  const CRobotsInfo& catalogue = CRobotsInfo::Instance();
  const CRobot* robot = catalogue.GetRobotInfo(robotName, league);
  if (!robot) return {};
  LegendRobotOffer offer{.robotName = robotName, .league = league};
  const auto owned = COwnedRobotsInfo::Instance().FindRobot(robotName);
  if (!owned) {
    const bool isForMoney = robot->m_ePurchaseType == eLegendRobotPurchaseType::IAP;
    if (isForMoney) {
      offer.productId = robot->m_sInAppId;
    } else {
      offer.price = PriceOfNew(*robot);
    }
    return offer;
  }
  const auto cost = catalogue.GetLeagueUpgradeCost(robotName, owned->PaidStage(), owned->m_eCurrLeague,
                                                   static_cast<int>(eUpgradeStage::Base), league);
  if (!cost) return {};
  offer.isUpgrade = true;
  offer.price = Globals::IsExclusiveRobot(robotName) ? GameCurrency(0, 0, Globals::GetShardsValueFromGold(cost->Cash()))
                                                     : GameCurrency(cost->Coins(), cost->Cash(), 0);
  return offer;
}

int LegendRobotOffer::PriceIn(eLegendCurrency currency) const {
  return currency == COINS ? price.Coins() : currency == CASH ? price.Cash() : price.Shards();
}

int LegendRobotOffer::MissingIn(eLegendCurrency currency) const {
  return std::max(PriceIn(currency) - Balance(currency), 0);
}

void LegendRobotOffer::Buy(eLegendCurrency currency) const {
  const Preferences::Hold together(Preferences::Shared());
  COwnedRobotsInfo& robots = COwnedRobotsInfo::Instance();
  if (isUpgrade) {
    robots.UpgradeRobotToStage(robotName, static_cast<int>(eUpgradeStage::Base), league);
  } else {
    robots.AddRobotInOwnedList(robotName, league);
  }
  Take(currency, PriceIn(currency));
  Equip(robotName);
}

void LegendRobotOffer::Equip(const std::string& robotName) {
  UserData::Instance().SetPlayerRobotName(robotName);
  LegendRobotRecords::LastEquippedLegendRobot = robotName;
}
