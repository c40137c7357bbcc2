/*
 * Keeps amounts by currency name and sees to it that the default currency has an entry, on which
 * `SetQV_currency` depends because it changes an amount but never adds one.
 */
#include "game/online/qv_wallet.h"

#include "game/online/attributes.h"

namespace QV_Async {

std::shared_ptr<QV_Wallet> QV_Wallet::Create(const Fenwright::SharedUser& user) {
  return !user || user->wallet.currencies.IsEmpty() ? nullptr : MakeFrom<QV_Wallet>(user->wallet);
}

void QV_Wallet::CopyFrom(const Fenwright::FNWallet& wallet) {
  // Currencies that the wallet doesn't name keep their amounts.
  for (const auto& [currency, amount] : wallet.currencies) AddNewCurrency(currency, amount);
  Attributes(wallet.owner).Take("username", userName);
}

void QV_Wallet::SetQV_currency(float amount) {
  if (float* known = currencies.Find(kDefaultCurrency)) *known = amount;
}

float QV_Wallet::GetValue(std::string_view currency) const {
  const float* amount = currencies.Find(currency);
  return amount ? *amount : 0;
}

void QV_Wallet::AddNewCurrency(const std::string& currency, float amount) {
  currencies[kDefaultCurrency];  // makes it, at 0
  if (!currency.empty()) currencies[currency] = amount;
}

void QV_Wallet::Describe(Members& m) {
  m("currencies", currencies)("type", type)("userName", userName);
  // Goes through a local because the amount lives in the map; coming after `currencies`, it has
  // the last word on that entry when `m` is writing.
  float amount = QV_currency();
  m("QV_currency", amount)("customData", customData);
  if (m.IsWriting()) SetQV_currency(amount);
}

}  // namespace QV_Async
