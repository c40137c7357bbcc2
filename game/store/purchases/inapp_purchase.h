#pragma once
#include <string>

#include "engine/core/component.h"

struct PackExtras;
struct PurchaseOrder;

/// Begins purchases with real money. Any screen sells a product with `InappPurchase::BuyProduct(id)`; lower folders
/// call the operation "BuyProduct" of the object "inapp_purchase". A box stands over the screen until the goods are
/// there or the purchase has failed.
class InappPurchase final : public Component {
 public:
  static void BuyProduct(const std::string& productId);
  /// The same for a pack that was shown with these extras: they are what he gets.
  static void BuyProduct(const std::string& productId, const PackExtras& extras);
  /// Brings back what was bought for good and this save lacks.
  static void RestorePurchases();

  // The same for callers by name.
  void Buy(const std::string& productId) { BuyProduct(productId); }
  void Restore() { RestorePurchases(); }

 private:
  static void Begin(const PurchaseOrder& order);
};
