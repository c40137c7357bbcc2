#include "game/garage/upgrade/upgrade_rewards.h"

#include "game/state/table_lines.h"

int GetTimeToSkip(eLeague league, int stage) {
  constexpr const char* kTable = "upgrade_rewards.txt";
  std::vector<std::array<int, kLastStage>> leagues;  // a broken line keeps its place
  ReadTable(kTable, [&leagues](const TableLine& line) {
    auto& seconds = leagues.emplace_back();
    for (size_t i = 0; i < seconds.size(); ++i) seconds[i] = line.IntOrZero(i + 1);
  });
  const auto row = static_cast<size_t>(league), column = static_cast<size_t>(stage - 1);
  return row < leagues.size() && column < kLastStage ? leagues[row][column] : 0;
}
