#include "game/garage/paint/paint_price.h"

#include "game/robots/color_pack_info.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/purse/user_data.h"

std::optional<PaintPrice> PaintPrice::Of(const ColorPack& pack) {
  if (pack.m_objPriceInCoins > 0) return PaintPrice{false, pack.m_objPriceInCoins};
  if (pack.m_objPriceInCash > 0) return PaintPrice{true, pack.m_objPriceInCash};
  return pack.m_objPriceInCoins == 0 ? std::optional(PaintPrice{}) : std::nullopt;  // a gift of the price list
}

bool PaintPrice::IsCheap() const {
  return amount <= (isCash ? Globals::AdMonitization_Gold : Globals::AdMonitization_Silver);
}

int PaintPrice::Missing() const {
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  return std::max(amount - (isCash ? purse.Cash() : purse.Coins()), 0);
}

void PaintPrice::Take() const {
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  isCash ? purse.SubtractCash(amount) : purse.SubtractCoins(amount);
}

std::string PaintPrice::Text() const {
  using namespace Globals;
  return GetTextMeshProFontSymbols(isCash ? GOLD_SYMBOL : SILVER_SYMBOL) + " " + std::to_string(amount);
}
