/*
 * Puts the game's purchase calls on top of IAPManager: it picks the way to buy, adds up what was
 * spent, and merges the product list with the inventory file before the billing client starts.
 */
#include "game/plugins/billing/iap_controller.h"

#include "game/plugins/billing/billing_log.h"
#include "game/plugins/currency/qv_currency_util.h"
#include "game/plugins/plugins_manager.h"
#include "game/utils/json_value.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/util.h"

namespace {

constexpr const char* kSpent = "QV_IAP_PLUGIN_AMOUNT_SPEND_USD";
constexpr const char* kInventory = "unibillInventory.json";

// A missing, non-text or unknown type gives NONE. The match is exact, so "consumable" in lower
// case is NONE too.
QVPurchaseType TypeOf(const JsonValue& product) {
  const std::string* type = product["@purchaseType"].AsText();
  if (!type) return QVPurchaseType::NONE;
  if (*type == "Consumable") return QVPurchaseType::CONSUMABLE;
  if (*type == "NonConsumable") return QVPurchaseType::NON_CONSUMABLE;
  return *type == "Subscription" ? QVPurchaseType::SUBSCRIPTION : QVPurchaseType::NONE;
}

}  // namespace

void IAPController::PurchaseItem(const std::string& productId, QVPurchaseType type, QVProrationType proration) {
  // A product of a subscription group may have to replace one that the player holds, so it takes
  // the other way, and the given type isn't used.
  if (IAPManager::IsExistInSubscriptionGroup(productId)) {
    IAPManager::UpgradeOrDowngradeSubscription(productId, proration);
  } else {
    IAPManager::PurchaseItem(productId, type);
  }
}

void IAPController::SetIAPAmountSpent(double amount, const std::string& currencyCode) {
  // The conversion waits until the currency helper is ready, so the arguments are captured by
  // copy.
  QVCurrencyUtil::Initialize([amount, currencyCode] {
    const auto dollars = static_cast<float>(QVCurrencyUtil::GetPriceInUSD(amount, currencyCode));
    // The old total is read inside the callback, not before it, so purchases that wait together
    // all count: 5 and then 3 dollars on top of 10 make 18.
    QVPlayerPref::SetFloat(kSpent, GetIAPAmountSpent() + dollars);
    BillingLog::Log("SavedAmount:{0}", GetIAPAmountSpent());
  });
}

float IAPController::GetIAPAmountSpent() { return static_cast<float>(QVPlayerPref::GetDouble(kSpent)); }

void QVIAPManager::Initialize(ProductTypes products, IAPManager::SubscriptionGroups groups) {
  const std::string plugin = PluginsManager::GetVariableValue("QV_IAP_PLUGIN_TO_USE").value_or("");
  BillingLog::Log("Initializaing QV Billing Client{0}", plugin.empty() ? "" : " from game variable, value:" + plugin);
  IAPManager::Initialize(MergeWithUnibillJsonFile(std::move(products)), std::move(groups));
}

ProductTypes QVIAPManager::MergeWithUnibillJsonFile(ProductTypes products) {
  const JsonValue inventory = Json::Deserialize(Util::ReadFileFromResourceFolder(kInventory).value_or(""));
  const JsonValue::Map* items = inventory["purchasableItems"].AsMap();
  // Without a readable list the caller's own products are still returned and go on to the client.
  if (!items) {
    LogError("{} can't be read: nothing can be bought", kInventory);
    return products;
  }
  // An id that the caller gave already is left alone by try_emplace.
  for (const auto& [id, product] : *items) products.try_emplace(id, TypeOf(product));
  return products;
}
