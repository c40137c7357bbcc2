#pragma once
#include <string>

#include "engine/core/event.h"

/// What purchases ask of parts of the game that stand above them or are built later. They put their own answers in
/// place before `main`, as game/state/upper_game.h tells. Main thread only.
namespace UpperPurchases {

/// Goods were given for a product: screens that sell it show its new state.
constinit inline Event<const std::string&> OnDelivered;
/// Opens the paid node of the reward track. As long as nobody listens such a purchase stays open.
constinit inline Event<const std::string&> OnNodePackBought;

// ---- Reports to the social network and the leaderboards ----
inline void (*LogInitiatedCheckout)(const std::string& productId, const std::string& contentType,
                                    double dollars) = [](const std::string&, const std::string&, double) {};
inline void (*LogPurchase)(const std::string& productId, double dollars) = [](const std::string&, double) {};
inline void (*UpdateLeaderboard_RobotOwned)() = [] {};

}  // namespace UpperPurchases
