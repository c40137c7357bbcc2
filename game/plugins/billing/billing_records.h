#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/enum_names.h"

class Members;

// What the billing client and the phone's billing plugin tell each other, as JSON; enumerators travel as numbers.

NAMED_ENUM(QVPurchaseType, NONE, CONSUMABLE, NON_CONSUMABLE, SUBSCRIPTION)

/// With PURCHASE_DETAILS_ARE_NOT_VALID nobody knows whether the player has paid.
NAMED_ENUM(QVIAPErrorCodes, NONE, PURCHASED_FAILED = 3, INITIALIZATION_SUCCESS_WITH_ERROR,
           CRITICAL_INITIALIZATION_ERROR, PAYMENT_DISABLED_FROM_SETTINGS, CONSUME_LIMIT_ACCEED, ITEM_NOT_PURCHASED,
           ITEM_ALREADY_OWNED, NETWORK_NOT_CONNECTED, INTERNET_NOT_CONNECTED, PURCHASE_DETAILS_ARE_NOT_VALID)

/// When the change to another subscription holds, and who pays for the rest of the old one.
NAMED_ENUM(QVProrationType, DEFAULT, DEFERRED, IMMEDIATE_WITHOUT_PRORATION, IMMEDIATE_AND_CHARGE_PRORATED_PRICE,
           IMMEDIATE_WITH_TIME_PRORATION)

NAMED_ENUM(BillingResponse, NONE, OK, ERROR_IN_INITIALIZATION, PURCHASE_FAILED, PURCHASE_SUCCESS)

/// How the store tells of a product.
struct SKUDetails {
  std::string productId, description, title, type;
  std::string price;              ///< "0.99"
  std::string priceCurrencyCode;  ///< "EUR"
  std::string subscriptionPeriod, freeTrialPeriod, introductoryPrice, introductoryPricePeriod, introductoryPriceCycles;
  std::string introductoryPriceAmountMicros;
  std::string priceWithLocalCurrencySymbol;  ///< "€0.99", for the player
  int64_t priceAmountMicros = 0;             ///< as the store sends it; `PriceAmountMicros` is what counts
  bool isNewPurchase = false;
  QVPurchaseType purchaseType = QVPurchaseType::NONE;  ///< from the game's inventory, not from the store
  void Describe(Members& m);

  /// The price in millionths; 0 when it is no number.
  int64_t PriceAmountMicros() const;
  double NumericPrice() const { return static_cast<double>(PriceAmountMicros()) / 1'000'000; }
  /// The first letter of the price as the player sees it, or else that of the currency. Empty for an unknown one.
  std::string CurrencySymbol() const;
  std::string ToString() const;
};

/// One purchase, bought or failed.
struct PurchaseDetails {
  std::string orderId, packageName, productId;
  std::string purchaseToken;  ///< names the purchase, and consumes it
  std::string developerPayload;
  int64_t purchaseTime = 0;
  bool isAutoRenewing = false;
  bool isPurchased = false;
  bool isNewPurchase = false;
  std::optional<std::string> errorMsg;
  QVIAPErrorCodes errCode = QVIAPErrorCodes::NONE;
  QVPurchaseType purchaseType = QVPurchaseType::NONE;
  std::optional<SKUDetails> skuDetails;  ///< when the store has told of the product
  void Describe(Members& m);

  std::string ToJsonString() const;
};

// By product.
using ProductTypes = std::map<std::string, QVPurchaseType>;
using ProductDetails = std::map<std::string, SKUDetails>;
using Purchases = std::map<std::string, PurchaseDetails>;
