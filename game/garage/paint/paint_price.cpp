#include "game/garage/paint/paint_price.h"

#include "game/robots/color_pack_info.h"

std::optional<MoneyPrice> PaintPrice::Of(const ColorPack& pack) {
  if (pack.m_objPriceInCoins > 0) return MoneyPrice{false, pack.m_objPriceInCoins};
  if (pack.m_objPriceInCash > 0) return MoneyPrice{true, pack.m_objPriceInCash};
  return pack.m_objPriceInCoins == 0 ? std::optional(MoneyPrice{}) : std::nullopt;  // a gift of the price list
}
