#pragma once
#include "engine/core/ordered_map.h"
#include "game/backend/shared_user.h"
#include "game/online/record.h"

namespace Fenwright {
class FNWallet;
}

namespace QV_Async {

/// What a player owns at the backend. There is always the currency "QV_currency".
class QV_Wallet : public Record<QV_Wallet> {
 public:
  OrderedMap<float> currencies;
  std::string type = "QV_Async.QV_Wallet";
  std::string userName;
  std::string customData;

  QV_Wallet() { currencies[kDefaultCurrency] = 0; }
  using Record::Create;
  /// Null for a player whose wallet names no currency.
  static std::shared_ptr<QV_Wallet> Create(const Fenwright::SharedUser& user);
  void CopyFrom(const Fenwright::FNWallet& wallet);

  float QV_currency() const { return GetValue(kDefaultCurrency); }
  /// Only where the currency is known.
  void SetQV_currency(float amount);
  /// 0 for a currency that isn't known.
  float GetValue(std::string_view currency) const;
  void AddNewCurrency(const std::string& currency, float amount);

  void Describe(Members& m);

 private:
  static constexpr const char* kDefaultCurrency = "QV_currency";
};

}  // namespace QV_Async
