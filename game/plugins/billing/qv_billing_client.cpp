/*
 * Sends billing calls through `NativeCodeImpl` and turns the phone's JSON answers into events and
 * callbacks. Products and purchases are answered by static events; consumptions and restores wait
 * in two static lists until an answer takes them out. `Initialize` has to come first, because it
 * makes the object that takes the phone's messages. When a purchase, consumption or restore can't
 * be sent, a failure is made up here and delivered in a later frame by the same way as a real
 * answer.
 */
#include "game/plugins/billing/qv_billing_client.h"

#include <regex>
#include <utility>

#include "device/later.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "game/plugins/billing/billing_log.h"
#include "game/plugins/billing/iap_manager.h"
#include "game/plugins/billing/native_code_impl.h"
#include "game/utils/json_value.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/util.h"

namespace {

// Registers the message handlers under text names. Whoever calls by name has to match the text,
// not the C++ name, so a renamed method must keep its text or the sender must change too.
const auto s_class =
    RegisterComponent<QVBillingClient>()
        .Operation("OnQuerySKUDetailsNativeCompleteListener", &QVBillingClient::OnQuerySKUDetailsNativeCompleteListener)
        .Operation("OnPurchaseCompleteNativeListener", &QVBillingClient::OnPurchaseCompleteNativeListener)
        .Operation("OnConsumeCompleteNativeListener", &QVBillingClient::OnConsumeCompleteNativeListener)
        .Operation("OnRestoreCompleteNativeListener", &QVBillingClient::OnRestoreCompleteNativeListener);

constexpr const char* kName = "QVBillingClient";

/// Records stand in an answer as JSON, or as a text that is JSON.
std::string TextOf(const JsonValue& value) {
  // Both shapes end as the same text: the array [1] and the text "[1]" each give [1]. A bool true
  // becomes the text true, which `OnConsumeCompleteNativeListener` relies on.
  if (value.IsNull()) return {};
  const std::string* text = value.AsText();
  return text ? *text : value.ToJson();
}

/// Who has the token could consume the purchase.
std::string WithoutTokens(const std::string& json) {
  // The backslashes are optional because a record may be a text within the JSON, where its quotes
  // are escaped. The value ends at the next quote or backslash, so purchaseToken":"abc" becomes
  // purchaseToken":"***".
  static const std::regex token(R"re((purchaseToken\\*"\s*:\s*\\*")[^"\\]*)re");
  return std::regex_replace(json, token, "$1***");
}

}  // namespace

// ---- Products ----

void QVBillingClient::Initialize(const ProductTypes& products) {
  // The object itself is the mark that this has run. `isInitialized` can't serve for that, since
  // it turns true only after the store has answered.
  if (FindObject(kName)) return BillingLog::Log("Already Initialize");
  // The object must stand before the question goes out, since it takes the answer.
  Object* client = Object::Make(kName);
  client->Add<QVBillingClient>();
  client->MakePersistent();
  QuerySKUDetails(products);
}

void QVBillingClient::QuerySKUDetails(const ProductTypes& products) {
  IAPManager::AddQueriedItemToDict(products);
  NativeCodeImpl::QueryIAPItems(products);
}

void QVBillingClient::OnQuerySKUDetailsNativeCompleteListener(const std::string& json) {
  const JsonValue answer = Json::Deserialize(json);
  if (!answer.AsMap()) return BillingLog::Log("The store's answer can't be read: {0}", json);
  const std::string code = TextOf(answer["responseCode"]), message = TextOf(answer["responseMessage"]);
  const auto details = QVJsonHelper::Deserialize<std::vector<SKUDetails>>(TextOf(answer["skuDetails"]));
  BillingLog::Log("Code:{0}, Message:{1}, Products:{2}", code, message, details ? details->size() : 0);
  // Products go out before the setup event, so whoever hears that billing is ready can already
  // have the details. An unreadable list arrives as an empty one.
  onSKUQueryComplete(details.value_or(std::vector<SKUDetails>()));
  // While nobody listens, `isInitialized` stays false and a later query can still announce the
  // setup. A refusal leaves it false too, so the event comes again with the next answer, until one
  // says SUCCESS.
  if (isInitialized || onBillingSetupFinished.IsEmpty()) return;
  isInitialized = code == "SUCCESS";
  onBillingSetupFinished(isInitialized ? BillingResponse::OK : BillingResponse::ERROR_IN_INITIALIZATION, message);
}

// ---- Purchases ----

/// When the call could not be made.
static void AnswerFailure(const std::string& productId) {
  // Waiting a frame keeps the event from firing inside the caller's own `PurchaseItem`, before
  // that has returned.
  InLaterFrame([productId] {
    PurchaseDetails failed;
    failed.productId = productId;
    failed.errCode = QVIAPErrorCodes::PURCHASED_FAILED;
    QVBillingClient::onPurchasesComplete({{productId, failed}});
  });
}

void QVBillingClient::PurchaseItem(const std::string& productId, QVPurchaseType type) {
  if (!NativeCodeImpl::PurchaseItem(productId, type)) AnswerFailure(productId);
}

void QVBillingClient::UpgradeOrDowngradeSubscription(const std::string& newProductId, const std::string& oldProductId,
                                                     const std::string& proration) {
  // The failure is filed under the new product, the one that was asked for. The old subscription
  // gets no record.
  if (!NativeCodeImpl::UpgradeOrDowngradeSubscription(newProductId, oldProductId, proration)) {
    AnswerFailure(newProductId);
  }
}

