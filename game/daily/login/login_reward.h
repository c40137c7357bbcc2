#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "game/state/purse/reward_box.h"

/// What the player has got for coming back.
struct LoginReward {
  bool isSpecial = false;         ///< from the special calendar
  std::string day;                ///< the label of its day; empty when he has got all rewards of the calendar before
  std::vector<RewardItem> items;  ///< what was really given
};

/// Gives the reward of that day, if one is due: first that of the special calendar, at the next call that of the
/// primary one. The rewards and the mark that they are given reach the save together.
std::optional<LoginReward> ClaimLoginReward(DateTime today);
