#pragma once
#include <string>
#include <vector>

#include "engine/content/content_check.h"
#include "game/state/purse/reward_box.h"

class TableLine;

/// Type, code and number, from that column on. Throws when they make no reward.
RewardItem ReadReward(const TableLine& line, size_t column = 0);

/// Rewards as tables list them: their type, code and number, one after the other up to the end of the line. One that
/// can't be read is an error in the log, and the others stay. "None" leaves a place empty.
std::vector<RewardItem> ReadRewards(const TableLine& line, size_t column, const std::string& table);

/// Rewards as leagues list them, "Steel;steel;20|Currency;cash;5". One that can't be read is an error in the
/// log, and the others stay.
std::vector<RewardItem> ReadRewardText(const std::string& text);

/// For the content check: that there is what the table promises.
void CheckReward(ContentCheck& check, const RewardItem& item, const ContentCheck::Place& place);
