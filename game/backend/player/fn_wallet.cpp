#include "game/backend/player/fn_wallet.h"

#include "game/backend/framework/base_request.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

using Hub = Events::Wallet;

static void Ask(FNWallet& wallet, REQ_TYPE type, std::string_view path, const OrderedMap<float>& amounts,
                const std::string& TAG, const HubEvent<FNWallet>& succeeded, const HubEvent<FNException>& failed) {
  const SharedUser owner = wallet.owner.shared_from_this();
  BaseRequest request(type, path, {owner->mode, owner->id}, TAG);
  for (const auto& [currency, amount] : amounts) request.AddField(currency, fmt::to_string(amount));
  request.Execute(succeeded, failed, [owner](const Reply& reply) -> const FNWallet& {
    auto wallet = reply.Find("wallet");
    if (!wallet) wallet = reply.Find("updated_wallet");
    if (wallet) owner->wallet.update(*wallet);
    return owner->wallet;
  });
}

void FNWallet::Refresh(const std::string& TAG) {
  Ask(*this, REQ_TYPE::HTTP_GET, "wallet/{0}/{1}", {}, TAG, Hub::OnWalletUpdated, Hub::OnWalletUpdateFailed);
}
void FNWallet::Credit(const OrderedMap<float>& amounts, const std::string& TAG) {
  Ask(*this, REQ_TYPE::HTTP_POST, "wallet/{0}/{1}/credit", amounts, TAG, Hub::OnWalletCreditSuccess,
      Hub::OnWalletCreditFailed);
}
void FNWallet::Debit(const OrderedMap<float>& amounts, const std::string& TAG) {
  Ask(*this, REQ_TYPE::HTTP_POST, "wallet/{0}/{1}/debit", amounts, TAG, Hub::OnWalletDebitSuccess,
      Hub::OnWalletDebitFailed);
}

float FNWallet::get(std::string_view currency) const {
  if (const float* balance = currencies.Find(currency)) return *balance;
  throw std::out_of_range(fmt::format("the wallet has no {}", currency));
}

void FNWallet::update(const Reply& wallet) {
  const auto named = wallet.Find("currencies");
  if (!named) return;
  OrderedMap<float> balances;
  for (const auto& [currency, amount] : named->Map()) {
    balances[currency] = static_cast<float>(Reply(amount, currency).Number());
  }
  for (const auto& [currency, balance] : balances) currencies[currency] = balance;
}

}  // namespace Fenwright
