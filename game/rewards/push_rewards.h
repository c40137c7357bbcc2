#pragma once
#include <optional>
#include <string>

#include "game/state/purse/reward_box.h"

// Gifts that come with a notification. What they say comes from outside of the game: a broken one brings nothing.
// Controllers of scenes ask for them when they are shown, clear the payload, and tell the player.
namespace Globals {

/// Gives what a message of the maker brings, by `rewardDataPayload`: {"REWARD":{"rwd":"coins","qty":250}}. False for
/// what is no gift.
bool ProcessRewardData();

/// Gives what one of the game's own reminders brings, by `localPushPayload`, and notes that it came: each of the three
/// brings it once. False when the player got nothing.
bool ProcessLocalPushRewardData();

/// What a reminder's payload names: "1|Currency|coins|||250", "2|Part|r_hands|kordath|ELEMENTAL|ICE".
std::optional<RewardItem> ReadLocalPushReward(const std::string& payload);

}  // namespace Globals
