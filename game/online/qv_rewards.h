#pragma once
#include <optional>

#include "game/online/record.h"

namespace QV_Async {

/// What is in a reward, and until when.
class QV_RewardData : public Record<QV_RewardData> {
 public:
  std::string type = "QV_Async.QV_RewardData";
  int64_t expireOn = 0;  ///< seconds since 1970
  std::string customData;

  void Describe(Members& m) { m("type", type)("expireOn", expireOn)("customData", customData); }
};

/// Something that a player can collect once.
class QV_Reward : public Record<QV_Reward> {
 public:
  std::string type = "QV_Async.QV_Reward";
  std::string id, userName, gameType, name;
  double points = 0;  ///< a reward without points can't be collected
  std::shared_ptr<QV_RewardData> rewardData;
  bool bExpired = false;
  bool bClaimed = false;

  /// Whether it can be collected: also when its time is over.
  bool IsValid() const { return points > 0 && !bClaimed; }
  /// Notes the answer, too. Without data there is no end.
  bool IsExpired(int64_t currentTime);
  /// Gives a reward without data empty ones.
  std::string ToJson();

  void Describe(Members& m);
};

/// The player's rewards.
class QV_Rewards : public Record<QV_Rewards> {
 public:
  std::string type = "QV_Async.QV_Rewards";
  std::string id, userName;
  int64_t updatedOn = 0;
  std::optional<std::vector<std::shared_ptr<QV_Reward>>> rewardList;
  int count() const { return rewardList ? static_cast<int>(rewardList->size()) : 0; }

  void AddReward(std::shared_ptr<QV_Reward> reward);
  /// What is in it, or null. Whoever doesn't give rewards whose time is over asks `IsExpired` first.
  std::shared_ptr<QV_RewardData> CollectReward(int index);
  void CheckForExpiry(int64_t currentTime);
  bool IsExpired(int index, int64_t currentTime) const;
  std::shared_ptr<QV_Reward> GetReward(int index) const;
  void Clear() { rewardList.reset(); }

  void Describe(Members& m);
};

}  // namespace QV_Async
