#include "game/robots/health_regeneration.h"

#include "game/state/table_lines.h"

float HealthRegeneration::CoefficientFor(int rank) const {
  for (size_t i = 0; i < m_percents.size(); ++i) {
    if (m_ranksBelow[i] > rank) return m_percents[i];
  }
  return m_percents.back();
}

void HealthRegeneration::ReadRanks(const TableLine& line) { m_ranksBelow = line.Ints<5>(); }

void HealthRegeneration::ReadPercents(const TableLine& line) {
  std::array<float, 5> percents;
  for (size_t i = 0; i < percents.size(); ++i) percents[i] = line.FloatOrZero(i);
  m_percents = percents;
}
