#include "game/plugins/attribution/apps_flyer_purchase_details.h"

#include "engine/ui/utf8.h"
#include "game/utils/debug.h"
#include "game/utils/json_value.h"
#include "game/utils/qv_json_extensions.h"

namespace QVPlugins {

void AppsFlyerPurchaseDetails::Describe(Members& m) {
  m("ProductId", ProductId)("Price", Price)("Currency", Currency)("OrderId", OrderId);
}

std::optional<AppsFlyerPurchaseDetails> AppsFlyerPurchaseDetails::FromQVPurchaseDetails(const std::string& json) {
  const JsonValue map = Json::Deserialize(json);
  if (!map.AsMap()) {
    QVPluginsLogs::LogError("[AppsFlyerPurchaseDetails.FromQVPurchaseDetails] jsonDict is null");
    return std::nullopt;
  }
  return AppsFlyerPurchaseDetails{.ProductId = GetValue(map, "productId"),
                                  .Price = GetValue(map, "price"),
                                  .Currency = GetValue(map, "priceCurrencyCode"),
                                  .OrderId = GetValue(map, "orderId")};
}

std::optional<std::string> AppsFlyerPurchaseDetails::GetValue(const JsonValue& map, const std::string& key) {
  if (map.AsMap() && map.AsMap()->Has(key)) {
    const JsonValue& value = map[key];
    if (value.IsNull()) return std::nullopt;
    return value.AsText() ? *value.AsText() : value.ToJson(false);
  }
  const JsonValue& product = map["skuDetails"];
  if (product.AsMap()) return GetValue(product, key);
  if (product.AsText()) return GetValue(Json::Deserialize(*product.AsText()), key);
  QVPluginsLogs::LogError("[AppsFlyerPurchaseDetails.GetValue] " + key + " not found in data");
  return std::nullopt;
}

std::string AppsFlyerPurchaseDetails::ToString() const { return QVJsonExtensions::SerializeToJson(*this); }

void AppsFlyerPurchaseDetails::PringLargeLog(const std::string& text) {
  constexpr size_t kPiece = 1000;
  const std::u32string letters = FromUtf8(text);
  for (size_t at = 0; at < letters.size(); at += kPiece) LogInfo("{}", ToUtf8(letters.substr(at, kPiece)));
}

}  // namespace QVPlugins
