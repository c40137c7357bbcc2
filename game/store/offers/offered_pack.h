#pragma once
#include <memory>
#include <optional>
#include <string>

#include "game/store/offers/pack_extras.h"

class CohortedIapOfferData;
struct TitleOfferInfo;

/// A pack of coins or cash that the home screen offers with a bonus: that of a cohorted offer if one runs for the pack,
/// else some percent of the pack.
struct OfferedPack {
  /// For a pack that is shown now. Nothing for other offers, and when the store has no such pack.
  static std::optional<OfferedPack> Find(const TitleOfferInfo& offer);

  std::string productId;
  bool isCash = false;
  std::string title;  ///< its key
  std::string picture;
  int quantity = 0;   ///< for the player's tier
  int percent = 0;    ///< more, without a cohorted offer
  PackExtras extras;  ///< for `InappPurchase::BuyProduct`

  /// Null without one.
  std::shared_ptr<CohortedIapOfferData> CohortedOffer() const;
  int Bonus() const;
  /// The bonus as a share of the pack.
  int BonusPercent() const;
};
