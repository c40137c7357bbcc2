#pragma once
#include <array>
#include <map>
#include <string>

#include "game/career/tournament.h"

/// The reward boxes of free sparring. They come round again after a hundred wins, which count in all tiers together.
class FreeSparringRewards {
 public:
  static const FreeSparringRewards& Instance();

  static constexpr int MAX_REWARD_FIGHT = 100;
  /// Empty without one; "none" means the same.
  std::string GetRewadIDForFight(int fightNo, int tier) const;
  /// In all tiers.
  static int GetFreeSparringWonFight();

 private:
  FreeSparringRewards();
  std::map<int, std::array<std::string, Globals::TOTAL_TIERS>> m_dictRewards;
};
