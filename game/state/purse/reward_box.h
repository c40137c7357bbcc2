#pragma once
#include <string>
#include <vector>

#include "game/state/game_enums.h"

class Members;

/// What analytics want to know of a reward that the player has got. All are empty for one that is no currency.
struct RewardDiscription {
  std::string qty;
  std::string qvaId;  ///< the currency's number there
  std::string sourceStr;
  std::string balance;  ///< what he has of it now
};

/// One thing in a reward box.
struct RewardItem {
  eRewardType m_type = eRewardType::Currency;
  std::string m_name;  ///< its code: "coin", "fullhealth", "hestor-SILVER"; see reward_codes.h
  int m_quantity = 0;  ///< robots and parts always come alone
  void Describe(Members& m);

  std::string ToString() const;
  /// Its name, and a line on what it is good for.
  std::string GetRewadText() const;
  RewardDiscription GetRewadDiscription() const;
};

/// What the player gets for a level, a fight or a day.
struct RewardBox {
  std::string m_boxID;
  std::string m_boxType;  ///< of the teams' boxes the number of their picture
  std::vector<RewardItem> m_rewardItems;

  std::string ToString() const;
};
