#include "game/rewards/reward_system.h"

#include "engine/content/content_check.h"
#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/reports/reward_reports.h"
#include "game/rewards/daraz_parts.h"
#include "game/rewards/give_reward.h"
#include "game/rewards/reward_lines.h"
#include "game/rewards/upper_rewards.h"
#include "game/state/game_debug.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/amounts.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/purse/user_data.h"
#include "game/state/table_lines.h"
#include "game/state/upper_game.h"

namespace {

constexpr const char* kTable = "tag_rewards.txt";

void ReadBoxes(const std::function<void(RewardBox box, int line)>& read) {
  ReadTable(kTable, [&](const TableLine& line) {
    read({line.Text(0), line.Text(1), ReadRewards(line, 2, kTable)}, line.Number());
  });
}

const ContentQuestions s_questions([](ContentCheck& check) {
  ReadBoxes([&check](const RewardBox& box, int line) {
    check.Defines("reward box", box.m_boxID, {kTable, line});
    for (const RewardItem& item : box.m_rewardItems) CheckReward(check, item, {kTable, line});
  });
});

const bool s_answers = (
    UpperGame::ClaimRewardBox =
        [](const std::string& boxId, const std::string& modeName, const std::string& fightName) {
          RewardSystem& rewards = RewardSystem::Instance();
          const auto box = rewards.GetRewardBox(boxId);
          return box ? rewards.Claim(*box, true, modeName, fightName) : RewardBox();
        },
    true);

/// Only purse and modules are reported with what the player has now.
void Report(const RewardBox& box, const RewardItem& item, bool isGiven, const std::string& fightMode,
            const std::string& fightName) {
  const bool isMoney = item.m_type == eRewardType::Currency || item.m_type == eRewardType::Modules;
  const RewardDiscription money = isGiven && isMoney ? item.GetRewadDiscription() : RewardDiscription();
  Globals::SendQVA("Reward_Box_Collected", fightMode,
                   {fightName, box.m_boxID, NameOf(item.m_type), item.m_name, std::to_string(item.m_quantity), "", "",
                    "", "", money.sourceStr},
                   money.qvaId, money.qty, money.balance);
}

void NoteDarazParts(const RewardBox& received) {
  int leagues = Globals::DarazPartsOwned;
  for (int league = 0; league < static_cast<int>(eLeague::MAX); ++league) {
    const bool isThere =
        RewardSystem::DoesBoxHaveItemType(received, eRewardType::Parts, "daraz", static_cast<eLeague>(league));
    if (isThere) leagues |= 1 << league;
  }
  Globals::DarazPartsOwned = leagues;
}

}  // namespace

RewardSystem& RewardSystem::Instance() {
  static RewardSystem instance;
  return instance;
}

RewardSystem::RewardSystem() {
  ReadBoxes([this](RewardBox box, int) { m_rewardBoxes.push_back(std::move(box)); });
}

std::optional<RewardBox> RewardSystem::GetRewardBox(const std::string& a_boxID) const {
  const auto box = std::ranges::find(m_rewardBoxes, a_boxID, &RewardBox::m_boxID);
  if (box != m_rewardBoxes.end()) return *box;
  if (QV::Debug::Debug::isDebugBuild()) LogWarning("NO BOX FOUND BY THAT KEY: {}", a_boxID);
  return {};
}

std::vector<const RewardBox*> RewardSystem::GetAllByBoxType(const std::string& a_boxType) const {
  std::vector<const RewardBox*> boxes;
  for (const RewardBox& box : m_rewardBoxes) {
    if (box.m_boxType == a_boxType) boxes.push_back(&box);
  }
  return boxes;
}

bool RewardSystem::DoesBoxHaveItemType(const RewardBox& a_box, eRewardType a_type, const std::string& a_robotName,
                                       eLeague a_league) {
  return std::ranges::any_of(a_box.m_rewardItems, [&](const RewardItem& item) {
    const auto part = item.m_type == a_type ? RewardCodes::ReadPart(item.m_name) : std::nullopt;
    return part && part->robot == a_robotName && part->league == a_league;
  });
}

RewardBox RewardSystem::Claim(const RewardBox& box, bool sendQVA, const std::string& fightMode,
                              const std::string& fightName) {
  const Preferences::Hold together(Preferences::Shared());
  RewardBox received{box.m_boxID, box.m_boxType, {}};
  for (const RewardItem& item : box.m_rewardItems) {
    const std::optional<RewardItem> given = GiveReward(item);
    if (sendQVA && Globals::gQVAEnable) Report(box, given.value_or(item), given.has_value(), fightMode, fightName);
    if (!given) continue;
    received.m_rewardItems.push_back(*given);
    if (given->m_type != eRewardType::Currency) continue;
    int& earned = Globals::Contains(given->m_name, "coin") ? m_SilverEarnedQVA : m_GoldEarnedQVA;
    earned = AddLimited(earned, given->m_quantity);
  }
  NoteDarazParts(received);
  return received;
}

// ---- Boxes of the teams ----

void RewardSystem::ClaimAllBoxes() {
  const Preferences::Hold together(Preferences::Shared());
  m_GoldEarnedQVA = m_SilverEarnedQVA = 0;
  std::vector<std::string> ids;
  for (const RewardBox& box : m_PlayerRewardBoxes) {
    ids.push_back(box.m_boxID);
    PlayerWalletQVA::SendRewardBoxQVA(Claim(box, false));
  }
  SendQVA(fmt::format("{}", fmt::join(ids, "|")));
}

void RewardSystem::SendQVA(const std::string& boxIds) const {
  if (!Globals::gQVAEnable) return;
  const UpperRewards::TeamFight fight = UpperRewards::GetTeamFight();
  const std::string details =
      fmt::format("{};Fight_{}.Reward_Stat;{};;;;;;;;Source", Globals::ToLower(fight.ladder), fight.number, boxIds);
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  UpperGame::SendEvent("Tag_Team_Fight_Reward_Cash", details, "3", std::to_string(m_GoldEarnedQVA),
                       std::to_string(purse.Cash()));
  UpperGame::SendEvent("Tag_Team_Fight_Reward", details, "1", std::to_string(m_SilverEarnedQVA),
                       std::to_string(purse.Coins()));
}
