// The billing plugin: the game's way to the phone's store. Answers go back as messages with one JSON text.
#include <nlohmann/json.hpp>

#include "device/app_store.h"
#include "device/java_class.h"
#include "device/later.h"
#include "device/phone.h"

using AppStore::Payment;
using AppStore::Purchase;
using nlohmann::json;

namespace {

void Answer(const char* operation, const json& answer) {
  SendEngineMessage("QVBillingClient", operation, answer.dump());
}

json Record(const Purchase& purchase) {
  return {{"orderId", "order-" + purchase.token.substr(0, 8)},
          {"packageName", Phone::kPackageName},
          {"productId", purchase.productId},
          {"purchaseToken", purchase.token},
          {"purchaseTime", purchase.time},
          {"isPurchased", true}};
}

void AnswerPurchases(const char* code, json purchases) {
  Answer("OnPurchaseCompleteNativeListener",
         {{"responseCode", code}, {"responseMessage", ""}, {"purchaseList", std::move(purchases)}});
}

/// `products` has the game's products as keys. Those that the store doesn't sell are left out.
void QueryDetails(JavaObject, std::string products) {
  const json wanted = json::parse(products, nullptr, false);
  json details = json::array();
  for (const AppStore::Product& product : AppStore::Products()) {
    if (!wanted.is_object() || !wanted.contains(product.id)) continue;
    details.push_back({{"productId", product.id},
                       {"type", "inapp"},
                       {"title", product.title},
                       {"price", product.dollars},
                       {"priceCurrencyCode", "USD"},
                       {"priceWithLocalCurrencySymbol", "$" + product.dollars}});
  }
  Answer("OnQuerySKUDetailsNativeCompleteListener",
         {{"responseCode", "SUCCESS"}, {"responseMessage", ""}, {"skuDetails", details}});
}

void Buy(JavaObject, std::string productId, std::string /*kind*/) {
  AppStore::Buy(productId, [productId](Payment payment) {
    const json notBought = json::array({{{"productId", productId}, {"isPurchased", false}}});
    switch (payment) {
      case Payment::BOUGHT:
        for (const Purchase& purchase : AppStore::Purchases()) {
          if (purchase.productId == productId) return AnswerPurchases("SUCCESS", json::array({Record(purchase)}));
        }
        [[fallthrough]];
      case Payment::FAILED:
        return AnswerPurchases("PURCHASED_FAILED", notBought);
      case Payment::CANCELLED:
        return AnswerPurchases("ITEM_NOT_PURCHASED", notBought);
      case Payment::ALREADY_OWNED:
        return AnswerPurchases("ITEM_ALREADY_OWNED", notBought);
      case Payment::UNREADABLE:
        return SendEngineMessage("QVBillingClient", "OnPurchaseCompleteNativeListener", "{\"purchaseList\": [");
    }
  });
}

void Consume(JavaObject, std::string productId, std::string token) {
  const std::optional<Purchase> consumed = AppStore::Consume(token);
  Answer(
      "OnConsumeCompleteNativeListener",
      {{"isConsumed", consumed ? "true" : "false"},
       {"purchaseDetails", consumed ? Record(*consumed) : json{{"productId", productId}, {"purchaseToken", token}}}});
}

/// What can be consumed comes again as if it was just bought. What was bought for good doesn't: the game asks for it.
void Restore(JavaObject) {
  json open = json::array();
  for (const Purchase& purchase : AppStore::Purchases()) {
    const AppStore::Product* product = AppStore::FindProduct(purchase.productId);
    if (product && !product->isForGood) open.push_back(Record(purchase));
  }
  if (!open.empty()) AnswerPurchases("SUCCESS", open);
  Answer("OnRestoreCompleteNativeListener", {{"isError", false}, {"errorMsg", ""}});
}

std::string GetOwned(JavaObject, std::string kind) {
  json owned = json::array();
  if (kind == "INAPP") {
    for (const Purchase& purchase : AppStore::Purchases()) owned.push_back(Record(purchase));
  }
  return owned.dump();
}

std::string GetOwnedProduct(JavaObject, std::string productId, std::string /*kind*/) {
  for (const Purchase& purchase : AppStore::Purchases()) {
    if (purchase.productId == productId) return Record(purchase).dump();
  }
  return {};
}

const JavaClass s_billing =
    JavaClass("com.halvanegames.plugins.iap.IAPManagerForUnity")
        .Method("querySkuDetails", &QueryDetails)
        .Method("purchaseItem", &Buy)
        .Method("upgradeOrDowngradeSubscription", [](JavaObject activity, std::string newProduct, std::string,
                                                     std::string) { Buy(activity, newProduct, "SUBS"); })
        .Method("consumeProduct", &Consume)
        .Method("restoreAlreadyPurchasedItems", &Restore)
        .Method("getAlreadyPurchasedItems", &GetOwned)
        .Method("isItemAlreadyPurchased", &GetOwnedProduct);

}  // namespace
