#include "game/news/news_action.h"

#include <fmt/format.h>

#include "engine/core/log.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/reward_codes.h"

using namespace Globals;

namespace {

bool BeginsWith(const std::string& text, std::string_view begin) { return ToUpper(text).starts_with(begin); }

/// "SILVER-100" and the like, by its fields. The first one that fits counts.
std::optional<NewsAction::Reward> ReadReward(std::vector<std::string> fields) {
  using enum eRewardType;
  fields.resize(std::max<size_t>(fields.size(), 5));
  const std::string kind = ToUpper(fields[0]);
  if (kind.starts_with("RO")) {
    const auto part = RewardCodes::ReadPart(fields[1], fields[2], fields[3], fields[4]);
    if (!part) return {};
    return NewsAction::Reward{{Parts, RewardCodes::Write(*part), 1},
                              fmt::format("Reward;robot;{};{}", fields[1], NameOf(part->part))};
  }
  const int quantity = ConvertToInt(fields[1]);
  if (kind.starts_with("SILVER")) return NewsAction::Reward{{Currency, "coin", quantity}, "Reward;silver", "Coins"};
  if (kind.starts_with("GOLD")) return NewsAction::Reward{{Currency, "cash", quantity}, "Reward;gold", "Cash"};
  if (kind.starts_with("ELEMENTALCURRENCY")) {
    return NewsAction::Reward{{Modules, ToUpper(fields[1]), ConvertToInt(fields[2])},
                              "Reward;elementalcurrency;" + fields[1]};
  }
  if (kind == "ENERGY") return NewsAction::Reward{{Energycore, "energycore", quantity}, "Reward;E;" + fields[1]};
  const auto boost = kind.starts_with("B_") ? GetRewardItemFromChallengeReward(kind + "-" + fields[1]) : std::nullopt;
  if (!boost) return {};
  return NewsAction::Reward{*boost, fmt::format("Reward;{};{}", kind, fields[1])};
}

}  // namespace

NewsAction NewsAction::Read(const std::string& text) {
  const std::vector<std::string> parts = Split(text, ',');
  const std::vector<std::string> head = Split(parts[0], '|');
  if (!BeginsWith(head[0], "EPIC") || head.size() < 2) return {};

  NewsAction action;
  if (Equals(head[1], "RW")) {
    action.kind = eNewsAction::REWARDS;
    for (size_t i = 1; i < parts.size(); ++i) {
      if (!BeginsWith(parts[i], "TY")) continue;
      if (auto reward = ReadReward(Split(parts[i].substr(parts[i].find('|') + 1), '-'))) {
        action.rewards.push_back(std::move(*reward));
      } else {
        LogError("The news have a reward that can't be read, which is left out: {}", parts[i]);
      }
    }
    return action;
  }
  const std::vector<std::string> target = Split(parts.size() > 1 ? parts[1] : "", '|');
  if (target.size() < 2 || target[1].empty()) return {};
  if (Equals(head[1], "URL") && Equals(target[0], "ADDR")) return {eNewsAction::URL, target[1], {}};
  if (Equals(head[1], "NAV") && Equals(target[0], "SCR")) return {eNewsAction::NAVIGATION, ToUpper(target[1]), {}};
  return {};
}
