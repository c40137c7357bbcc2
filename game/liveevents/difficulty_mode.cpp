#include "game/liveevents/difficulty_mode.h"

#include "engine/core/random.h"
#include "game/liveevents/fixed_lines.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

namespace {

/// "100_200", or one number for both ends.
std::pair<int, int> ReadRanks(const std::string& text) {
  const TableLine ends(text, 0, '_');
  return std::minmax({ends.Int(0), ends.Int(ends.Count() > 1 ? 1 : 0)});
}

}  // namespace

// ---- The file ----

eEventDifficulty DifficultyMode::GetDifficultyType(const std::string& file) {
  int type = 0;
  while (type < static_cast<int>(eEventDifficulty::DIFF_5) && !Globals::Contains(file, fmt::format("_{}.txt", type))) {
    ++type;
  }
  return static_cast<eEventDifficulty>(type);
}

std::string DifficultyMode::GetDefaultFile(eEventDifficulty type) {
  return fmt::format("EventName_{}.txt", static_cast<int>(type));
}

DifficultyMode::DifficultyMode(const std::string& file) : diffType(GetDifficultyType(file)) {
  FixedLines lines(file);
  if (lines.IsEmpty()) lines = FixedLines(GetDefaultFile(diffType));
  if (lines.IsEmpty()) throw std::runtime_error("there is neither " + file + " nor " + GetDefaultFile(diffType));
  lines.Read(2, [this](const TableLine& line) {
    std::tie(rankLCap1, rankLCap2) = ReadRanks(line.Text(0));
    std::tie(rankUCap1, rankUCap2) = ReadRanks(line.Text(1));
    std::tie(radomRankPercentL, radomRankPercentU) = std::minmax({line.FloatOrZero(2), line.FloatOrZero(3)});
  });
  lines.Read(7, [this](const TableLine& line) {
    winSteakArr = line.Ints<4>();
    milestoneCap = line.Int(winSteakArr.size());
  });
  lines.Read(12, [this](const TableLine& line) {
    boosts.percent = line.FloatOrZero(0);
    boosts.maxFails = line.Int(1);
    boosts.pause = line.Int(2);
  });
  lines.Read(16, [this](const TableLine& line) { opp1BoostPrababilty = line.Int(0); });
  lines.Read(20, [this](const TableLine& line) { opp1BoostTypeArr = AddUp(line.Ints<3>()); });
  lines.Read(26, [this](const TableLine& line) {
    elementalRankRange = line.Int(0);
    std::tie(minCat, maxCat) = std::minmax({line.Enum<eRobotCategory>(1), line.Enum<eRobotCategory>(2)});
  });
  lines.Read(29, [this](const TableLine& line) { noOfPartsRankArr = line.Ints<6>(); });
  lines.Read(33, [this](const TableLine& line) { RPSprobabilityArr = AddUp(line.Ints<4>()); });
  lines.Read(36, [this](const TableLine& line) { spLevel = line.Enum<eSP_LEVEL>(0); });
  m_sDiffLangKey = lines.At(39);
  m_iRecRating = Globals::ConvertToInt(lines.At(42));
}

// ---- The opponent ----

int DifficultyMode::GetOpponetRank(int playerRank) const {
  const auto lowest = static_cast<float>(rankLCap2), highest = static_cast<float>(rankUCap1);
  const auto player = static_cast<float>(playerRank);
  const float percent = Random::Range(radomRankPercentL, radomRankPercentU);
  const float rank = std::max(std::min(percent / 100 * player + player, highest), lowest);
  if (rank == lowest) return Random::Range(rankLCap1, rankLCap2);
  if (rank == highest) return Random::Range(rankUCap1, rankUCap2);
  return static_cast<int>(rank);
}

eRobotBehavior DifficultyMode::GetAIbehavior(int bestScore, int winStreak) const {
  return bestScore >= milestoneCap ? eRobotBehavior::AGG : OpponentRules::GetAIbehavior(winStreak);
}

eTappableBuff DifficultyMode::GetAI1Buff() { return boosts.Draw() ? GetAI1BuffType() : eTappableBuff::INVALID; }

eTappableBuff DifficultyMode::GetAI1BuffType() const { return static_cast<eTappableBuff>(DrawKind(opp1BoostTypeArr)); }
