#pragma once
#include <array>

#include "game/career/tournament.h"

/// What a fight brings beside its prize: coins for special moves, a finisher, speed and health, priced by the tier.
/// The result of the last fight comes from `FightAnalysisData`. Main thread only.
class RewardData {
 public:
  static const RewardData& Instance();

  // ---- Coins for the last fight ----

  int GetFightPrize() const;  ///< 0 when it was lost
  int GetOffenceBonus() const;
  int GetDefenseBonus() const;
  int GetHealthBonus() const;
  int GetPerfectBonus() const;  ///< the player lost no health
  int GetSpecialMoveBonus() const;
  int GetRipOffBonus() const;
  /// All of it up to 20 seconds; a fifth from 45 seconds on.
  int GetTimeBonus() const;

  // ---- What the fight's tier offers, as shown before a fight ----

  int GetTierSpBonus() const { return Tier().m_iSpecialMoveBonus; }  ///< for each special move
  int GetTierRipOffBonus() const { return Tier().m_RipOffBonus; }
  int GetTierFightBonus() const { return Tier().m_iTimeBonus + Tier().m_iPerfectBonus; }

 private:
  struct RewardBonusData {
    int m_iOffenceBonus = 0;
    int m_iDefenceBonus = 0;
    int m_iPerfectBonus = 0;
    int m_iHealthBonus = 0;
    int m_iSpecialMoveBonus = 0;
    int m_RipOffBonus = 0;
    int m_iTimeBonus = 0;
  };
  RewardData();
  const RewardBonusData& Tier() const;

  std::array<RewardBonusData, Globals::TOTAL_TIERS> m_objRewardBonusData;
};
