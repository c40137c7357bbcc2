#pragma once
#include <optional>

#include "game/garage/money_price.h"

struct ColorPack;

namespace PaintPrice {

/// What a colour pack costs in the paint shop: coins where it has a price in coins, else cash. Nothing: it isn't sold.
std::optional<MoneyPrice> Of(const ColorPack& pack);

}  // namespace PaintPrice
