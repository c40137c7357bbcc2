#pragma once
#include <optional>
#include <string>

#include "engine/core/members.h"

class JsonValue;

namespace QVPlugins {

/// What the attribution service learns of a purchase, taken from the JSON of the billing client.
struct AppsFlyerPurchaseDetails {
  std::optional<std::string> ProductId;
  std::optional<std::string> Price;     ///< "0.99"
  std::optional<std::string> Currency;  ///< "EUR"
  std::optional<std::string> OrderId;
  void Describe(Members& m);

  /// Nothing for what is no JSON object. What it lacks is logged, and missing here too.
  static std::optional<AppsFlyerPurchaseDetails> FromQVPurchaseDetails(const std::string& json);
  /// Looks in the map and then in its "skuDetails", which may be a map or its JSON.
  static std::optional<std::string> GetValue(const JsonValue& map, const std::string& key);
  std::string ToString() const;

  /// Logs a text that is too long for one line, in pieces.
  static void PringLargeLog(const std::string& text);
};

}  // namespace QVPlugins
