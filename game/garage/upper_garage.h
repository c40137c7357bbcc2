#pragma once
#include <optional>
#include <string>

#include "engine/core/enum_names.h"
#include "engine/core/event.h"

class Object;

/// What the garage asks of the store, the challenges and the events. They put their own answers in place before `main`,
/// as game/state/upper_game.h tells; without them the answers are those that stand here. Main thread only.
///
/// Videos and offers are in game/career/upper_offers.h.
namespace UpperGarage {

// ---- Store ----

/// Cash for so many modules of an element. Nothing: none are sold for cash.
inline std::optional<int> (*GetRequiredGold)(int modules) = [](int) -> std::optional<int> { return {}; };
/// Makes the button tell of the starter packs for the player's tier, and sell them. `place` tells analytics where it
/// stands. False: nothing sells them here.
inline bool (*ShowStarterPacks)(Object& button, const std::string& place) = [](Object&, const std::string&) {
  return false;
};
/// The store has an offer that its button should tell of.
inline bool (*IsAnyOfferRunningInStore)() = [] { return false; };
/// The player has a stock robot that he bought for money: the product's id.
constinit inline Event<const std::string&> LegendRobotPurchasedEvent;

// ---- Challenges ----

/// By the zone's id, "RC6". One that doesn't exist is over.
inline bool (*IsChallengeZoneOver)(const std::string& zone) = [](const std::string&) { return true; };

// ---- Events ----

/// The player has paid for an upgrade, which may be today's task: with "Silver", "Gold", "Shards" or modules of "FIRE".
inline void (*CheckForUpgradeObjectives)(const std::string& currency) = [](const std::string&) {};

}  // namespace UpperGarage
