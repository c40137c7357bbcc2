#include "game/garage/money_price.h"

#include "game/state/globals.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/purse/user_data.h"

bool MoneyPrice::IsCheap() const {
  return amount <= (isCash ? Globals::AdMonitization_Gold : Globals::AdMonitization_Silver);
}

int MoneyPrice::Missing() const {
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  return std::max(amount - (isCash ? purse.Cash() : purse.Coins()), 0);
}

void MoneyPrice::Take() const {
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  isCash ? purse.SubtractCash(amount) : purse.SubtractCoins(amount);
}

std::string MoneyPrice::Text() const {
  using namespace Globals;
  return GetTextMeshProFontSymbols(isCash ? GOLD_SYMBOL : SILVER_SYMBOL) + " " + std::to_string(amount);
}
