#pragma once
#include <vector>

/// What each cleared tier of the tournament is worth, as the message about it could show it. Nobody pays it.
class TierCompleteRewardData {
 public:
  static const TierCompleteRewardData& Instance();

  // 0 for a tier that the table lacks.
  int GetTierRewardCoins(int iTierNo) const { return Of(iTierNo).coins; }
  int GetTierRewardCash(int iTierNo) const { return Of(iTierNo).cash; }

 private:
  struct TierCompleteReward {
    int coins = 0;
    int cash = 0;
  };
  TierCompleteRewardData();
  TierCompleteReward Of(int tier) const;

  std::vector<TierCompleteReward> tierRewardData;
};
