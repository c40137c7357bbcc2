#pragma once
#include <string>

#include "engine/core/enum_names.h"

NAMED_ENUM(LeagueCurrency, Coins, Cash, Steel)

/// What a league asks for something.
struct LeaguePrice {
  LeagueCurrency currency = LeagueCurrency::Coins;
  int amount = 0;

  /// "coin|100" or "cash|1"; all other words are steel. Throws when it isn't such a pair.
  static LeaguePrice Read(const std::string& text);

  /// With the currency's sign, for a button.
  std::string ToString() const;
  /// What the player has of the currency.
  int Balance() const;
  bool CanPay() const { return Balance() >= amount; }
  void Pay() const;
};
