#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/plugins/billing/billing_records.h"

/// Knows the store's products and the purchases of this device, and leads each purchase from the player's wish to its
/// end: what can be used up is consumed before `IAPController` tells the game. Everybody asks that one; this stands
/// between it and `QVBillingClient`. Both lists also lie on the device, so that a product can be bought before the
/// store has answered. Main thread only.
namespace IAPManager {

/// Products by subscription among which a player can change. The numbers mean nothing.
using SubscriptionGroups = std::vector<std::map<std::string, int>>;

/// Reads what is on the device, listens to the store and asks it for the products.
void Initialize(const ProductTypes& products, SubscriptionGroups groups);

// ---- Products ----
/// Nothing when the store never told of it.
std::optional<SKUDetails> GetItem(const std::string& productId);
std::vector<SKUDetails> GetAllPurchableItems();
/// CONSUMABLE for those that the game has not asked for.
QVPurchaseType GetQVPurchaseType(const std::string& productId);
void AddQueriedItemToDict(const ProductTypes& products);

// ---- Purchases. The end comes through `IAPController::onPurchaseComplete` ----
void PurchaseItem(const std::string& productId, QVPurchaseType type);
bool IsExistInSubscriptionGroup(const std::string& productId);
/// Takes the place of another one of the group, if the player has that.
void UpgradeOrDowngradeSubscription(const std::string& productId, QVProrationType proration);

void ConsumeProductId(const PurchaseDetails& purchase);

// ---- What the player has ----
/// The answer comes through `IAPController::onRestoreComplete`.
void QueryAlreadyPurchasedItems();
/// The same through `IAPController::onOpenPurchasesSent`.
void QueryOpenPurchases();
std::optional<PurchaseDetails> IsProductAlreadyPurchased(const std::string& productId, QVPurchaseType type);
void IsProductAlreadyPurchasedWithRestore(const std::string& productId, QVPurchaseType type,
                                          std::function<void(const std::optional<PurchaseDetails>&)> callback);
/// Subscriptions and what was bought for good on this device.
std::optional<PurchaseDetails> GetPurchaseDetails(const std::string& productId);

}  // namespace IAPManager
