#pragma once
#include <functional>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "game/plugins/billing/billing_records.h"

/// Talks with the phone's billing plugin for `IAPManager`: it sends the calls, and takes the answers on an object that
/// outlives all scenes. Every purchase, consumption and restore gets an answer, also when the call can't be made or the
/// phone's text can't be read. Main thread only.
class QVBillingClient final : public Component {
 public:
  /// The store has answered the question for products, or refused to; the text says why. Once it has answered, this
  /// doesn't come again.
  static inline Event<BillingResponse, const std::string&> onBillingSetupFinished;
  static inline Event<const std::vector<SKUDetails>&> onSKUQueryComplete;
  /// Empty when the answer can't be read. Then nobody knows whether the player has paid.
  static inline Event<const Purchases&> onPurchasesComplete;

  /// Makes the object and asks for the products. Later calls do nothing.
  static void Initialize(const ProductTypes& products);
  static bool IsInitialized() { return isInitialized; }

  static void QuerySKUDetails(const ProductTypes& products);
  static void PurchaseItem(const std::string& productId, QVPurchaseType type);
  static void UpgradeOrDowngradeSubscription(const std::string& newProductId, const std::string& oldProductId,
                                             const std::string& proration);

  /// While a token waits for its answer it isn't sent again, and the second callback never comes.
  using ConsumeCallback = std::function<void(const PurchaseDetails& consumed, bool isConsumed)>;
  static void ConsumeItem(const std::string& productId, const std::string& purchaseToken, ConsumeCallback callback);

  /// The store first sends all purchases again that are paid and not consumed, then answers here. An answer is for all
  /// that wait.
  using RestoreCallback = std::function<void(bool isError)>;
  static void RestoreAlreadyPurchasedItems(RestoreCallback callback);
  /// Of all types. Nothing when the phone doesn't tell.
  static std::optional<Purchases> GetAllPurchasedItems();

  // ---- The phone's messages ----
  void OnQuerySKUDetailsNativeCompleteListener(const std::string& json);
  void OnPurchaseCompleteNativeListener(const std::string& json);
  void OnConsumeCompleteNativeListener(const std::string& json);
  void OnRestoreCompleteNativeListener(const std::string& json);

 private:
  struct Consumption {
    std::string productId, token;
    ConsumeCallback callback;
  };
  static void EndConsumption(const PurchaseDetails& consumed, bool isConsumed);
  static void EndRestores(bool isError);

  static inline bool isInitialized = false;
  static inline std::vector<Consumption> s_consumptions;  // in the order in which they were sent
  static inline std::vector<RestoreCallback> s_restores;
};
