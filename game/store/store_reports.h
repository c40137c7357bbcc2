#pragma once
#include <string>

#include "game/reports/wallet_event.h"

class ContextualOfferSale;
struct ContextualOfferInfo;

/// What the player buys in the stores and from offers, as events "Wallet": one for what he has paid, and one for each
/// thing that he got for it. Call them after the purchase. Main thread only.
namespace PlayerWalletQVA {

// ---- For real money, by the product's id ----
/// From which of the stores; only the small one makes a difference.
inline constexpr const char* kStore = "Store";
inline constexpr const char* kMiniStore = "Mini_Store";
void SendStoreSinkQVA(const std::string& location, const std::string& productId);
void SendStoreSourceQVA(const std::string& location, const std::string& productId, const RewardItem& item);
/// For what no reward can be: "Unlimited Energy".
void SendStoreSourceQVA(const std::string& productId, const std::string& name);

// ---- Contextual offers ----
/// The player has taken it.
void SendContextualOfferQVA(const ContextualOfferInfo& offer, const ContextualOfferSale& sale);
/// One thing that it has brought.
void SendContextualOfferSourceQVA(const ContextualOfferInfo& offer, const RewardItem& item);
/// It has upgraded the selected robot.
void SendContextualOfferUpgradeQVA(const ContextualOfferInfo& offer, PlayerWalletUpgradeType type);

}  // namespace PlayerWalletQVA
