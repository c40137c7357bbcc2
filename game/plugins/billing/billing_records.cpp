/*
 * Maps the billing records to their named JSON members and derives the price in millionths and the
 * currency symbol from the texts of the store. Both records turn to JSON through the same
 * descriptions.
 */
#include "game/plugins/billing/billing_records.h"

#include <algorithm>
#include <cmath>

#include "engine/core/members.h"
#include "engine/ui/utf8.h"
#include "game/plugins/currency/qv_currency_util.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/util.h"

// The quoted names are the keys in the JSON, so renaming one cuts the tie to whoever writes or
// reads it.
void SKUDetails::Describe(Members& m) {
  m("productId", productId)("description", description)("title", title)("type", type)("price", price);
  m("priceCurrencyCode", priceCurrencyCode)("subscriptionPeriod", subscriptionPeriod);
  m("freeTrialPeriod", freeTrialPeriod)("introductoryPrice", introductoryPrice);
  m("introductoryPricePeriod", introductoryPricePeriod)("introductoryPriceCycles", introductoryPriceCycles);
  m("introductoryPriceAmountMicros", introductoryPriceAmountMicros);
  m("priceWithLocalCurrencySymbol", priceWithLocalCurrencySymbol)("priceAmountMicros", priceAmountMicros);
  m("isNewPurchase", isNewPurchase)("purchaseType", purchaseType);
  // Computed from other fields when asked for, so there is no member that could take a value back.
  m.ReadOnly("CurrencySymbol", [this] { return CurrencySymbol(); });
}

int64_t SKUDetails::PriceAmountMicros() const {
  // Rounds instead of cutting off, so "0.99" gives 990000 even if the product lands just below it.
  // The clamp keeps huge numbers within int64_t, which ends near 9.22e18.
  return std::llrint(std::clamp(Util::ConvertStringToDouble(price) * 1'000'000, -9e18, 9e18));
}

std::string SKUDetails::CurrencySymbol() const {
  if (priceWithLocalCurrencySymbol.empty()) return QVCurrencyUtil::GetCurrencySymbol(priceCurrencyCode);
  // Cuts by code points, not bytes: "€0.99" gives the whole "€", which takes three bytes in UTF-8.
  return ToUtf8(FromUtf8(priceWithLocalCurrencySymbol).substr(0, 1));
}

std::string SKUDetails::ToString() const { return QVJsonHelper::Serialize(*this); }

void PurchaseDetails::Describe(Members& m) {
  m("orderId", orderId)("packageName", packageName)("productId", productId)("purchaseToken", purchaseToken);
  m("developerPayload", developerPayload)("purchaseTime", purchaseTime)("isAutoRenewing", isAutoRenewing);
  m("isPurchased", isPurchased)("isNewPurchase", isNewPurchase)("errorMsg", errorMsg)("errCode", errCode);
  m("purchaseType", purchaseType)("skuDetails", skuDetails);
}

std::string PurchaseDetails::ToJsonString() const { return QVJsonHelper::Serialize(*this); }
