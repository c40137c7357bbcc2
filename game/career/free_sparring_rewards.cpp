#include "game/career/free_sparring_rewards.h"

#include "game/career/tier_key.h"
#include "game/state/purse/amounts.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/table_lines.h"

const FreeSparringRewards& FreeSparringRewards::Instance() {
  static const FreeSparringRewards instance;
  return instance;
}

FreeSparringRewards::FreeSparringRewards() {
  constexpr const char* kTable = "game_modes/freesparring_rewards.txt";
  ReadTable(kTable, [this](const TableLine& line) {
    std::array<std::string, Globals::TOTAL_TIERS> boxes;
    for (size_t tier = 0; tier < boxes.size(); ++tier) boxes[tier] = line.Text(tier + 1);
    if (!m_dictRewards.emplace(line.Int(0), std::move(boxes)).second) {
      throw std::runtime_error("another line is for the same win");
    }
  });
}

std::string FreeSparringRewards::GetRewadIDForFight(int fightNo, int tier) const {
  const auto found = m_dictRewards.find(fightNo);
  const bool isThere = found != m_dictRewards.end() && tier >= 0 && tier < Globals::TOTAL_TIERS;
  return isThere ? found->second[static_cast<size_t>(tier)] : "";
}

int FreeSparringRewards::GetFreeSparringWonFight() {
  int won = 0;
  for (int tier = 0; tier < Globals::TOTAL_TIERS; ++tier) {
    won = AddLimited(won, CustomPlayerPref::GetInt(TierKey(PlayerPrefData::Key_CurrentFreesparringWonNo, tier)));
  }
  return won;
}
