#pragma once
#include <string>

/// Rewards that came with a notification while the player was away. Each controller of a scene takes them when it
/// starts and when the game comes to the front again, and shows them in its own way.
namespace ArrivedGifts {

constexpr const char* kMessage = "rewards_earned_text";  ///< the key of what the banner says

/// From the maker. True: the player has got it now.
bool TakePushReward();
/// From one of the game's own reminders. Answers what that said, for the popup; empty when there was nothing to give.
std::string TakeLocalPushReward();

}  // namespace ArrivedGifts
