#pragma once
#include <string>

struct GachaCard;

/// What came of using one of the player's cards.
struct CardUse {
  std::string message;  ///< the key of what he is told; empty: nothing
  bool isUsed = false;  ///< the card gave what it is good for, and there are fewer now
  int missingEnergy = 0;

  /// The card stays in the inventory, also with a quantity of 0. One that would do nothing isn't used.
  static CardUse Of(GachaCard& card);
};
