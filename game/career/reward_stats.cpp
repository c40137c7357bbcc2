#include "game/career/reward_stats.h"

#include "game/career/reward_data.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/scene_change.h"

/// One star for each full fifth.
static int Stars(float percent) { return static_cast<int>(percent) * 5 / 100; }

RewardStats& RewardStats::Instance() {
  static RewardStats instance;
  return instance;
}

void RewardStats::TakeFight(bool isWon) {
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  const RobotFightAnalysis& player = fight.m_objUserRobotAnalysisData;
  const RewardData& coins = RewardData::Instance();
  bIsReWardEnbled = true;
  bIsWinFight = isWon;
  m_fightPrize = isWon ? coins.GetFightPrize() : fight.m_iFightPrizeOnLose;
  m_timeBonus = isWon ? coins.GetTimeBonus() : 0;
  m_perfectBouns = isWon ? coins.GetPerfectBonus() : 0;
  m_ripofBounce = coins.GetRipOffBonus();
  m_spMoveBouns = coins.GetSpecialMoveBonus();
  m_offenseBouns = coins.GetOffenceBonus();
  m_defenseBouns = coins.GetDefenseBonus();
  m_healthBouns = coins.GetHealthBonus();
  m_offenseBounsStar = Stars(player.GetOffensePercentage());
  m_defenseBounsStar = Stars(player.GetDefensePercentage());
  m_healthBounsStar = Stars(player.GetHealthRemainingPercenatge());
  if (!isWon && !Globals::NextLeveltoLoad.empty()) m_currLevelName = Globals::NextLeveltoLoad;
}

int RewardStats::Total() const { return m_fightPrize + m_timeBonus + m_perfectBouns + m_ripofBounce + m_spMoveBouns; }

int RewardStats::GrandTotal() const {
  return Total() + (UserData::Instance().InappRewardCoinDoubler() == 2 ? m_coinDoublerBouns : 0);
}
