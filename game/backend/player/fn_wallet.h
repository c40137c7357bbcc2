#pragma once
#include <string>

#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/framework/reply.h"
#include "game/backend/shared_user.h"

namespace Fenwright {

class FNWallet;

namespace Events {
struct Wallet {
  static inline HubEvent<FNWallet> OnWalletUpdated{"OnWalletUpdated"};
  static inline HubEvent<FNException> OnWalletUpdateFailed{"OnWalletUpdateFailed"};
  static inline HubEvent<FNWallet> OnWalletDebitSuccess{"OnWalletDebitSuccess"};
  static inline HubEvent<FNException> OnWalletDebitFailed{"OnWalletDebitFailed"};
  static inline HubEvent<FNWallet> OnWalletCreditSuccess{"OnWalletCreditSuccess"};
  static inline HubEvent<FNException> OnWalletCreditFailed{"OnWalletCreditFailed"};
};
}  // namespace Events

/// What a player owns at the backend, as its last reply said. Whether he can pay a debit is for the backend to decide.
class FNWallet {
 public:
  explicit FNWallet(FNUser& owner) : owner(owner) {}
  FNWallet(const FNWallet&) = delete;  // it would outlive its owner

  OrderedMap<float> currencies;
  FNUser& owner;

  /// Throws std::out_of_range for a currency that no reply has named.
  float get(std::string_view currency) const;

  void Refresh(const std::string& TAG);
  void Credit(const OrderedMap<float>& amounts, const std::string& TAG);
  void Debit(const OrderedMap<float>& amounts, const std::string& TAG);

  /// Takes over the balances that a reply's wallet names.
  void update(const Reply& wallet);
};

}  // namespace Fenwright
