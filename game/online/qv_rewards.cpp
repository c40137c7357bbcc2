/*
 * Keeps the player's rewards, hands out their contents once and notes which are past their time.
 * Access by index goes through GetReward, which answers null for a bad index, so the callers test
 * the pointer and not the range.
 */
#include "game/online/qv_rewards.h"

#include "game/online/qv_async_multiplayer.h"

namespace QV_Async {

bool QV_Reward::IsExpired(int64_t currentTime) {
  // The last second still counts: with expireOn 100 the reward is good at 100 and expired at 101.
  // Without data the stored flag is the answer.
  if (rewardData) bExpired = rewardData->expireOn < currentTime;
  return bExpired;
}

std::string QV_Reward::ToJson() {
  if (!rewardData) rewardData = std::make_shared<QV_RewardData>();
  return Record::ToJson();
}

void QV_Reward::Describe(Members& m) {
  m("type", type)("id", id)("userName", userName)("gameType", gameType)("name", name)("points", points);
  m("rewardData", rewardData)("bExpired", bExpired)("bClaimed", bClaimed);
  m.ReadOnly("IsValid", [&] { return IsValid(); });
}

void QV_Rewards::AddReward(std::shared_ptr<QV_Reward> reward) {
  if (!reward) return;
  if (!rewardList) rewardList.emplace();
  rewardList->push_back(std::move(reward));
}

std::shared_ptr<QV_RewardData> QV_Rewards::CollectReward(int index) {
  const std::shared_ptr<QV_Reward> reward = GetReward(index);
  if (!reward) return nullptr;
  // Called only to bring bExpired up to date; the answer doesn't stop the collecting, as IsValid
  // looks at points and bClaimed alone.
  reward->IsExpired(QV_AsyncMultiplayer::TimeInSeconds());
  if (!reward->IsValid()) return nullptr;
  reward->bClaimed = true;
  return reward->rewardData;
}

void QV_Rewards::CheckForExpiry(int64_t currentTime) {
  for (int i = 0; i < count(); ++i) IsExpired(i, currentTime);
}

bool QV_Rewards::IsExpired(int index, int64_t currentTime) const {
  const std::shared_ptr<QV_Reward> reward = GetReward(index);
  return reward && reward->IsExpired(currentTime);
}

std::shared_ptr<QV_Reward> QV_Rewards::GetReward(int index) const {
  // count() is 0 without a list, so the optional is never dereferenced while empty.
  return index >= 0 && index < count() ? (*rewardList)[static_cast<size_t>(index)] : nullptr;
}

void QV_Rewards::Describe(Members& m) {
  m("type", type)("id", id)("userName", userName)("updatedOn", updatedOn);
  m.ReadOnly("count", [&] { return count(); });
  m("rewardList", rewardList);
}

}  // namespace QV_Async
