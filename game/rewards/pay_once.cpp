#include "game/rewards/pay_once.h"

#include "engine/storage/preferences.h"
#include "game/rewards/give_reward.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/upper_game.h"

namespace {

constexpr const char* kPaidIds = "PaidMessages";  // in the save, with "~" between them

/// Answers how many robots of it the player had already.
int Give(RewardItem item) {
  const bool isPart = item.m_type == eRewardType::Parts;
  if (isPart && std::ranges::count(item.m_name, '-') == 1) item.m_name += "-BRONZE";
  int duplicates = 0;
  for (int copy = 0; copy < (isPart ? item.m_quantity : 1); ++copy) {
    const bool wasDuplicated = std::exchange(Globals::bIsRobotDuplicated, false);
    GiveReward(item);
    duplicates += Globals::bIsRobotDuplicated;
    Globals::bIsRobotDuplicated |= wasDuplicated;
  }
  return duplicates;
}

}  // namespace

OncePaid PayOnce(const std::string& id, const std::vector<RewardItem>& rewards, const std::function<void()>& mark) {
  std::string paidIds = CustomPlayerPref::GetString(kPaidIds);
  const std::vector<std::string> known = Globals::Split(paidIds, '~');
  OncePaid paid{.isNew = std::ranges::find(known, id) == known.end()};
  if (paid.isNew) {
    const Preferences::Hold together(Preferences::Shared());
    CustomPlayerPref::SetString(kPaidIds, paidIds.empty() ? id : paidIds + "~" + id, true);
    for (const RewardItem& item : rewards) paid.duplicatedRobots += Give(item);
  }
  // The server's save will take this one's place, and the reward with it: then he can claim it again.
  if (!UpperGame::IsSaveToComeBack() && Preferences::Shared().Save()) mark();
  return paid;
}
