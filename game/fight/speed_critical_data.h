#pragma once
#include <vector>

/// What a robot's speed is worth beside quick moves: a faster filling gauge. Read once.
class SpeedCriticalData {
 public:
  /// A tier's slowest and fastest robots, with their chances of critical hits in percent.
  struct SpeedCriticalDataForTier {
    float m_fTierMinSpeed = 0;
    float m_fTierMaxSpeed = 0;
    float m_fTierMinCriticalProb = 0;
    float m_fTierMaxCriticalProb = 0;
  };

  static const SpeedCriticalData& Instance();

  /// Percent. It only informs: critical hits follow `CriticalDamageSystem`. 0 for a tier without a row.
  float GetCriticalHitProbability(float RobotSpeed, int RobotTier) const;
  /// By which the gauge's gains are multiplied.
  float GetBattleGuageFillRate(float RobotSpeed) const;

 private:
  SpeedCriticalData();

  std::vector<SpeedCriticalDataForTier> m_tiers;
  float m_NewMinValue = 1;
  float m_NewMaxValue = 1;
  float m_NewMinSpeedValue = 0;
  float m_NewMaxSpeedValue = 1;
};
