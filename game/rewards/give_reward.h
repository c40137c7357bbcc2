#pragma once
#include <optional>
#include <vector>

#include "game/state/purse/reward_box.h"

/// Puts one reward to where the player has such things: purse, robots, parts, moves, cards. Every reward of the game
/// goes this way, alone or in a box. Who keeps a mark that it was given writes it under the same `Preferences::Hold`.
///
/// Answers what the player got: the cores of a robot that was still to be chosen now say which. Nothing, with the
/// reason in the log, for a code that names no such thing; and for boxes, which others open.
std::optional<RewardItem> GiveReward(const RewardItem& item);

/// What a message, the news or a node of the reward track bring: they may have several of a part, and one without a
/// league is of bronze.
struct GivenRewards {
  std::vector<RewardItem> items;  ///< several of a part one by one
  int duplicatedRobots = 0;       ///< that the player had already
};
GivenRewards GiveRewards(const std::vector<RewardItem>& rewards);
