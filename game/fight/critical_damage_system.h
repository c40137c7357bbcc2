#pragma once
#include <string>
#include <vector>

/// How critical hits are when the player's robot is this much stronger than its opponent, in percent of its rank.
struct CriticalDamageItem {
  int m_MinRank = 0;
  int m_MaxRank = 0;  ///< still in the row
  // For the hits that the player's robot takes, and for those that the opponent takes: which part of the attacker's
  // health they add, and how many percent of all hits they are.
  float m_DamageInPercentPL = 0;
  int m_ProbabilityPL = 0;
  float m_DamageInPercentAI = 0;
  int m_ProbabilityAI = 0;
};

/// The table of critical hits of the next fight, which every mode chooses before the fight starts.
class CriticalDamageSystem {
 public:
  static CriticalDamageSystem& Instance();

  /// The next fight has this table; "no": it has no critical hits. `FightAnalysisData` gets the name.
  void ChooseTable(const std::string& filename);
  void ReadCriticalDamageData(const std::string& filename);
  /// The first row that holds the difference; without one there are no critical hits.
  CriticalDamageItem GetCriticalDamageItem(int rank_diff) const;

 private:
  std::vector<CriticalDamageItem> m_CriticalDamageDataList;
};
