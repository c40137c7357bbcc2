#include "game/challenges/screens/objective_tiles.h"

#include "game/challenges/ch_fight.h"
#include "game/challenges/ch_static_data.h"

void ShowObjectives(const std::vector<Ref<Ugui_ChFightReward>>& tiles) {
  const ChFight* fight = ChStaticData::GetSelectedFt();
  for (size_t i = 0; i < tiles.size(); ++i) {
    tiles[i]->DisableReward();
    if (!fight || i >= fight->m_Rewards.size()) continue;
    const ChFight::RewardData& reward = fight->m_Rewards[i];
    tiles[i]->EnableReward(reward.m_Rw, reward.GetText(), reward.m_Won);
  }
}
