#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "game/plugins/billing/iap_manager.h"

/// The game's door to purchases with real money: it buys, restores and reads prices here and nowhere else. Outcomes
/// come as events. Add handlers before `QVIAPManager::Initialize`; they stay as long as the program. Main thread only.
class IAPController {
 public:
  /// All products that are known, also from earlier starts. It comes twice for one answer of the store: with the list,
  /// and with the end of the set-up.
  static inline Event<const std::vector<SKUDetails>&, QVIAPErrorCodes> onInitializationFinish;
  static inline Event<const ProductDetails&> onSKUQueryCompleteCallback;
  /// The end of a purchase, bought or failed.
  static inline Event<const PurchaseDetails&> onPurchaseComplete;
  /// What the player has; nothing when the store could not tell.
  static inline Event<const std::optional<Purchases>&> onRestoreComplete;
  /// The store has sent all purchases again that were not consumed, and this is what the player has; nothing when it
  /// could not tell. It comes after the start, and after `RequestOpenPurchases`.
  static inline Event<const std::optional<Purchases>&> onOpenPurchasesSent;
  /// A purchase is paid, and is to be consumed or delivered. The game notes it and saves that; false ends the matter,
  /// and the store sends the purchase again at the next start.
  static inline std::function<bool(const PurchaseDetails&)> notePaidPurchase = [](const PurchaseDetails&) {
    return true;
  };

  static void PurchaseItem(const std::string& productId, QVPurchaseType type,
                           QVProrationType proration = QVProrationType::DEFAULT);
  static void RequestAlreadyPurchasedItems() { IAPManager::QueryAlreadyPurchasedItems(); }
  static void RequestOpenPurchases() { IAPManager::QueryOpenPurchases(); }
  /// Tells the store that a purchase was used up. Nobody hears of the answer.
  static void Consume(const PurchaseDetails& purchase) { IAPManager::ConsumeProductId(purchase); }
  static std::optional<SKUDetails> GetItem(const std::string& productId) { return IAPManager::GetItem(productId); }
  static QVPurchaseType GetQVPurchaseType(const std::string& productId) {
    return IAPManager::GetQVPurchaseType(productId);
  }

  // All that was ever paid on this device, in US dollars.
  static void SetIAPAmountSpent(double amount, const std::string& currencyCode);
  static float GetIAPAmountSpent();
};

/// Starts the billing client.
class QVIAPManager : public IAPController {
 public:
  /// With these products and those of unibillInventory.json. Where both have one, the type given here counts.
  static void Initialize(ProductTypes products = {}, IAPManager::SubscriptionGroups groups = {});
  static ProductTypes MergeWithUnibillJsonFile(ProductTypes products);
};
