#pragma once
#include <functional>
#include <optional>
#include <string>

#include "game/plugins/inbox/reward.h"

/// The player's inbox: gifts and messages of the maker's service, and local ones that the game itself pushes, in one
/// list. Both are kept on the device, so it works without a network too. The top bar counts what is new, the inbox
/// screen shows and collects. Main thread only.
namespace QVPlugins::InboxSystem::Inbox {

/// Nothing when there is neither a gift of the service nor a local one.
using Rewards = std::optional<RewardList>;

/// Asks the service. The callback comes once, whether or not there is an answer. `language` is "English", "German";
/// a time of 0 takes the inbox's own.
void RefreshServerInboxData(std::function<void(const Rewards& rewards, bool status)> callback, bool shouldAssignImages,
                            const std::string& language, int64_t currentTimeMillis);
/// Reads the local rewards again, and drops those that are over.
Rewards RefreshLocalInboxData(int64_t currentTimeMillis);

/// What the player finds in the inbox: the service's gifts in its order, then the local ones as they came.
Rewards GetAllRewardList();
void GetRewardList(const std::function<void(const Rewards& rewards)>& callback);
/// Null for an unknown id.
std::shared_ptr<Reward> GetReward(int64_t rewardId);
/// Also those that have not begun yet.
int GetNewRewardCount();

/// Gives the reward an id and keeps it for the player. False for one that is there already or has expired.
bool PushLocalRewardToInbox(const std::shared_ptr<Reward>& reward, int64_t currentTimeMills = 0);
/// Marks all of them; whoever calls this gives the player what is in them.
void CollectAllRewards();
bool DeleteLocalRewardData();
/// Forgets what the player has seen and collected. What he has deleted stays away.
void DeleteInboxPrefData();
/// Frees the pictures that are held at hand; the downloaded files stay.
void DestroyRewardListImages();
/// Whether another gift of the service that isn't over shows it, too.
bool IsPictureOfOther(const std::string& url, int64_t rewardId);

/// Milliseconds since 1970 by the service's clock, or the device's until it has answered.
int64_t GetCurrentTimeMills();

}  // namespace QVPlugins::InboxSystem::Inbox
