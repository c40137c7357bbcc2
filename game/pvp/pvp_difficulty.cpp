#include "game/pvp/pvp_difficulty.h"

#include <numeric>

#include "engine/core/random.h"
#include "game/state/table_lines.h"
#include "game/state/utility_geometry.h"
#include "game/state/utility_tables.h"

namespace {

int Roll() { return Random::Range(0, 100); }

template <size_t Count>
std::array<int, Count> Ints(const TableLine& line) {
  std::array<int, Count> numbers;
  for (size_t i = 0; i < Count; ++i) numbers[i] = line.Int(i);
  return numbers;
}
/// Shares of a hundred, added up.
template <size_t Count>
std::array<int, Count> Sums(const TableLine& line) {
  std::array<int, Count> numbers = Ints<Count>(line);
  std::partial_sum(numbers.begin(), numbers.end(), numbers.begin());
  return numbers;
}

/// The first one that the roll doesn't pass; the number behind the last when it passes all.
template <size_t Count>
int Draw(const std::array<int, Count>& sums) {
  const int roll = Roll();
  return static_cast<int>(std::ranges::find_if(sums, [roll](int sum) { return roll <= sum; }) - sums.begin());
}

}  // namespace

PVPDifficulty::PVPDifficulty(ePvPDifficulty difficulty) {
  const std::string table = fmt::format("pvp_league/{}.txt", NameOf(difficulty));
  const std::optional<std::string> text = Utility::GetFileData(table);
  if (!text) LogError("There is no table {}", table);
  Read(table, text.value_or(""));
}

void PVPDifficulty::Read(const std::string& name, std::string_view table) {
  ReadTable(name, table, [this](const TableLine& line) {
    switch (line.Number() - 1) {
      case 2:
        std::tie(rankLCap, rankUCap, radomRankPercentL, radomRankPercentU, potionDegrade) =
            std::tuple(line.Int(0), line.Int(1), line.Float(2), line.Float(3), line.IntOrZero(4));
        break;
      case 5:
        spLevel = line.Enum<eSP_LEVEL>(0);
        break;
      case 10:
        winSteakArr = Ints<3>(line);
        break;
      case 15:
        std::tie(m_mods.percent, m_mods.maxMisses, m_mods.pause) =
            std::tuple(line.Float(0), line.Int(1), line.Int(2));
        break;
      case 19: {
        const auto percents = Ints<3>(line);
        for (size_t i = 0; i < percents.size(); ++i) m_fights[i].percent = percents[i];
        break;
      }
      case 23:
      case 24:
      case 25:
        m_fights[static_cast<size_t>(line.Number() - 24)].types = Sums<5>(line);
        break;
      case 28:
        std::tie(potency, potionPotency) = std::tuple(line.Enum<ePotency>(0), line.Enum<ePotency>(1));
        break;
      case 32:
        std::tie(m_legends.percent, m_legends.maxMisses, m_legends.pause) =
            std::tuple(line.Float(0), line.Int(1), line.Int(2));
        break;
      case 36:
        m_legendPercents = Ints<3>(line);
        break;
      case 40:
        std::tie(elementalRankRange, minCat, maxCat) =
            std::tuple(line.Int(0), line.Enum<eRobotCategory>(1), line.Enum<eRobotCategory>(2));
        break;
      case 43:
        noOfPartsRankArr = Ints<6>(line);
        break;
      case 47:
        RPSprobabilityArr = Sums<4>(line);
        break;
      default:
        break;
    }
  });
}

// ---- Mods and stock robots ----

bool PVPDifficulty::Rarity::IsDue() {
  if (m_misses >= maxMisses) {
    m_misses = 0;
    m_sinceLast = 1;
    return true;
  }
  if (m_sinceLast > 0 && ++m_sinceLast <= pause) return false;
  const bool isDue = percent >= static_cast<float>(Roll());
  m_sinceLast = isDue ? 1 : 0;
  if (!isDue) ++m_misses;
  return isDue;
}

std::array<eMods, 3> PVPDifficulty::GetOpponnetsMod() const {
  std::array<eMods, 3> mods;
  for (size_t i = 0; i < mods.size(); ++i) {
    mods[i] = m_fights[i].percent >= Roll() ? static_cast<eMods>(Draw(m_fights[i].types)) : eMods::NONE;
  }
  return mods;
}

std::array<bool, 3> PVPDifficulty::GetLegendAIArray() const {
  std::array<bool, 3> legends{};
  const std::vector<int> fights = Utility::GenerateRandomIntArray(static_cast<int>(legends.size()));
  for (size_t i = 0; i < legends.size(); ++i) {
    legends[static_cast<size_t>(fights[i])] = m_legendPercents[i] >= Roll();
  }
  return legends;
}

// ---- Strength and behaviour ----

int PVPDifficulty::GetOpponetRank(int playerRank, bool hasPotion, float ease) const {
  const float percent = Random::Range(radomRankPercentL - ease, radomRankPercentU - ease);
  const auto own = static_cast<float>(playerRank);
  float rank = percent / 100 * own + own;
  if (hasPotion) rank += rank * static_cast<float>(potionDegrade) / 100;
  if (rank < static_cast<float>(rankLCap)) return rankLCap;
  return std::min(static_cast<int>(rank), rankUCap);
}

eRobotBehavior PVPDifficulty::GetAIbehavior(int winStreak) const {
  using enum eRobotBehavior;
  constexpr eRobotBehavior kFromCarefulToWild[] = {DEF, DEFAGG, AGGDEF, AGG};
  const auto bound = std::ranges::find_if(winSteakArr, [winStreak](int last) { return winStreak <= last; });
  return kFromCarefulToWild[bound - winSteakArr.begin()];
}

// ---- Elements ----

int PVPDifficulty::GetAIElemetalPartNo(int playerRank, eElement playerElement) const {
  if (playerElement == eElement::NONE || playerRank <= elementalRankRange) return 0;
  const auto bound = std::ranges::find_if(noOfPartsRankArr, [playerRank](int rank) { return playerRank < rank; });
  return std::min(static_cast<int>(bound - noOfPartsRankArr.begin()) + 1, 6);
}

eRobotCategory PVPDifficulty::GetAIPartCategory() const {
  return static_cast<eRobotCategory>(Random::Range(static_cast<int>(minCat), static_cast<int>(maxCat) + 1));
}

eRpsElementCond PVPDifficulty::GetRPSCondition() const {
  using enum eRpsElementCond;
  constexpr eRpsElementCond kConditions[] = {NONE, ADV, DISADV, N_SAME, N_OPP};
  return kConditions[Draw(RPSprobabilityArr)];
}
