#pragma once
#include <optional>

#include "game/career/ad_monetization_info.h"

/// How often the player has tried the same fight of a challenge in a row. After some tries a video that helps is
/// offered before the next one. It counts as long as the program runs. Main thread only.
namespace FightAttempts {

/// The rule for a video before the selected fight. Timed challenges have none.
std::optional<AdMonetizationInfo> FindRule();
/// It is time for that offer: so many tries have been made, no more and no less.
bool IsDue(const AdMonetizationInfo& rule);

/// The selected fight is over.
void Count();
/// The player has got the reward of the video: the offer doesn't come back before the next try.
void CountVideo();

}  // namespace FightAttempts
