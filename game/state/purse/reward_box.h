#pragma once
#include <string>
#include <vector>

#include "game/state/game_enums.h"

/// One thing in a reward box.
struct RewardItem {
  eRewardType m_type = eRewardType::Currency;
  std::string m_name;  ///< its code: "coin", "fullhealth", "hestor-SILVER"
  int m_quantity = 0;
};

/// What the player gets for a level, a fight or a day.
struct RewardBox {
  std::string m_boxID;
  std::string m_boxType;
  std::vector<RewardItem> m_rewardItems;
};
