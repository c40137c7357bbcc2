#pragma once
#include <optional>
#include <string>
#include <vector>

#include "game/state/purse/reward_box.h"

class ChChallenge;

/// Rewards as the tables of challenges write them, for objectives and for whole challenges: "C-500" coins, "G-10" cash,
/// "E-1" energy, "B_FH-2" boosts, "FIRE-60" modules, "P-HEAD-vantor-2" a part of that league, "P-HEAD-vantor-4-1" one
/// of that element, several of them with "|" between, "R-vantor" a robot, "T-vantor-HEAD-1" tokens to transform a part.
namespace ChRewards {

/// Gives all of it to the player, and answers what he got, without tokens. Who keeps a mark that it was given writes it
/// under the same `Preferences::Hold`. After a robot that he had already, `Globals::bIsRobotDuplicated` tells the
/// screens.
std::vector<RewardItem> Give(const std::string& reward);

/// How screens show the grand reward of a challenge.
struct Look {
  std::string picture;  ///< for `AssetBundles::LoadResource`
  std::string text;  ///< "x 500", "VANTOR", and each part on a line of its own, with the sign of its league or element
  std::optional<RewardItem> item;  ///< when it is one thing; a `RewardBadge` shows more about that
};
Look GrandReward(const ChChallenge& challenge);

}  // namespace ChRewards
