#include <gtest/gtest.h>

#include "device/java_class.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/plugins/billing/qv_billing_client.h"
#include "game/store/purchases/unibill_iap_event_listener.h"
#include "game/utils/qv_json_helper.h"
#include "tests/game/store/purchases/purchase_test.h"

namespace {

TEST(BillingRecords, ReadPricesAsTheStoreWritesThem) {
  const struct {
    const char *price, *shown, *digits;
    int64_t micros;
  } cases[] = {{"0.99", "₹0.99", "0.99", 990000},
               {"1299", "1,299.00 kr", "1,299.00", 1299000000},
               {"free", "", "", 0},
               {"5", ".5", "5", 5000000}};
  for (const auto& [price, shown, digits, micros] : cases) {
    const auto details = QVJsonHelper::Deserialize<SKUDetails>(fmt::format(
        R"({{"PRICE": "{}", "priceWithLocalCurrencySymbol": "{}", "priceAmountMicros": 123, "currencySymbol": "x"}})",
        price, shown));
    ASSERT_TRUE(details);
    EXPECT_EQ(details->PriceAmountMicros(), micros) << price;
    EXPECT_EQ(Unibill_IAP_EventListener::GetdigitFromString(shown), digits);
    EXPECT_EQ(details->CurrencySymbol(), shown == std::string("₹0.99") ? "₹" : std::string(shown).substr(0, 1));
  }
}

TEST(BillingRecords, AProductThatTheCallerNamesKeepsItsKind) {
  const std::string doubler = Shop::Id("coindoubler1");
  EXPECT_EQ(QVIAPManager::MergeWithUnibillJsonFile({})[doubler], QVPurchaseType::NON_CONSUMABLE);
  EXPECT_EQ(QVIAPManager::MergeWithUnibillJsonFile({{doubler, QVPurchaseType::CONSUMABLE}})[doubler],
            QVPurchaseType::CONSUMABLE);
  EXPECT_EQ(IAPController::GetQVPurchaseType("unknown"), QVPurchaseType::CONSUMABLE);
}

TEST(Billing, AnotherSubscriptionTakesThePlaceOfTheOldOne) {
  LoneStart::Run();
  std::string asked;
  JavaClass("com.halvanegames.plugins.iap.IAPManagerForUnity")
      .Method("querySkuDetails",
              [](JavaObject, std::string) {
                SendEngineMessage("QVBillingClient", "OnQuerySKUDetailsNativeCompleteListener",
                                  R"({"responseCode": "success", "skuDetails": "[{\"productId\": \"gold\"}]"})");
              })
      .Method("isItemAlreadyPurchased",
              [](JavaObject, std::string id, std::string kind) {
                return id == "silver" && kind == "SUBS" ? R"({"productId": "silver", "isPurchased": true})"
                                                        : std::string();
              })
      .Method("upgradeOrDowngradeSubscription",
              [&](JavaObject, std::string next, std::string old, std::string proration) {
                asked = next + " " + old + " " + proration;
              });
  QVIAPManager::Initialize({{"gold", QVPurchaseType::SUBSCRIPTION}}, {{{"bronze", 0}, {"gold", 0}, {"silver", 0}}});
  Shop::Frames(3);
  EXPECT_FALSE(QVBillingClient::IsInitialized()) << "the word must be written as agreed";
  IAPController::PurchaseItem("gold", QVPurchaseType::SUBSCRIPTION);
  EXPECT_EQ(asked, "gold silver IMMEDIATE_WITH_TIME_PRORATION");
}

}  // namespace
