#pragma once
#include "game/state/purse/boost_system.h"
#include "game/tagteam/discounted_price.h"

/// Boosts on offer for fights of the teams, for cash. Before a fight the player's empty slots get one each, drawn from
/// those that he doesn't have there; after a lost one he can have all four kinds for his cards. Main thread only.
class TagBoostSale {
 public:
  // ---- Before a fight ----
  /// Draws anew.
  void GenerateOffers();
  /// For that slot; INVALID: it isn't empty.
  eTappableBuff OfferFor(int slot) const { return genratedBuff.at(static_cast<size_t>(slot)); }
  /// How many boosts one purchase brings.
  static int Quantity();
  int CostFor(int slot) const;
  int OfferedSlots() const;
  DiscountedPrice CostOfAll() const;
  // The player pays. One of each kind goes into the slot, the rest to his cards.
  void Equip(int slot);
  void EquipAll();

  // ---- After a lost fight: so many of each kind ----
  static DiscountedPrice CostOfMix(int quantity);
  static void BuyMix(int quantity);

 private:
  void Give(int slot) const;

  BoostSystem::Slots genratedBuff = BoostSystem::kEmpty;
};
