/*
 * Turns each billing request into a static call on the Android plugin, with the Android context as
 * first argument. Requests that only start something go through `Call`, which tells whether the
 * call was made; the two questions about owned items go through `Ask`, which waits for a text that
 * is then parsed as JSON. Both check the platform first, so elsewhere the plugin isn't touched.
 * Nothing is kept here between calls.
 */
#include "game/plugins/billing/native_code_impl.h"

#include "game/plugins/billing/billing_log.h"
#include "game/utils/android_native_manager.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/json_value.h"
#include "game/utils/qv_json_helper.h"

namespace {

constexpr const char* kPlugin = "com.halvanegames.plugins.iap.IAPManagerForUnity";

/// What the player owns is asked for by these two kinds alone.
std::string OwnedKindOf(QVPurchaseType type) { return type == QVPurchaseType::SUBSCRIPTION ? "SUBS" : "INAPP"; }
// NONE keeps its own word here, whereas `OwnedKindOf` would make it INAPP. CONSUMABLE and
// NON_CONSUMABLE both become INAPP, so this text doesn't tell them apart.
std::string KindOf(QVPurchaseType type) { return type == QVPurchaseType::NONE ? "NONE" : OwnedKindOf(type); }

bool IsSupported() {
  const bool isSupported = DeviceInfoManager::GetPlatform() == Plateform::Android;
  if (!isSupported) BillingLog::Log("Platform Not Supported");
  return isSupported;
}

template <class... Args>
bool Call(const char* method, const Args&... arguments) {
  return IsSupported() && AndroidNativeManager::CallStatic(
                              kPlugin, method, {AndroidNativeManager::GetContextForAndroid(), arguments...});
}

template <class... Args>
std::string Ask(const char* method, const Args&... arguments) {
  if (!IsSupported()) return {};
  return AndroidNativeManager::CallStatic<std::string>(kPlugin, method,
                                                       {AndroidNativeManager::GetContextForAndroid(), arguments...});
}

}  // namespace

bool NativeCodeImpl::QueryIAPItems(const ProductTypes& products) {
  JsonValue::Map kinds;
  // A consumable "gems" and a subscription "vip" go out as {"gems":"INAPP","vip":"SUBS"}.
  for (const auto& [id, type] : products) kinds[id] = KindOf(type);
  const std::string json = JsonValue(kinds).ToJson();
  BillingLog::Log("Item Sending to Native Code:{0}", json);
  return Call("querySkuDetails", json);
}

bool NativeCodeImpl::PurchaseItem(const std::string& productId, QVPurchaseType type) {
  return Call("purchaseItem", productId, KindOf(type));
}
bool NativeCodeImpl::UpgradeOrDowngradeSubscription(const std::string& newProductId, const std::string& oldProductId,
                                                    const std::string& proration) {
  return Call("upgradeOrDowngradeSubscription", newProductId, oldProductId, proration);
}
bool NativeCodeImpl::ConsumeItem(const std::string& productId, const std::string& purchaseToken) {
  return Call("consumeProduct", productId, purchaseToken);
}
bool NativeCodeImpl::Restore() { return Call("restoreAlreadyPurchasedItems"); }

std::optional<Purchases> NativeCodeImpl::GetAlreadyOwnedItems(QVPurchaseType type) {
  const auto list =
      QVJsonHelper::Deserialize<std::vector<PurchaseDetails>>(Ask("getAlreadyPurchasedItems", OwnedKindOf(type)));
  BillingLog::Log("Owned: {0}", list ? std::to_string(list->size()) : "unknown");
  // Unknown must stay apart from none: an unreadable answer gives nothing, an empty list gives an
  // empty map.
  if (!list) return {};
  Purchases purchases;
  // Keyed by product: if the list has two purchases of the same one, the later stays.
  for (const PurchaseDetails& purchase : *list) purchases[purchase.productId] = purchase;
  return purchases;
}

std::optional<PurchaseDetails> NativeCodeImpl::IsItemAlreadyPurchased(const std::string& productId,
                                                                      QVPurchaseType type) {
  return QVJsonHelper::Deserialize<PurchaseDetails>(Ask("isItemAlreadyPurchased", productId, OwnedKindOf(type)));
}
