#include "game/challenges/ch_rewards.h"

#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/rewards/give_reward.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/gacha_inventory_data.h"

namespace {

/// "T-vantor-HEAD-1": a kind of card that comes from nowhere else.
bool GiveTokens(const std::string& code) {
  const std::vector<std::string> fields = Globals::Split(code, '-', true);
  const int count = fields.size() == 4 && fields[0] == "t" ? Globals::ConvertToInt(fields[3]) : 0;
  if (count < 1) return false;
  GachaInventoryData::Instance().AddGachaCard(
      {.cardType = eCardType::TransformToken, .item = fields[1], .subItem = fields[2], .qty = count});
  return true;
}

}  // namespace

void ChRewards::Give(const std::string& reward) {
  const Preferences::Hold together(Preferences::Shared());
  for (const std::string& code : Globals::Split(reward, '|')) {
    if (GiveTokens(code)) continue;
    if (const auto item = Globals::GetRewardItemFromChallengeReward(code)) {
      GiveReward(*item);
    } else {
      LogError("The reward \"{}\" of a challenge names nothing that there is", code);
    }
  }
}
