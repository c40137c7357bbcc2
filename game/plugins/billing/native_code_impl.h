#pragma once
#include <optional>
#include <string>

#include "game/plugins/billing/billing_records.h"

/// Calls the phone's billing plugin. Its answers come to `QVBillingClient`, but for the last two, which wait for them.
/// False: the call could not be made, so there won't be an answer.
namespace NativeCodeImpl {

bool QueryIAPItems(const ProductTypes& products);
bool PurchaseItem(const std::string& productId, QVPurchaseType type);
bool UpgradeOrDowngradeSubscription(const std::string& newProductId, const std::string& oldProductId,
                                    const std::string& proration);
bool ConsumeItem(const std::string& productId, const std::string& purchaseToken);
bool Restore();

/// What the player has paid and the game has not consumed. Nothing when the answer can't be read.
std::optional<Purchases> GetAlreadyOwnedItems(QVPurchaseType type);
std::optional<PurchaseDetails> IsItemAlreadyPurchased(const std::string& productId, QVPurchaseType type);

}  // namespace NativeCodeImpl
