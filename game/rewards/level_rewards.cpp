// Pays the reward box of each new level, and tells analytics what was in it.
#include "game/reports/reward_reports.h"
#include "game/rewards/give_reward.h"
#include "game/rewards/reward_system.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_player.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/purse/user_level.h"
#include "game/state/upper_game.h"

namespace {

void Report(int level, const RewardItem& item) {
  const RewardDiscription money = item.GetRewadDiscription();
  Globals::SendQVA("Level_Up", std::to_string(level),
                   {Globals::m_eUserType == eUserType::NPU ? "Non-Paid" : "Paid",
                    std::to_string(Globals::UserSpentMoney()), std::to_string(int(Globals::UserSessions)),
                    NameOf(item.m_type), item.m_name, std::to_string(item.m_quantity), "", "", "", "Source"},
                   money.qvaId, money.qty, money.balance);
}

/// Those of earlier levels that came later when the player was there: the table has changed since.
void GiveMissedRobots(int level) {
  for (int passed = 2; passed < level; ++passed) {
    const RewardBox* box = UserLevel::Instance().GetRewardBoxForLevel(passed);
    if (!box) continue;
    for (const RewardItem& item : box->m_rewardItems) {
      if (item.m_type != eRewardType::Legend) continue;
      const auto robot = RewardCodes::ReadRobot(item.m_name);
      if (robot && !COwnedRobotsInfo::Instance().IsRobotOwned(robot->name)) GiveReward(item);
    }
  }
}

const bool s_answers = (
    UpperGame::GiveLevelRewards =
        [](int level, const RewardBox& box) {
          GiveMissedRobots(level);
          const RewardBox received = RewardSystem::Instance().Claim(box, false);
          if (!Globals::gQVAEnable) return;
          for (const RewardItem& item : received.m_rewardItems) {
            Report(level, item);
            PlayerWalletQVA::SendLevelUpRewardsQVA(item);
          }
        },
    true);

}  // namespace
