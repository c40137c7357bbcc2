#pragma once
#include <string>

/// What the offers of this moment add to a pack of coins or cash. The store shows it on the pack's poster and hands the
/// same answer to `InappPurchase::BuyProduct`: the player gets what he saw, also when the offer ends while he pays.
struct PackExtras {
  /// For a pack that the store shows now. Offers that only some players get begin with this question. Nothing for other
  /// products.
  static PackExtras Find(const std::string& productId);
  /// Of the contextual offer alone, when it is for this pack: its popup sells it.
  static PackExtras FindContextual(const std::string& productId);
  /// What the tier of the career adds without any offer, to quick top-ups too.
  static int OfTier(const std::string& productId);

  /// Coins or cash on top of the pack's own quantity.
  int Total(int quantity) const;

  std::string cohortedOfferId;  ///< the offer in `CohortedIAPOffer`; it replaces all others
  int cohortedBonus = 0;
  int incrementalPayout = 0;       ///< more for the tier of the career
  int timedPayout = 0;             ///< more at these hours
  std::string contextualOfferKey;  ///< the offer in `ContextualOffersHandler`, for cash only
  int contextualPercent = 0;
};
