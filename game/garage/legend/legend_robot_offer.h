#pragma once
#include <optional>
#include <string>

#include "game/state/game_enums.h"
#include "game/state/purse/game_currency.h"

enum class eLegendCurrency { COINS, CASH, SHARDS };

/// What the store of stock robots asks for a robot in one league: for a new one, or to bring the player's own there.
struct LegendRobotOffer {
  /// Nothing: he has it in that league or a higher one, or there is none.
  static std::optional<LegendRobotOffer> Find(const std::string& robotName, eLeague league);

  std::string robotName;
  eLeague league = eLeague::BRONZE;
  bool isUpgrade = false;
  GameCurrency price;     ///< in each currency; 0: it isn't sold for that
  std::string productId;  ///< that sells it for money, and then for nothing else

  int PriceIn(eLegendCurrency currency) const;
  /// What the player still lacks.
  int MissingIn(eLegendCurrency currency) const;
  /// Takes the price, gives the robot and equips it.
  void Buy(eLegendCurrency currency) const;
  static void Equip(const std::string& robotName);
};
