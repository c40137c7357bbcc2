#include "game/pvp/pvp_difficulty.h"

#include "engine/core/random.h"
#include "game/state/table_lines.h"
#include "game/state/utility_geometry.h"
#include "game/state/utility_tables.h"

namespace {

int Roll() { return Random::Range(0, 100); }

RareLuck ReadLuck(const TableLine& line) { return {line.Float(0), line.Int(1), line.Int(2)}; }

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
        winSteakArr = line.Ints<4>();
        break;
      case 15:
        m_mods = ReadLuck(line);
        break;
      case 19: {
        const auto percents = line.Ints<3>();
        for (size_t i = 0; i < percents.size(); ++i) m_fights[i].percent = percents[i];
        break;
      }
      case 23:
      case 24:
      case 25:
        m_fights[static_cast<size_t>(line.Number() - 24)].types = AddUp(line.Ints<5>());
        break;
      case 28:
        std::tie(potency, potionPotency) = std::tuple(line.Enum<ePotency>(0), line.Enum<ePotency>(1));
        break;
      case 32:
        m_legends = ReadLuck(line);
        break;
      case 36:
        m_legendPercents = line.Ints<3>();
        break;
      case 40:
        std::tie(elementalRankRange, minCat, maxCat) =
            std::tuple(line.Int(0), line.Enum<eRobotCategory>(1), line.Enum<eRobotCategory>(2));
        break;
      case 43:
        noOfPartsRankArr = line.Ints<6>();
        break;
      case 47:
        RPSprobabilityArr = AddUp(line.Ints<4>());
        break;
      default:
        break;
    }
  });
}

std::array<eMods, 3> PVPDifficulty::GetOpponnetsMod() const {
  std::array<eMods, 3> mods;
  for (size_t i = 0; i < mods.size(); ++i) {
    mods[i] = m_fights[i].percent >= Roll() ? static_cast<eMods>(DrawKind(m_fights[i].types)) : eMods::NONE;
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

int PVPDifficulty::GetOpponetRank(int playerRank, bool hasPotion, float ease) const {
  const float percent = Random::Range(radomRankPercentL - ease, radomRankPercentU - ease);
  const auto own = static_cast<float>(playerRank);
  float rank = percent / 100 * own + own;
  if (hasPotion) rank += rank * static_cast<float>(potionDegrade) / 100;
  if (rank < static_cast<float>(rankLCap)) return rankLCap;
  return std::min(static_cast<int>(rank), rankUCap);
}
