#include "game/rewards/reward_lines.h"

#include "engine/core/log.h"
#include "engine/render/picture.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/table_lines.h"

RewardItem ReadReward(const TableLine& line, size_t column) {
  return {line.EnumInAnyCase<eRewardType>(column), line.Text(column + 1), line.Int(column + 2)};
}

std::vector<RewardItem> ReadRewards(const TableLine& line, size_t column, const std::string& table) {
  std::vector<RewardItem> rewards;
  for (; column < line.Count(); column += 3) {
    if (Globals::Contains(line.Text(column), "None")) continue;
    try {
      rewards.push_back(ReadReward(line, column));
    } catch (const std::exception& error) {
      LogError("{}, line {}: a reward is left out: {}", table, line.Number(), error.what());
    }
  }
  return rewards;
}

std::vector<RewardItem> ReadRewardText(const std::string& text) {
  std::vector<RewardItem> rewards;
  for (const std::string& reward : Globals::Split(text, '|')) {
    if (reward.empty()) continue;
    try {
      rewards.push_back(ReadReward(TableLine(reward, 0, ';')));
    } catch (const std::exception& error) {
      LogError("The reward \"{}\" is left out: {}", reward, error.what());
    }
  }
  return rewards;
}

void CheckReward(ContentCheck& check, const RewardItem& item, const ContentCheck::Place& place) {
  if (const auto robot = RewardCodes::ReadRobot(item.m_name); item.m_type == eRewardType::Legend && robot) {
    check.Wants("robot", robot->name, place);
  }
  if (const auto part = RewardCodes::ReadPart(item.m_name); item.m_type == eRewardType::Parts && part) {
    check.Wants("robot", part->robot, place);
  }
  check.WantsAsset<Picture>(Globals::GetRewardImagePath(item), place);
}