void QVBillingClient::OnPurchaseCompleteNativeListener(const std::string& json) {
  BillingLog::Log("Called->{0}", WithoutTokens(json));
  const JsonValue answer = Json::Deserialize(json);
  const auto code = Util::ParseEnum<QVIAPErrorCodes>(ToUpper(TextOf(answer["responseCode"])));
  const auto list = QVJsonHelper::Deserialize<std::vector<PurchaseDetails>>(TextOf(answer["purchaseList"]));
  Purchases purchases;
  for (PurchaseDetails purchase : list.value_or(std::vector<PurchaseDetails>())) {
    // The answer has one code and one message for the whole list, so each record gets the same
    // two.
    purchase.errCode = code;
    purchase.errorMsg = TextOf(answer["responseMessage"]);
    purchases[purchase.productId] = purchase;
  }
  // Fires with an empty map as well, so that an unreadable answer also ends the wait.
  onPurchasesComplete(purchases);
}

// ---- Consumption ----

void QVBillingClient::ConsumeItem(const std::string& productId, const std::string& purchaseToken,
                                  ConsumeCallback callback) {
  if (std::ranges::find(s_consumptions, purchaseToken, &Consumption::token) != s_consumptions.end()) return;
  // Filed before the call goes out, so that an answer finds its entry. Adding at the end keeps the
  // order of sending, which `EndConsumption` falls back on.
  s_consumptions.push_back({productId, purchaseToken, std::move(callback)});
  if (NativeCodeImpl::ConsumeItem(productId, purchaseToken)) return;
  // The made-up record repeats product and token, so that `EndConsumption` finds this entry and
  // not an older one.
  PurchaseDetails purchase;
  purchase.productId = productId;
  purchase.purchaseToken = purchaseToken;
  InLaterFrame([purchase] { EndConsumption(purchase, false); });
}

void QVBillingClient::OnConsumeCompleteNativeListener(const std::string& json) {
  const JsonValue answer = Json::Deserialize(json);
  const auto consumed = QVJsonHelper::Deserialize<PurchaseDetails>(TextOf(answer["purchaseDetails"]));
  const bool isConsumed = TextOf(answer["isConsumed"]) == "true";
  BillingLog::Log("ProductId:{0}, isConsumed:{1}", consumed ? consumed->productId : "", isConsumed);
  EndConsumption(consumed.value_or(PurchaseDetails()), isConsumed);
}

// Looks for the token first, for the product only if the answer has no token, and takes the oldest
// entry if it has neither. With A/t1 and B/t2 waiting, an answer that names just B ends the
// second, and an empty one ends A.
void QVBillingClient::EndConsumption(const PurchaseDetails& consumed, bool isConsumed) {
  auto found = std::ranges::find(s_consumptions, consumed.purchaseToken, &Consumption::token);
  if (consumed.purchaseToken.empty()) {
    found = std::ranges::find(s_consumptions, consumed.productId, &Consumption::productId);
    // Nobody knows whose answer it is. They come in the order of the calls.
    if (consumed.productId.empty()) found = s_consumptions.begin();
  }
  // A token that no entry has is not passed on to another entry. An answer that comes twice ends
  // here too.
  if (found == s_consumptions.end()) return;
  // The entry must be gone before the callback runs. The callback may consume again, which could
  // move the vector's elements, and the same token would be turned away while its entry stood.
  const ConsumeCallback callback = std::move(found->callback);
  s_consumptions.erase(found);
  callback(consumed, isConsumed);
}

// ---- What the player has already ----

void QVBillingClient::RestoreAlreadyPurchasedItems(RestoreCallback callback) {
  s_restores.push_back(std::move(callback));
  // Without the object nobody would take the answer, so the call isn't even tried. The failure
  // ends every restore that waits by then.
  if (!FindObject(kName) || !NativeCodeImpl::Restore()) InLaterFrame([] { EndRestores(true); });
}

void QVBillingClient::OnRestoreCompleteNativeListener(const std::string& json) {
  const JsonValue answer = Json::Deserialize(json);
  const bool* isError = answer["isError"].AsBool();
  // An object without a bool `isError` counts as success; a text that isn't an object counts as an
  // error.
  EndRestores(!answer.AsMap() || (isError && *isError));
}

void QVBillingClient::EndRestores(bool isError) {
  // The list is emptied before the first callback runs, so one that asks for another restore joins
  // the next round and doesn't change the vector under the loop.
  for (const RestoreCallback& callback : std::exchange(s_restores, {})) callback(isError);
}

std::optional<Purchases> QVBillingClient::GetAllPurchasedItems() {
  Purchases all;
  for (const auto type : {QVPurchaseType::CONSUMABLE, QVPurchaseType::NON_CONSUMABLE, QVPurchaseType::SUBSCRIPTION}) {
    const std::optional<Purchases> purchases = NativeCodeImpl::GetAlreadyOwnedItems(type);
    // One unreadable answer voids the whole result, because a partial list would look as if the
    // player didn't own the rest.
    if (!purchases) return {};
    for (const auto& [id, purchase] : *purchases) all[id] = purchase;
  }
  return all;
}
