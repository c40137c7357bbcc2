/*
 * Looks up a player's chance to win in a table of fights. The constructor picks one column by its
 * title and sorts its values by the opponent's rank, then by the ratio of both ranks. Chance
 * interpolates along both keys.
 */
#include "tools/play_career/hand.h"

#include <algorithm>
#include <fstream>
#include <stdexcept>

#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

namespace {

constexpr const char* kTable = "tools/play_career/chances.txt";

/// Between the two entries around it; beyond the ends that of the end.
template <class Map, class ValueOf>
double Between(const Map& entries, double place, const ValueOf& valueOf) {
  const auto above = entries.lower_bound(place);
  // Both maps need at least one entry here: at begin and at end alike an entry is read.
  if (above == entries.begin()) return valueOf(above->second);
  const auto below = std::prev(above);
  if (above == entries.end()) return valueOf(below->second);
  // A place of 130 between 100 and 200 gives a share of 0.3.
  const double share = (place - below->first) / (above->first - below->first);
  return std::lerp(valueOf(below->second), valueOf(above->second), share);
}

}  // namespace

Hand::Hand(const std::string& way) {
  std::ifstream file(kTable);
  std::string text;
  if (!std::getline(file, text)) throw std::runtime_error(fmt::format("{} is not there", kTable));
  const std::vector<std::string> titles = Globals::Split(text, ',');
  // The first two columns are the keys.
  size_t column = 2;
  while (column < titles.size() && titles[column].find(way) == std::string::npos) ++column;
  if (column == titles.size()) throw std::runtime_error(fmt::format("nobody boxes like \"{}\"", way));
  for (int number = 2; std::getline(file, text); ++number) {
    const TableLine line(text, number);
    // The table holds percent, so 85 becomes 0.85.
    m_byRank[line.Float(0)][line.Float(1) / 100] = line.Float(column) / 100;
  }
  if (m_byRank.empty()) throw std::runtime_error(fmt::format("{} has no fights", kTable));
}

double Hand::Chance(double rank, double opponentsRank) const {
  return Between(m_byRank, opponentsRank, [&](const ByStrength& chances) {
    return Between(chances, rank / opponentsRank, [](double chance) { return chance; });
  });
}
