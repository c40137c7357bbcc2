#include "game/reports/reward_reports.h"

#include "game/reports/fight_reports.h"
#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"

using enum PlayerWalletEvents;

namespace {

using namespace PlayerWalletQVA;

WalletSlots OfLastFight() { return {{1, LastModePlayed()}, {2, LastSubModePlayed()}, {3, LastFightPlayed()}}; }

WalletSlots WithMileStones() {
  WalletSlots slots = OfLastFight();
  slots.emplace_back(19, GetMileStoneString());
  return slots;
}

void SendBox(PlayerWalletEvents kind, const RewardBox& box) {
  const WalletSlots slots = WithMileStones();
  for (const RewardItem& item : box.m_rewardItems) SendReward(kind, item, slots);
}

/// From which kind of message it comes.
std::string InboxSource(const std::string& description) {
  for (const char* source : {"Rank Reward", "Daily Reward"}) {
    if (description.find(source) != description.npos) return source;
  }
  return "Inbox";
}

}  // namespace

void PlayerWalletQVA::SendReward(PlayerWalletEvents kind, const RewardItem& item, const WalletSlots& slots) {
  QVAEvent event = WalletEvent(kind);
  SetGain(event, item);
  for (const auto& [slot, value] : slots) event.SetParameter(slot, value);
  event.SendEvent();
  SendIfRobot(kind, item);
}

void PlayerWalletQVA::SendRewardBoxQVA(const RewardBox& box) { SendBox(REWARDBOX, box); }
void PlayerWalletQVA::SendMileStoneQVA(const RewardBox& box) { SendBox(MILESTONE_REWRADS, box); }
void PlayerWalletQVA::SendMileStoneQVA(const RewardItem& item) {
  SendReward(MILESTONE_REWRADS, item, WithMileStones());
}
void PlayerWalletQVA::SendChallengeFightEndRewardsQVA(const RewardItem& item) {
  SendReward(CHALLENGE_REWARDS, item, OfLastFight());
}
void PlayerWalletQVA::SendChallengeGrandRewardQVA(const RewardItem& item) {
  SendReward(CHALLENGE_GRAND_REWARDS, item, OfLastFight());
}

void PlayerWalletQVA::SendLevelUpRewardsQVA(const RewardItem& item) { SendReward(LEVEL_UP_REWARDS, item, {}); }
void PlayerWalletQVA::SendInboxRewardsQVA(const RewardItem& item, const std::string& description,
                                          const std::string& source) {
  SendReward(INBOX_REWARDS, item, {{1, source.empty() ? InboxSource(description) : source}, {2, description}});
}
void PlayerWalletQVA::SendDailyRewardQVA(const std::string& day, const RewardItem& item) {
  SendReward(DAILY_REWARDS, item, {{1, day}});
}
void PlayerWalletQVA::Send_Ad_QVA(const RewardItem& item, const std::string& kind) {
  if (item.m_quantity > 0) SendReward(AD_WATCH, item, {{1, kind}});
}
void PlayerWalletQVA::SendCalendarObjectiveRewards(int day, const RewardItem& reward) {
  SendReward(DAILY_CALENDAR_REWARDS, reward, {{1, std::to_string(day)}, {21, GetTierName()}});
}

void PlayerWalletQVA::SendAchievementQVA(eAchievement achievement, int currency, int quantity) {
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  WalletEvent(ACHIEVEMENTS)
      .SetParameter(1, NameOf(achievement))
      .SetParameters(15, {Source, std::to_string(currency), std::to_string(quantity),
                          std::to_string(currency == 1 ? purse.Coins() : purse.Cash())})
      .SendEvent();
}

std::string PlayerWalletQVA::GetTierName() { return NameOf(static_cast<eTier>(UpperGame::GetProgress().tier)); }

// ---- The player ----

void PlayerWalletQVA::SendPlayerSummaryQVA() {
  if (std::exchange(isPlayerSummarySubmitted, true)) return;
  const auto& robots = COwnedRobotsInfo::Instance().GetOwnedRobotsList();
  std::array<int, static_cast<size_t>(eLeague::MAX)> inLeague{};
  for (const auto& [name, robot] : robots) {
    const auto league = static_cast<size_t>(robot->m_eCurrLeague);
    if (league < inLeague.size()) ++inLeague[league];
  }
  int built = 0;
  for (int slot = 0; slot < Globals::MAX_BYOR_SLOTS(); ++slot) {
    const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
    if (robot && robot->IsRobotCreationComplete()) ++built;
  }
  QVAEvent event = WalletEvent(PLAYER_SUMMARY);
  event.SetParameters(1, {std::to_string(robots.Size()), std::to_string(built)});
  for (size_t i = 0; i < inLeague.size(); ++i) event.SetParameter(static_cast<int>(3 + i), std::to_string(inLeague[i]));
  SetNoExchange(event).SetParameters(19, {"-1", "-1"}).SendEvent();
}
