#include "game/earlier/player_data_for_ai.h"

#include <fmt/ranges.h>

#include <array>
#include <numeric>

#include "game/state/fight_analysis_data.h"
#include "game/state/labels/globals_text.h"
#include "game/utils/loose_value.h"

namespace {

constexpr size_t kBlows = 10;
constexpr float kWinningShare = 0.35f;  // of a fight's blows

using Blows = std::array<int, kBlows>;

std::string Row(const char* name, const std::vector<std::string>& cells, const Blows& more) {
  if (cells.size() <= kBlows) throw ConversionError(fmt::format("the row {} has too few cells", name));
  std::string row = name;
  for (size_t i = 0; i < kBlows; ++i) row += fmt::format(",{}", Convert<int>(cells[i + 1]) + more[i]);
  return row;
}

}  // namespace

std::string AddPlayerDataForAI(const std::string& table, const RobotFightAnalysis& player) {
  const Blows blows{player.m_iLeftPunches,        player.m_iRightPunches,           player.m_iLowerLeftHooks,
                    player.m_iRightHooks,         player.m_iRightLowercuts,         player.m_iLeftUppercuts,
                    player.m_iPowerfulRightHooks, player.m_iAggressiveRightPunches, player.m_iDoubleUppercuts,
                    player.m_iPowerfulTurbos};
  const int many = static_cast<int>(static_cast<float>(std::accumulate(blows.begin(), blows.end(), 0)) * kWinningShare);
  Blows winning{};
  std::ranges::transform(blows, winning.begin(), [many](int count) { return count >= many ? 1 : 0; });

  std::vector<std::string> lines = Globals::Split(table, '\n');
  bool isInTable = false;
  for (std::string& line : lines) {
    if (line.empty() || line.starts_with('#')) continue;
    if (!isInTable) {
      isInTable = Globals::StartsWith(line, "Table4-Start");
      continue;
    }
    if (Globals::StartsWith(line, "Table4-End")) break;
    const std::vector<std::string> cells = Globals::Split(line, ',');
    if (Globals::Contains(cells[0], "Count")) {
      line = Row("Count", cells, blows);
    } else if (Globals::Contains(cells[0], "WinningMove")) {
      line = Row("WinningMove", cells, winning);
      break;
    }
  }
  return fmt::format("{}", fmt::join(lines, "\n"));
}
