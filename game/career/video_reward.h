#pragma once
#include <string>

#include "game/career/ad_monetization_info.h"

/// Rewards for watching a video before or after a fight of the career. The rule on offer is
/// `UpperOffers::m_currAdmoneInfo`.
namespace VideoReward {

// Each looks for a rule for the current fight, and puts it on offer. Before fights of the first two tiers it comes as a
// popup, later it is a button on the screen.
bool IsOfferedByPopup();
bool IsOfferedByButton(eZoneId zone);

/// "Coins" or "cash" if that is what the rule on offer brings, else empty.
std::string NameOfMoney();

/// Shows the video, or says that there is none.
void Watch(const std::string& placement);
/// Grants the reward of a rule before a fight: a boost is fitted at once if the player has none. Answers what else he
/// got.
RewardItem GrantBeforeFight(const AdMonetizationInfo& rule);

}  // namespace VideoReward
