/*
 * Reads one item's prices and extras out of two JSON texts that are parsed only when first asked
 * for. The parsed maps are kept in mutable members, so even the const getters write to the item.
 * SetPrices and SetExtras fill those maps directly, and the texts are then not looked at.
 */
#include "game/plugins/pricing/pricing_item.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/core/text.h"
#include "game/utils/qv_json_helper.h"

void PricingItem::Describe(Members& m) {
  m("categoryName", categoryName)("discountAmount", discountAmount);
  // Two keys differ from their members, "isHotSell" and "isOnSell"; they have to stay as they are
  // for stored lists to be read.
  m("isNewItem", isNewItem)("isHotSell", isHotSale)("isOnSell", isOnSale)("isDiscounted", isDiscounted);
  m("quantity", quantity)("itemOrder", itemOrder)("currencies", m_currencies)("extras", m_extras);
}

double PricingItem::GetPrice(std::string_view currencyName) const {
  if (!m_currenciesDict) m_currenciesDict = QVJsonHelper::Deserialize<Prices>(m_currencies);
  if (!m_currenciesDict) return 0;
  for (const std::string& key : {std::string(currencyName), ToLower(currencyName), ToUpper(currencyName)}) {
    if (const auto price = m_currenciesDict->find(key); price != m_currenciesDict->end()) return price->second;
  }
  return 0;
}

int PricingItem::WholePrice(double price) {
  constexpr int kSmallest = std::numeric_limits<int>::min(), kLargest = std::numeric_limits<int>::max();
  // NaN has to go first: clamp would let it through, and casting it to int is undefined.
  if (std::isnan(price)) return 0;
  if (std::isinf(price)) return kSmallest;
  // 3.99 becomes 3, and 5000000000 becomes 2147483647.
  return static_cast<int>(std::clamp<double>(price, kSmallest, kLargest));
}

std::string PricingItem::GetExtra(std::string_view extraName) const {
  if (!m_extrasDict) m_extrasDict = QVJsonHelper::Deserialize<Extras>(m_extras);
  if (!m_extrasDict) return {};
  const auto extra = m_extrasDict->find(std::string(extraName));
  return extra == m_extrasDict->end() ? std::string() : extra->second;
}
