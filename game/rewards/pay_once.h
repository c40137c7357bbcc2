#pragma once
#include <functional>
#include <string>
#include <vector>

#include "game/rewards/give_reward.h"
#include "game/state/purse/reward_box.h"

/// Pays what a message of the inbox or an item of the news brings, once for all time, however often the player taps and
/// whenever the game ends. The id is that of the message, with the service in front: "news_4". It goes into the save
/// together with the rewards; those that name nothing are left out. `mark` runs when that is safe on the disk, so the
/// service's own mark never outlives the money.
struct OncePaid {
  bool isNew = false;  ///< else it was paid before
  GivenRewards given;
};
OncePaid PayOnce(const std::string& id, const std::vector<RewardItem>& rewards, const std::function<void()>& mark);
