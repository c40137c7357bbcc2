#include "game/tagteam/tag_variables.h"

#include "game/state/table_lines.h"

void TagVariables::Read() {
  constexpr const char* kTable = "game_modes/tag_variables.txt";
  ReadTable(kTable, [this](const TableLine& line) {
    switch (line.Number()) {
      case 2:
        noOfFights = line.Ints<4>();
        break;
      case 5:
        line.Text(4);  // throws unless all are there
        std::tie(boostQty, boostDiscount) = std::tuple(line.Int(0), Discounts(line, 1));
        break;
      case 8:
        RankToHealthCoefficients.ReadRanks(line);
        break;
      case 9:
        RankToHealthCoefficients.ReadPercents(line);
        break;
      case 17:
        m_iRecommendedRatingVal = line.Int(0);
        break;
      case 20:
        m_iRobotRankLC = line.Int(0);
        break;
      case 23:
        replayabilityDiff = line.Ints<3>();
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
