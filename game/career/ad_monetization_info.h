#pragma once
#include <string>

#include "game/state/purse/reward_box.h"

/// When a reward for watching a video is offered.
NAMED_ENUM(eZoneId, NONE = -1, PREFIGHT, POSTFIGHT)
NAMED_ENUM(eAdMoneRewardType, NONE = -1, CURRENCY, BOOST, ENERGYCORE, DAMAGE_MULTIPLIER, CONVERSION, REWARD_MULTIPLIER,
           MODULES, SHARDS)
/// Which button carries the offer.
NAMED_ENUM(eButtonMode, NA = -1, FIGHT_BUTTON, AD_BUTTON)

/// An offer to watch a video: for which fight, and what it brings.
struct AdMonetizationInfo {
  eGameModes eGameMode = eGameModes::NONE;
  ::eZoneId eZoneId = ::eZoneId::NONE;
  // Tier, fight and try; in the career they count from 1.
  int iRegion = 0;
  int iFightNo = 0;
  int iAttempts = 0;
  bool bIsActive = false;
  eAdMoneRewardType eRewardType = eAdMoneRewardType::NONE;
  std::string sSubType;  ///< the boost, the element, or "grind" for coins and "premium" for cash; in any letter case
  int iQuantity = 0;     ///< an amount or a percentage
  // For players who have spent more than the first and at most the second.
  int iSpentMin = 0;
  int iSpentMax = 0;
  eButtonMode eBtnMode = eButtonMode::NA;
};

/// Grants what a watched video brings: money, modules, or cards for boosts, energy and shards. Answers what the player
/// got; its quantity is 0 for the types that only the fight can grant, and for a sub-type that is none.
RewardItem GrantAdReward(const AdMonetizationInfo& rule);
