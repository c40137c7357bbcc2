#pragma once
#include <string>

/// Prize, bonuses and stars of the last fight: the arena fills them when a fight is over, the result screens show them,
/// and `Total` is what they pay. Not saved. Main thread only.
class RewardStats {
 public:
  static RewardStats& Instance();

  /// Works everything out from `FightAnalysisData`. A lost fight pays its own prize, and no bonus for time or health.
  void TakeFight(bool isWon);
  /// Coins for the prize and all bonuses but those for offence, defence and health, which only make stars.
  int Total() const;
  /// With what the purchased coin doubler adds.
  int GrandTotal() const;

  bool bIsReWardEnbled = false;  ///< the result is still to be shown
  bool bIsWinFight = false;
  int m_fightPrize = 0;
  int m_timeBonus = 0;
  int m_perfectBouns = 0;
  int m_ripofBounce = 0;
  int m_spMoveBouns = 0;
  int m_coinDoublerBouns = 0;  ///< set to `Total` when the player leaves the arena for the result
  int m_offenseBouns = 0;
  int m_defenseBouns = 0;
  int m_healthBouns = 0;
  // 0 to 5.
  int m_offenseBounsStar = 0;
  int m_defenseBounsStar = 0;
  int m_healthBounsStar = 0;
  std::string m_currLevelName;  ///< the arena of the last lost fight
};
