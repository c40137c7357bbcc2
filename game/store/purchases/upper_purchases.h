#pragma once
#include <string>
#include <vector>

#include "engine/core/event.h"
#include "game/state/purse/reward_box.h"

/// A node of the reward track that opens with money, as the player sees it when he taps the price.
struct NodePack {
  std::vector<RewardItem> rewards;
  // Where he stands; empty when he came to the product in another way.
  std::string eventId;
  int position = 0;

  void Describe(Members& m);
};

/// What purchases ask of parts of the game that stand above them or are built later. They put their own answers in
/// place before `main`, as game/state/upper_game.h tells. Main thread only.
namespace UpperPurchases {

/// Goods were given for a product: screens that sell it show its new state.
constinit inline Event<const std::string&> OnDelivered;

/// The node that the product opens. Without rewards: no track sells it.
inline NodePack (*FindNodePack)(const std::string& productId) = [](const std::string&) { return NodePack(); };
/// Pays it. Answers how many robots in it the player had already.
inline int (*GiveNodePack)(const NodePack& node) = [](const NodePack&) { return 0; };

// ---- Leaderboards ----
inline void (*UpdateLeaderboard_RobotOwned)() = [] {};

}  // namespace UpperPurchases
