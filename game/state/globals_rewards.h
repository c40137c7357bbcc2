#pragma once
#include <string>

#include "game/state/purse/reward_box.h"

/// How screens show what is in a reward box.
namespace Globals {

/// Its picture, for `AssetBundles::LoadResource`. Empty for boxes, and for codes that name nothing.
std::string GetRewardImagePath(const RewardItem& item);
/// A boost's code in rewards: "fullhealth". Empty for none.
std::string GetRewardItemString(eTappableBuff buff);

}  // namespace Globals
