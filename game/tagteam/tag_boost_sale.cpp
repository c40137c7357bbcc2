/*
 * Sells boosts for cash in two ways. Before a fight `GenerateOffers` fills `genratedBuff`, and
 * prices, purchases and the count of offers read that array, so it has to run first. After a lost
 * fight the mix needs no draw, since it holds every kind in `kAll`. Purchases take their price
 * from the same functions that answer for it beforehand.
 */
#include "game/tagteam/tag_boost_sale.h"

#include "engine/storage/preferences.h"
#include "game/fight/boosts/tappable_buffs_data.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/utility_geometry.h"
#include "game/tagteam/tag_progression_controller.h"

using enum eTappableBuff;

namespace {

constexpr int kSlots = BoostSystem::MAX_BOOST_COUNT;
constexpr eTappableBuff kAll[] = {FULL_HEALTH, FULL_BATTLEGUAGE, DOUBLE_DAMAGE, FULL_DEFENSE};

BoostSystem& Boosts() { return UserData::Instance().m_BoostSystem; }
PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }

int CostOf(eTappableBuff boost) {
  const TappableBuffConstants* constants = TappableBuffsData::Instance().GetTappableBuffData(boost);
  return constants ? constants->m_objBuffCost.Cash() : 0;
}

DiscountedPrice WithDiscount(int cost) {
  return DiscountedPrice::RoundedDown(cost, TagProgressionController::Instance().boostDiscount.ForPlayer());
}

}  // namespace

// ---- Before a fight ----

void TagBoostSale::GenerateOffers() {
  std::vector<eTappableBuff> candidates;
  for (const int boost : Utility::GenerateRandomIntArray(std::size(kAll))) {
    // A negative index means that the boost sits in none of the player's slots.
    if (Boosts().GetPlayerBoostIndex(kAll[boost]) < 0) candidates.push_back(kAll[boost]);
  }
  // Each offer is taken off the candidates. With two candidates and three empty slots, the last
  // slot stays INVALID.
  for (size_t slot = 0; slot < genratedBuff.size(); ++slot) {
    const bool isOffered = Boosts().m_PlayerBoosts[slot] == INVALID && !candidates.empty();
    genratedBuff[slot] = isOffered ? candidates.back() : INVALID;
    if (isOffered) candidates.pop_back();
  }
}

// Never below one, even when the setting is 0.
int TagBoostSale::Quantity() { return std::max(TagProgressionController::Instance().boostQty, 1); }

// Without discount: at 10 apiece and a quantity of 3, a single slot costs 30.
int TagBoostSale::CostFor(int slot) const { return CostOf(OfferFor(slot)) * Quantity(); }

int TagBoostSale::OfferedSlots() const { return kSlots - static_cast<int>(std::ranges::count(genratedBuff, INVALID)); }

DiscountedPrice TagBoostSale::CostOfAll() const {
  int cost = 0;
  for (int slot = 0; slot < kSlots; ++slot) cost += CostFor(slot);
  // The discount is taken once from the whole sum, so rounding happens once and not per slot.
  return WithDiscount(cost);
}

void TagBoostSale::Give(int slot) const {
  const eTappableBuff boost = OfferFor(slot);
  if (boost == INVALID) return;
  Boosts().SavePlayerBoost(slot, boost);
  // One is in the slot already: of a quantity of 3, two go to the inventory.
  if (Quantity() > 1) Globals::PutBuffToInventory(boost, Quantity() - 1);
}

void TagBoostSale::Equip(int slot) {
  // The hold spans both the payment and the boost.
  const Preferences::Hold together(Preferences::Shared());
  Purse().SubtractCash(CostFor(slot));
  Give(slot);
}

void TagBoostSale::EquipAll() {
  const Preferences::Hold together(Preferences::Shared());
  Purse().SubtractCash(CostOfAll().cost);
  for (int slot = 0; slot < kSlots; ++slot) Give(slot);
}

// ---- After a lost one ----

DiscountedPrice TagBoostSale::CostOfMix(int quantity) {
  int cost = 0;
  for (const eTappableBuff boost : kAll) cost += CostOf(boost) * quantity;
  return WithDiscount(cost);
}

void TagBoostSale::BuyMix(int quantity) {
  const Preferences::Hold together(Preferences::Shared());
  Purse().SubtractCash(CostOfMix(quantity).cost);
  for (const eTappableBuff boost : kAll) Globals::PutBuffToInventory(boost, quantity);
}
