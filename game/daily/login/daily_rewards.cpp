#include "game/daily/login/daily_rewards.h"

#include <cstdlib>

#include "engine/content/content_check.h"
#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/rewards/give_reward.h"
#include "game/state/globals_analytics.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/save_keys.h"
#include "game/state/table_lines.h"
#include "game/state/upper_game.h"
#include "game/utils/crypto_util.h"

namespace {

using enum NewRewardType;

constexpr const char* kTable = "DailyRewards.txt";
constexpr char kSavedDay[] = "yyyy-M-d";
constexpr int kBetweenMilestones = 10;

/// "4,Booster,fullhealth,1"
Reward ReadReward(const TableLine& line) {
  return {line.Int(0), line.EnumInAnyCase<NewRewardType>(1), Globals::ToLower(line.Text(2)), line.Int(3)};
}

std::vector<Reward> ReadRewards() {
  std::vector<Reward> rewards;
  ReadTable(kTable, [&rewards](const TableLine& line) { rewards.push_back(ReadReward(line)); });
  return rewards;
}

const ContentQuestions s_questions([](ContentCheck& check) {
  const std::vector<Reward> rewards = ReadRewards();
  const ContentCheck::Place place(kTable, 0);
  if (static_cast<int>(rewards.size()) != DailyRewards().m_iTotalRewards)
    check.Complain("it has another number of days", place);
  for (const Reward& reward : rewards) {
    if (reward.m_eType == Robot) check.Wants("robot", reward.m_sSubType, place);
    if (reward.m_eType == Key) check.Complain("nothing can be opened with a key", place);
  }
});

/// Robots come as cards, which the player turns into robots himself.
void Give(const Reward& reward) {
  const auto give = [&reward](eRewardType type, int quantity) { GiveReward({type, reward.m_sSubType, quantity}); };
  switch (reward.m_eType) {
    case Currency:
      return give(eRewardType::Currency, reward.m_iQuantity);
    case Energy:
      return give(eRewardType::Energycore, reward.m_iQuantity);
    case Booster:
      return give(eRewardType::Boost, reward.m_iQuantity);
    case Modules:
      return give(eRewardType::Modules, reward.m_iQuantity);
    case Moves:
      return give(eRewardType::Moves, reward.m_iQuantity);
    case None:
      return give(eRewardType::Boost, 1);
    case Robot:
      return GachaInventoryData::Instance().AddGachaCard(
          {.cardType = eCardType::StandardRobot, .item = reward.m_sSubType, .qty = reward.m_iQuantity});
    case Key:
      return;
  }
}

void Report(const Reward& reward, int streak) {
  if (!Globals::gQVAEnable) return;
  const std::string details = fmt::format("{};{};{}", reward.m_sSubType, reward.m_iQuantity, streak);
  const auto report = [&](const char* currency, int balance) {
    UpperGame::SendEvent("Daily_Reward", details + ";;;;;;;;Source", currency, std::to_string(reward.m_iQuantity),
                         std::to_string(balance));
  };
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  if (reward.m_eType != Currency) {
    UpperGame::SendEvent("Daily_Reward", details, "", "", "");
  } else if (Globals::Contains(reward.m_sSubType, "coin")) {
    report("1", purse.Coins());
  } else if (Globals::Contains(reward.m_sSubType, "cash")) {
    report("3", purse.Cash());
  }
}

}  // namespace

bool DailyRewards::Read() {
  if (m_lRewards.empty()) m_lRewards = ReadRewards();
  if (const auto item = PricingPlugin::Instance()->GetItem("FIRST_MILESTONE_REWARD"))
    m_iFirstMilestone = item->quantity;
  return !m_lRewards.empty();
}

bool DailyRewards::IsDue(DateTime serverDate) const {
  const auto last = DateTime::Parse(std::string(sLastRewardCollectedDate), kSavedDay);
  if (!last) return true;
  const int days = (serverDate - *last).Days();
  if (days < -1) sLastRewardCollectedDate = serverDate.Text(kSavedDay);  // a wrong clock had put it far ahead
  if (days > 1) iTotalRewardsCollected = 0;
  return days >= 1;
}

const Reward& DailyRewards::RewardOfDay(int day) const {
  const size_t rows = std::clamp<size_t>(static_cast<size_t>(std::max(m_iTotalRewards, 1)), 1, m_lRewards.size());
  return m_lRewards.at(static_cast<size_t>(day - 1) % rows);
}

int DailyRewards::GetNextRewardMilestone() const {
  const int near = iTotalRewardsCollected + m_iDisplayElementsInScrollList + 1;
  int milestone = near < m_iFirstMilestone ? m_iFirstMilestone : std::max<int>(iNextMilestone, m_iFirstMilestone);
  while (milestone <= near) milestone += kBetweenMilestones;
  iNextMilestone = milestone;
  return milestone;
}

void DailyRewards::Collect(DateTime serverDate) const {
  const Preferences::Hold together(Preferences::Shared());
  const int streak = iTotalRewardsCollected + 1;
  const Reward& reward = RewardOfDay(streak);
  Give(reward);
  iTotalRewardsCollected = streak;
  sLastRewardCollectedDate = serverDate.Text(kSavedDay);
  Report(reward, streak);
}

void DailyRewards::UpdateMilestonesData() {
  const char* rKey = std::getenv("ROBOT_BOXING_REWARDS_KEY");
  const char* rIV = std::getenv("ROBOT_BOXING_REWARDS_VECTOR");
  const std::string stored = Preferences::Shared().GetString(PlayerPrefData::key_DailyRewardsMilestonesData);
  if (!rKey || !rIV || stored.empty() || !Read()) return;
  const auto rows = CryptoUtil::DecryptData(stored, rKey, rIV, PaddingMode::Zeros);
  if (!rows)
    return LogError("{} can't be decrypted with these settings", PlayerPrefData::key_DailyRewardsMilestonesData);
  ReadTable(PlayerPrefData::key_DailyRewardsMilestonesData, *rows, [](const TableLine& line) {
    const Reward other = ReadReward(line);
    const auto row = std::ranges::find(m_lRewards, other.m_iDay, &Reward::m_iDay);
    if (row != m_lRewards.end()) *row = other;
  });
}
