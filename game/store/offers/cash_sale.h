#pragma once
#include <optional>
#include <string>

#include "game/state/purse/reward_box.h"
#include "game/store/offers/robot_offers_handler.h"

class CPart;
class CRobot;
struct TitleOfferInfo;

/// A robot of the catalogue, one that was built for the player, or a part, for cash and at a discount: what the home
/// screen's deals sell, and the offers before fights of live events and leagues. It holds all that it needs, so it
/// outlives the offer that it was made from.
class CashSale {
 public:
  /// Nothing for a pack of the store, and for what the catalogue doesn't have.
  static std::optional<CashSale> Find(const TitleOfferInfo& offer);
  static std::optional<CashSale> Find(const LegendOfferInfo& offer);
  explicit CashSale(const BYOROfferInfo& offer) : CashSale(offer, offer.m_arrDisc) {}

  // ---- What it is: one of the three ----
  const CRobot* robot = nullptr;
  const CPart* part = nullptr;
  eElement element = eElement::NONE;  ///< of an elemental part
  std::optional<BYOROfferInfo> built;

  /// "kordath", also of a part; of a built robot its own name.
  std::string Name() const;
  /// For `AssetBundles::LoadResource`.
  std::string PicturePath() const;
  // As new, and the most that upgrades make of it.
  int Rank() const;
  int MaxRank() const;

  // ---- The price, in cash ----
  int originalCost = 0;
  int percent = 0;  ///< off
  int cost = 0;
  /// What the player lacks to buy it.
  int Missing() const;

  /// It would bring the player something: he has no such robot in this league or a higher one.
  bool IsOn() const;
  /// Gives it and takes the price, all together, and answers what he got. Nothing: nothing of it happened. Of a built
  /// robot he gets only the parts when none of his places for such robots is free.
  std::optional<RewardItem> Buy() const;

 private:
  CashSale() = default;
  CashSale(const BYOROfferInfo& offer, const Discounts& discounts);
  void SetPrice(int price, const Discounts& discounts);
  RewardItem Give() const;
};
