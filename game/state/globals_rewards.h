#pragma once
#include <optional>
#include <string>

#include "game/state/purse/reward_box.h"

struct StarterPackItem;

/// How screens show what is in a reward box, and rewards as other tables write them.
namespace Globals {

/// In the player's language; "Empty" for boxes, and for codes that name nothing.
std::string GetRewardItemName(const RewardItem& item);
// Pictures for `AssetBundles::LoadResource`: the reward, empty for boxes and codes that name nothing, and the ground
// under it in the colour of its league or element.
std::string GetRewardImagePath(const RewardItem& item);
std::string GetRewardBgPath(const RewardItem& item);

/// A boost's code in rewards: "fullhealth". Empty for none.
std::string GetRewardItemString(eTappableBuff buff);
/// INVALID when the code names none.
eTappableBuff GetBoostOfReward(const std::string& code);

// ---- From other tables; nothing for what is no reward ----

/// One thing of a pack in the store.
std::optional<RewardItem> GetPackedItem(const StarterPackItem& item);
/// The same for who gives it: a move is given at once.
std::optional<RewardItem> GetRewardItem(const StarterPackItem& item);
/// One entry of a pack of boosts: "full_health-3".
std::optional<RewardItem> GetRewardItemFromBoostPack(const std::string& entry);
/// The words of a message in the inbox: "robotpart", "vantor,HEAD,GOLD", "1".
std::optional<RewardItem> GetRewardItemFromInboxRwd(const std::string& type, const std::string& item,
                                                    const std::string& qty);
/// The code of a challenge: "C-500", "FIRE-3", "B_FH-1", "P-HEAD-vantor-GOLD", "R-vantor".
std::optional<RewardItem> GetRewardItemFromChallengeReward(const std::string& rwdstr);

}  // namespace Globals
