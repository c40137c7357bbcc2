/*
 * Reads the service's answer and makes its list fit to show. Filtering comes before sorting
 * because it removes null entries, which the sort keys would dereference.
 */
#include "game/plugins/inbox/server_response_data.h"

#include <strings.h>

#include <algorithm>

#include "engine/core/members.h"

namespace QVPlugins::InboxSystem {

void ServerResponseData::Describe(Members& m) {
  m("status", status)("sortBy", sortByKey)("rewardVersion", rewardVersion)("serverTime", serverTime);
  m("rewardResponseList", rewardsList);
  m.ReadOnly("RewardVersion", [this] { return rewardVersion; });
  m.ReadOnly("ServerTime", [this] { return serverTime; });
  m.ReadOnly("IsSuccess", [this] { return IsSuccess(); });
}

// Case does not matter, so "OK" passes as well as "ok".
bool ServerResponseData::IsSuccess() const { return strcasecmp(status.c_str(), "ok") == 0; }

const RewardList& ServerResponseData::GetServerRewards() {
  FilterOnlyActiveRewards();
  SortRewadList();
  return rewardsList;
}

void ServerResponseData::FilterOnlyActiveRewards() {
  std::erase_if(rewardsList, [](const std::shared_ptr<Reward>& reward) {
    if (!reward) return true;
    // Gifts that have not begun yet stay in the list. Collected ones go, because collecting also
    // sets the deleted flag.
    if (!reward->IsExpired() && !reward->IsDeleted()) return false;
    reward->RemoveRewardDataFromServerPref();
    reward->RemoveTextureFromLocalStorage();
    return true;
  });
}

void ServerResponseData::SortRewadList() {
  // Ascending and stable: priorities 2, 1, 2 become 1, 2, 2, with the two equal gifts in the
  // service's order. An unknown key leaves the list as it came.
  const auto sortBy = [this](auto&& key) { std::ranges::stable_sort(rewardsList, {}, key); };
  const auto isKey = [this](const char* key) { return strcasecmp(sortByKey.c_str(), key) == 0; };
  if (isKey("create_ts")) sortBy([](const auto& reward) { return reward->createdTimeStamp; });
  if (isKey("expire_ts")) sortBy([](const auto& reward) { return reward->expiredTimeStamp; });
  if (isKey("priority")) sortBy([](const auto& reward) { return reward->Priority(); });
}

}  // namespace QVPlugins::InboxSystem
