#pragma once
#include <initializer_list>
#include <string>
#include <utility>
#include <vector>

#include "game/reports/wallet_event.h"

/// What the player gets. Whoever gives something calls one of these with what was really given, right after it is in
/// the purse: the events tell what he has now. A robot is reported twice, as a reward and as a new one of his.
namespace PlayerWalletQVA {

// ---- For a fight: `SetFightModePlayed` comes before them ----
/// Of boxes that come with a fight, one event for each thing in them.
void SendRewardBoxQVA(const RewardBox& box);
void SendMileStoneQVA(const RewardBox& box);
void SendMileStoneQVA(const RewardItem& item);
void SendChallengeFightEndRewardsQVA(const RewardItem& item);
void SendChallengeGrandRewardQVA(const RewardItem& item);

// ---- Others ----
void SendLevelUpRewardsQVA(const RewardItem& item);
/// `description` is what the message says of its reward. From the maker's messages it tells the source, too.
void SendInboxRewardsQVA(const RewardItem& item, const std::string& description, const std::string& source = {});
/// For coming back; `day` is the label in the calendar.
void SendDailyRewardQVA(const std::string& day, const RewardItem& item);
/// For a video; nothing when that brought nothing to keep.
void Send_Ad_QVA(const RewardItem& item, const std::string& kind = "Rewarded_Video");
/// Of a day of the calendar event.
void SendCalendarObjectiveRewards(int day, const RewardItem& reward);
/// With the currency's number, 1 for coins or 3 for cash.
void SendAchievementQVA(eAchievement achievement, int currency, int quantity);

/// For rewards whose own folder knows more: these slots, too.
using WalletSlots = std::vector<std::pair<int, std::string>>;
void SendReward(PlayerWalletEvents kind, const RewardItem& item, const WalletSlots& slots);
/// Slot 21 as the events of calendars have it: "HLX1".
std::string GetTierName();

// ---- The player ----
/// His robots, once in each run of the game.
void SendPlayerSummaryQVA();
inline bool isPlayerSummarySubmitted = false;

}  // namespace PlayerWalletQVA
