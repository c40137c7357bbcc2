#include "game/menu/arrived_gifts.h"

#include "game/menu/upper_menu.h"
#include "game/state/globals.h"

using Globals::localPushPayload, Globals::rewardDataPayload;

bool ArrivedGifts::TakePushReward() {
  const bool isGiven = !rewardDataPayload.value_or("").empty() && UpperMenu::ProcessRewardData();
  rewardDataPayload.reset();
  return isGiven;
}

std::string ArrivedGifts::TakeLocalPushReward() {
  std::string payload = localPushPayload.value_or("");
  if (!payload.empty() && !UpperMenu::ProcessLocalPushRewardData()) payload.clear();
  localPushPayload.reset();
  return payload;
}
