#include "game/daily/login/login_reward.h"

#include "engine/storage/preferences.h"
#include "game/daily/login/calendar_system.h"
#include "game/reports/reward_reports.h"
#include "game/rewards/give_reward.h"
#include "game/state/globals_analytics.h"
#include "game/state/purse/user_level.h"

namespace {

void Report(const LoginReward& reward, const RewardItem& item) {
  if (!Globals::gQVAEnable) return;
  const RewardDiscription now = item.GetRewadDiscription();
  Globals::SendQVA("Reward_Calendar", reward.isSpecial ? "Special_Calendar" : "Daily_Calendar",
                   {reward.day, NameOf(item.m_type), item.m_name, std::to_string(item.m_quantity),
                    std::to_string(UserLevel::Instance().CurrentLevel()), "", "", "", "", now.sourceStr},
                   now.qvaId, now.qty, now.balance);
  PlayerWalletQVA::SendDailyRewardQVA(reward.day, item);
}

}  // namespace

std::optional<LoginReward> ClaimLoginReward(DateTime today) {
  const Preferences::Hold together(Preferences::Shared());
  CalendarSystem& calendars = CalendarSystem::Instance();
  LoginReward reward{.isSpecial = calendars.IsSpecialCalendarAvailable(today, true)};
  if (!reward.isSpecial && !calendars.IsPrimaryCalAvailable(today, true)) return {};
  auto& collectDate = reward.isSpecial ? calendars.m_sSpecialCalCollectDate : calendars.m_sPrimaryCalCollectDate;
  collectDate = today.Text(CalendarSystem::kSavedDay);
  const auto& days = reward.isSpecial ? calendars.m_listSpecialCalendarSet : calendars.m_listPrimaryCalendarSet;
  const int place = reward.isSpecial ? calendars.m_sSpecialCalCurrDay : calendars.m_sPrimaryCalCurrDay;
  if (place < 0 || place >= static_cast<int>(days.size())) return reward;
  const RewardBox& day = days[static_cast<size_t>(place)];
  reward.day = day.m_boxType;
  for (const RewardItem& item : day.m_rewardItems) {
    const std::optional<RewardItem> given = GiveReward(item);
    if (!given) continue;
    reward.items.push_back(*given);
    Report(reward, *given);
  }
  return reward;
}
