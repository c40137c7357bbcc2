#include "game/tagteam/tag_variables.h"

#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

namespace {

template <size_t Count>
std::array<int, Count> Ints(const TableLine& line, size_t first = 0) {
  std::array<int, Count> numbers;
  for (size_t i = 0; i < Count; ++i) numbers[i] = line.Int(first + i);
  return numbers;
}

}  // namespace

void TagVariables::Read() {
  constexpr const char* kTable = "game_modes/tag_variables.txt";
  ReadTable(kTable, Utility::GetFileData(kTable).value_or(""), [this](const TableLine& line) {
    switch (line.Number()) {
      case 2:
        noOfFights = Ints<4>(line);
        break;
      case 5:
        line.Text(4);  // throws unless all are there
        std::tie(boostQty, boostDiscount) = std::tuple(line.Int(0), Discounts(line, 1));
        break;
      case 8: {
        const auto ranks = Ints<5>(line);
        for (size_t i = 0; i < ranks.size(); ++i) RankToHealthCoefficients[i].rankBelow = static_cast<float>(ranks[i]);
        break;
      }
      case 9:
        line.Text(4);
        for (size_t i = 0; i < 5; ++i) RankToHealthCoefficients[i].coefficient = line.FloatOrZero(i);
        break;
      case 17:
        m_iRecommendedRatingVal = line.Int(0);
        break;
      case 20:
        m_iRobotRankLC = line.Int(0);
        break;
      case 23:
        replayabilityDiff = Ints<3>(line);
        break;
      case 27:
        line.Text(5);
        std::tie(m_iEqualizeUnlockRobotCnt, m_iEqualizeCost, m_arrEqualizeDisc) =
            std::tuple(line.Int(0), line.Int(1), Discounts(line, 2));
        break;
      case 30:
        m_iRefillUnlockRobotCnt = line.Int(0);
        break;
      default:
        break;
    }
  });
}
