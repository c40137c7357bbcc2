#include "game/rewards/push_rewards.h"

#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/menu/upper_menu.h"
#include "game/rewards/give_reward.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"
#include "game/utils/json_value.h"
#include "game/utils/loose_value.h"

using enum eRewardType;

namespace {

const bool s_answers = (UpperMenu::ProcessRewardData = &Globals::ProcessRewardData,
                        UpperMenu::ProcessLocalPushRewardData = &Globals::ProcessLocalPushRewardData, true);

/// Nothing for what is no whole number, or too large a one.
std::optional<int> ReadQuantity(const LooseValue& value) {
  try {
    return Convert<int>(value);
  } catch (const ConversionError&) {
    return {};
  }
}

// ---- From the maker ----

const RewardItem* FindWord(const std::string& word) {
  static const std::pair<const char*, RewardItem> kWords[] = {
      {"cash", {Currency, "cash"}},   {"coins", {Currency, "coin"}},       {"fire", {Modules, "FIRE"}},
      {"ice", {Modules, "ICE"}},      {"electric", {Modules, "ELECTRIC"}}, {"darkmatter", {Modules, "DARKMATTER"}},
      {"shards", {Shards, "shards"}}, {"steel", {Steel, "steel"}},
  };
  const auto* found = std::ranges::find(kWords, word, [](const auto& known) { return std::string(known.first); });
  return found == std::end(kWords) ? nullptr : &found->second;
}

/// The amount may be missing. Nothing for a broken message.
std::optional<RewardItem> ReadPushReward(const std::string& payload) {
  const JsonValue message = Json::Deserialize(payload);
  const JsonValue& reward = message["REWARD"];
  const std::string* word = reward["rwd"].AsText();
  const RewardItem* known = word ? FindWord(*word) : nullptr;
  if (!known) return {};
  const JsonValue& amount = reward["qty"];
  const bool isMissing = amount.IsNull() || (amount.AsText() && amount.AsText()->empty());
  if (amount.AsList() || amount.AsMap()) return {};
  const auto quantity = isMissing ? 0 : ReadQuantity(LooseFromJson(amount));
  if (!quantity || *quantity < 0) return {};
  return RewardItem{known->m_type, known->m_name, *quantity};
}

void ReportPushReward(const RewardItem& item) {
  if (!Globals::gQVAEnable || item.m_type == Steel) return;
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const bool isCash = item.m_name == "cash";
  UpperGame::SendEvent(
      "Push_Notification",
      fmt::format("{};{};;;;;;;;;Source", item.m_type == Shards ? "shards" : "currency", item.m_quantity),
      isCash ? "3" : "1", std::to_string(item.m_quantity), std::to_string(isCash ? purse.Cash() : purse.Coins()));
}

// ---- From the game's own reminders ----

/// The mark that it came; null for one that is none of the three.
SavedValue<bool>* MarkOf(const std::string& number) {
  if (number == "1") return &Globals::IsFirstPushRewardRecieved;
  if (number == "2") return &Globals::IsSecondPushRewardRecieved;
  return number == "3" ? &Globals::IsThirdPushRewardRecieved : nullptr;
}

void ReportLocalPushReward(const std::string& payload, const std::vector<std::string>& fields, const RewardItem& item) {
  if (!Globals::gQVAEnable) return;
  const RewardDiscription money = item.m_type == Currency ? item.GetRewadDiscription() : RewardDiscription();
  const std::string details =
      fmt::format("Local;{};{};{};{};{};{};{};{};;{}", payload, std::string(Globals::LastChampionshipFightPlayedStats),
                  std::string(Globals::LastFightPlayedStats), fields[1], fields[2], fields[5], fields[3], fields[4],
                  money.sourceStr);
  UpperGame::SendEvent("Push_Note_Reward_Claim", details, money.qvaId, money.qty, money.balance);
}

}  // namespace

bool Globals::ProcessRewardData() {
  const std::optional<RewardItem> reward = ReadPushReward(rewardDataPayload.value_or(""));
  if (!reward) {
    LogWarning("A notification brought no reward that there is: {}", rewardDataPayload.value_or(""));
    return false;
  }
  GiveReward(*reward);
  ReportPushReward(*reward);
  return true;
}

std::optional<RewardItem> Globals::ReadLocalPushReward(const std::string& payload) {
  const std::vector<std::string> fields = Split(payload, '|');
  if (fields.size() < 6) return {};
  const std::string &kind = fields[1], &name = fields[2];
  if (kind == "Part") {
    const auto part = RewardCodes::ReadPart(fields[3], name, fields[4], fields[5]);
    return part ? std::optional(RewardItem{Parts, RewardCodes::Write(*part), 1}) : std::nullopt;
  }
  const int quantity = ReadQuantity(fields[5]).value_or(0);
  if (quantity < 1) return {};
  if (kind == "Energy") return RewardItem{Energycore, "energycore", quantity};
  if (kind == "Booster") return RewardItem{Boost, name, quantity};
  if (kind == "Currency" && (name == "coins" || name == "cash")) {
    return RewardItem{Currency, name == "cash" ? "cash" : "coin", quantity};
  }
  return {};
}

bool Globals::ProcessLocalPushRewardData() {
  const std::string payload = localPushPayload.value_or("");
  const std::vector<std::string> fields = Split(payload, '|');
  SavedValue<bool>* const mark = MarkOf(fields[0]);
  if (mark && *mark) return false;
  const Preferences::Hold together(Preferences::Shared());
  const std::optional<RewardItem> reward = ReadLocalPushReward(payload);
  const std::optional<RewardItem> given = reward ? GiveReward(*reward) : std::nullopt;
  if (!given) {
    LogWarning("A reminder brought no reward that there is: {}", payload);
    return false;
  }
  if (mark) *mark = true;
  ReportLocalPushReward(payload, fields, *given);
  return true;
}
