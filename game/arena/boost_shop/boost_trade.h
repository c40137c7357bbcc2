#pragma once
#include <optional>

#include "game/state/game_enums.h"

/// How the player gets a boost for his next fight: from his cards or, when he has none, for money. The shop shows it.
/// Main thread only.
namespace BoostTrade {

enum class Means { Card, Cash, Coins };
struct Offer {
  Means means = Means::Card;
  int price = 0;
};

/// None for a boost that he neither has nor can buy. One that costs cash is not sold for coins.
std::optional<Offer> OfferOf(eTappableBuff boost);
bool CanPay(const Offer& offer);
/// Pays it and puts it into that slot. The boost that was there goes to his cards. False: he can't pay, or has it there
/// already, and nothing has changed.
bool Take(eTappableBuff boost, int slot);

}  // namespace BoostTrade
