#include "game/career/tier_complete_reward_data.h"

#include "game/state/table_lines.h"

const TierCompleteRewardData& TierCompleteRewardData::Instance() {
  static const TierCompleteRewardData instance;
  return instance;
}

TierCompleteRewardData::TierCompleteRewardData() {
  constexpr const char* kTable = "game_modes/tiercomplitionrewardvalues.txt";
  ReadTable(kTable, [this](const TableLine& line) {
    TierCompleteReward& reward = tierRewardData.emplace_back();  // stays empty when the line is broken
    reward = {line.Short(1), line.Short(2)};
  });
}

TierCompleteRewardData::TierCompleteReward TierCompleteRewardData::Of(int tier) const {
  return tier >= 0 && tier < std::ssize(tierRewardData) ? tierRewardData[static_cast<size_t>(tier)]
                                                        : TierCompleteReward();
}
