#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/members.h"

/// One entry of the price list: what something costs, or how much of it there is, and its badges in the store. Several
/// tuning numbers of the economy are such items, too. Main thread only, but for the plain members.
class PricingItem {
 public:
  std::string itemName;  ///< under which it was looked up
  std::string categoryName;
  std::string discountAmount;  ///< some callers read it as a number
  bool isNewItem = false;
  bool isHotSale = false;
  bool isOnSale = false;
  bool isDiscounted = false;
  int quantity = 0;
  int itemOrder = 0;
  void Describe(Members& m);

  /// 0 when it has no such price. The currency is tried as given, then in lower and in upper case.
  double GetPrice(std::string_view currencyName) const;
  template <NamedEnum E>
  double GetPrice(E currency) const {
    return GetPrice(NameOf(currency));
  }
  /// Without the fraction; the smallest int for an infinite price, which is none.
  template <NamedEnum E>
  int GetPrice_Int(E currency) const {
    return WholePrice(GetPrice(currency));
  }
  /// One of the free texts "Extra_1" to "Extra_11", or an empty one.
  std::string GetExtra(std::string_view extraName) const;

  using Prices = std::map<std::string, double>;
  using Extras = std::map<std::string, std::string>;
  void SetPrices(Prices prices) { m_currenciesDict = std::move(prices); }
  void SetExtras(Extras extras) { m_extrasDict = std::move(extras); }

 private:
  static int WholePrice(double price);

  // JSON objects as texts, read on first use.
  std::string m_currencies;
  std::string m_extras;
  mutable std::optional<Prices> m_currenciesDict;
  mutable std::optional<Extras> m_extrasDict;
};
