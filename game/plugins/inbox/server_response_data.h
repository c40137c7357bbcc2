#pragma once
#include "game/plugins/inbox/reward.h"

namespace QVPlugins::InboxSystem {

/// An answer of the inbox service. The inbox keeps the last good one on the device.
struct ServerResponseData {
  std::string status;
  std::string sortByKey;
  std::optional<std::string> rewardVersion;  // of the whole set of gifts
  int64_t serverTime = 0;                    // milliseconds since 1970
  RewardList rewardsList;
  void Describe(Members& m);

  bool IsSuccess() const;
  /// Leaves out what is expired or deleted, for good, and sorts the rest as the service asks.
  const RewardList& GetServerRewards();

 private:
  void FilterOnlyActiveRewards();
  void SortRewadList();
};

}  // namespace QVPlugins::InboxSystem
