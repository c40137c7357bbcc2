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

/// Whole numbers from that column on.
template <size_t N>
void ReadInts(const TableLine& line, std::array<int, N>& values, size_t column = 0) {
  for (int& value : values) value = line.Int(column++);
}

/// Weights as running sums, which `Draw` compares with its number.
template <size_t N>
void ReadWeights(const TableLine& line, std::array<int, N>& sums) {
  ReadInts(line, sums);
  std::partial_sum(sums.begin(), sums.end(), sums.begin());
}

/// The place of the first sum that a percentage by chance doesn't exceed; behind the last one when it exceeds all.
template <size_t N>
int Draw(const std::array<int, N>& sums) {
  return static_cast<int>(std::ranges::lower_bound(sums, Random::Range(0, 100)) - sums.begin());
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
    ReadInts(line, winSteakArr);
    milestoneCap = line.Int(winSteakArr.size());
  });
  lines.Read(12, [this](const TableLine& line) {
    boostProbability = line.FloatOrZero(0);
    maxFailAtempts = line.Int(1);
    noBoostForFights = line.Int(2);
  });
  lines.Read(16, [this](const TableLine& line) { opp1BoostPrababilty = line.Int(0); });
  lines.Read(20, [this](const TableLine& line) { ReadWeights(line, opp1BoostTypeArr); });
  lines.Read(26, [this](const TableLine& line) {
    elementalRankRange = line.Int(0);
    std::tie(minCat, maxCat) = std::minmax({line.Enum<eRobotCategory>(1), line.Enum<eRobotCategory>(2)});
  });
  lines.Read(29, [this](const TableLine& line) { ReadInts(line, noOfPartsRankArr); });
  lines.Read(33, [this](const TableLine& line) { ReadWeights(line, RPSprobabilityArr); });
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
  using enum eRobotBehavior;
  if (bestScore >= milestoneCap) return AGG;
  if (winStreak <= winSteakArr[0]) return DEF;
  if (winStreak <= winSteakArr[1]) return DEFAGG;
  return winStreak <= winSteakArr[2] ? AGGDEF : AGG;
}

eTappableBuff DifficultyMode::GetAI1Buff() {
  if (boostGenFail >= maxFailAtempts) {
    boostGenFail = 0;
    boostGenFight = 1;
    return GetAI1BuffType();
  }
  if (boostGenFight > 0 && ++boostGenFight <= noBoostForFights) return eTappableBuff::INVALID;
  const bool isLucky = boostProbability >= static_cast<float>(Random::Range(0, 100));
  boostGenFight = isLucky ? 1 : 0;
  if (isLucky) return GetAI1BuffType();
  ++boostGenFail;
  return eTappableBuff::INVALID;
}

eTappableBuff DifficultyMode::GetAI1BuffType() const { return static_cast<eTappableBuff>(Draw(opp1BoostTypeArr)); }

bool DifficultyMode::IsAiElemental(int playerRank, eElement playerElement) const {
  return playerElement != eElement::NONE && playerRank > elementalRankRange;
}

int DifficultyMode::GetAIElemetalPartNo(int playerRank, eElement playerElement) const {
  if (!IsAiElemental(playerRank, playerElement)) return 0;
  const auto above = std::ranges::find_if(noOfPartsRankArr, [=](int rank) { return rank > playerRank; });
  return std::min(static_cast<int>(above - noOfPartsRankArr.begin()) + 1, static_cast<int>(noOfPartsRankArr.size()));
}

eRobotCategory DifficultyMode::GetAIPartCategory() const {
  return static_cast<eRobotCategory>(Random::Range(static_cast<int>(minCat), static_cast<int>(maxCat) + 1));
}

eRpsElementCond DifficultyMode::GetRPSCondition() const {
  return static_cast<eRpsElementCond>(Draw(RPSprobabilityArr) + static_cast<int>(eRpsElementCond::NONE));
}
