#pragma once
#include <array>

class TableLine;

/// How fast robots get well between the fights of a mode, by their ranks. The teams and the live events each have one,
/// from a line of ranks and one of percents in their own table.
class HealthRegeneration {
 public:
  /// Until the table says something else.
  explicit HealthRegeneration(const std::array<float, 5>& percents) : m_percents(percents) {}

  /// Percent of its full health that a robot of that rank regains each second.
  float CoefficientFor(int rank) const;

  // One that lacks some of its values throws, and changes nothing.
  void ReadRanks(const TableLine& line);
  void ReadPercents(const TableLine& line);

 private:
  std::array<int, 5> m_ranksBelow{200, 500, 1000, 2000, 3000};  // the first above a robot's rank counts, or the last
  std::array<float, 5> m_percents;
};
