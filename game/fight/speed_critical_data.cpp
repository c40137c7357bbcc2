#include "game/fight/speed_critical_data.h"

#include "engine/core/log.h"
#include "game/state/table_lines.h"

namespace {

constexpr const char* kSpeeds = "robot_info/speed_critical_data.txt";
constexpr const char* kFillRates = "robot_info/sp_fill_rate_values.txt";

}  // namespace

const SpeedCriticalData& SpeedCriticalData::Instance() {
  static const SpeedCriticalData instance;
  return instance;
}

SpeedCriticalData::SpeedCriticalData() {
  ReadTable(kSpeeds, [this](const TableLine& line) {
    const auto whole = [&line](size_t column) { return static_cast<float>(line.Int(column)); };
    m_tiers.push_back({line.Float(1), whole(2), whole(3), whole(4)});
  });
  ReadTable(kFillRates, [this](const TableLine& line) {
    if (line.Float(3) <= 0) throw std::runtime_error("the highest speed must be above 0");
    m_NewMinValue = line.Float(0);
    m_NewMaxValue = line.Float(1);
    m_NewMinSpeedValue = line.Float(2);
    m_NewMaxSpeedValue = line.Float(3);
  });
}

float SpeedCriticalData::GetCriticalHitProbability(float RobotSpeed, int RobotTier) const {
  if (RobotTier < 0 || RobotTier >= static_cast<int>(m_tiers.size())) {
    LogError("{} has no row for tier {}", kSpeeds, RobotTier);
    return 0;
  }
  const SpeedCriticalDataForTier& tier = m_tiers[static_cast<size_t>(RobotTier)];
  const float speeds = tier.m_fTierMaxSpeed - tier.m_fTierMinSpeed;
  if (speeds == 0) return tier.m_fTierMinCriticalProb;
  return tier.m_fTierMinCriticalProb +
         (tier.m_fTierMaxCriticalProb - tier.m_fTierMinCriticalProb) / speeds * (RobotSpeed - tier.m_fTierMinSpeed);
}

float SpeedCriticalData::GetBattleGuageFillRate(float RobotSpeed) const {
  // The table's rates are made for this divisor, which is not the range of speeds.
  return m_NewMinValue + (m_NewMaxValue - m_NewMinValue) / m_NewMaxSpeedValue * (RobotSpeed - m_NewMinSpeedValue);
}
