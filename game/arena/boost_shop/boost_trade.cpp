#include "game/arena/boost_shop/boost_trade.h"

#include "engine/storage/preferences.h"
#include "game/fight/boosts/tappable_buffs_data.h"
#include "game/reports/spending_reports.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"

using enum BoostTrade::Means;

namespace {

const char* CodeOf(eTappableBuff boost) { return kBoostCodes.at(static_cast<size_t>(boost)); }

void TakeCard(eTappableBuff boost) {
  GachaInventoryData& cards = GachaInventoryData::Instance();
  const int place = cards.GetCardIndex(eCardType::Booster, CodeOf(boost));
  GachaCard& card = *cards.GetGachaInventoryDataList().at(static_cast<size_t>(place));
  --card.qty;
  cards.UpdatePref(card);
  if (card.qty < 1) cards.DeleteCardData(place);
}

void Pay(eTappableBuff boost, const BoostTrade::Offer& offer) {
  if (offer.means == Card) return TakeCard(boost);
  const bool isCash = offer.means == Cash;
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  isCash ? purse.SubtractCash(offer.price) : purse.SubtractCoins(offer.price);
  const Payment paid = isCash ? Payment::Cash(offer.price) : Payment::Coins(offer.price);
  paid.Send("Buff_Shop", NameOf(boost) + ";;;;;;;;;;Sink");
  PlayerWalletQVA::SendBoostModEnhancerSinkQVA("Boost", NameOf(boost), paid);
}

}  // namespace

std::optional<BoostTrade::Offer> BoostTrade::OfferOf(eTappableBuff boost) {
  const auto card = GachaInventoryData::Instance().GetGachaCardInfo(eCardType::Booster, CodeOf(boost));
  if (card && card->qty > 0) return Offer{Card, 0};
  const TappableBuffConstants* constants = TappableBuffsData::Instance().GetTappableBuffData(boost);
  if (!constants) return {};
  const GameCurrency& price = constants->m_objBuffCost;
  if (price.Cash() > 0) return Offer{Cash, price.Cash()};
  if (price.Coins() > 0) return Offer{Coins, price.Coins()};
  return {};
}

bool BoostTrade::CanPay(const Offer& offer) {
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  return offer.means == Card || offer.price <= (offer.means == Cash ? purse.Cash() : purse.Coins());
}

bool BoostTrade::Take(eTappableBuff boost, int slot) {
  BoostSystem& boosts = UserData::Instance().m_BoostSystem;
  const eTappableBuff before = boosts.GetPlayerBoost(slot);
  const std::optional<Offer> offer = OfferOf(boost);
  if (before == boost || !offer || !CanPay(*offer)) return false;
  const Preferences::Hold together(Preferences::Shared());
  Pay(boost, *offer);
  Globals::PutBuffToInventory(before, 1);
  boosts.SavePlayerBoost(slot, boost);
  return true;
}
