// Pays the reward box of each new level, and tells analytics what was in it.
#include "game/reports/reward_reports.h"
#include "game/rewards/reward_system.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_player.h"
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

const bool s_answers = (
    UpperGame::GiveLevelRewards =
        [](int level, const RewardBox& box) {
          const RewardBox received = RewardSystem::Instance().Claim(box, false);
          if (!Globals::gQVAEnable) return;
          for (const RewardItem& item : received.m_rewardItems) {
            Report(level, item);
            PlayerWalletQVA::SendLevelUpRewardsQVA(item);
          }
        },
    true);

}  // namespace
