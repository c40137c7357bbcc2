#include "game/pvp/league_price.h"

#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/table_lines.h"

using enum LeagueCurrency;

static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }

LeaguePrice LeaguePrice::Read(const std::string& text) {
  const TableLine price(text, 0, '|');
  const bool isCoins = Globals::Equals(price.Text(0), "coin");
  const bool isCash = Globals::Equals(price.Text(0), "cash");
  return {isCoins ? Coins : isCash ? Cash : Steel, price.Int(1)};
}

std::string LeaguePrice::ToString() const {
  const char* sign = currency == Coins  ? Globals::SILVER_SYMBOL
                     : currency == Cash ? Globals::GOLD_SYMBOL
                                        : Globals::STEEL_SYMBOL;
  return fmt::format("{} {}", sign, amount);
}

int LeaguePrice::Balance() const {
  return currency == Coins ? Purse().Coins() : currency == Cash ? Purse().Cash() : Purse().Steel();
}

void LeaguePrice::Pay() const {
  if (currency == Coins) Purse().SubtractCoins(amount);
  if (currency == Cash) Purse().SubtractCash(amount);
  if (currency == Steel) Purse().SubtractSteel(amount);
}
