#include "game/pvp/pvp_variables.h"

#include "engine/content/content_check.h"
#include "game/robots/robot_enums.h"
#include "game/state/table_lines.h"

namespace {

constexpr const char* kTable = "pvp_league/PvP_Global.txt";

template <size_t Count>
std::array<int, Count> Ints(const TableLine& line) {
  line.Text(Count - 1);  // throws unless all are there
  std::array<int, Count> numbers;
  for (size_t i = 0; i < Count; ++i) numbers[i] = line.IntOrZero(i);
  return numbers;
}

PvPVariables::Difficulties ReadDifficulties(const TableLine& line) {
  PvPVariables::Difficulties difficulties;
  for (size_t i = 0; i < difficulties.size(); ++i) difficulties[i] = line.Enum<ePvPDifficulty>(i + 1);
  return difficulties;
}

const ContentQuestions s_questions([](ContentCheck& check) {
  check.Listen([&check] {
    PvPVariables variables;
    variables.Read();
    const bool isWhole = variables.difficultyData.size() == 7 && variables.byorPartGrade.back() > 0 &&
                         variables.legendPartGrade.back() > 0 && variables.scoreMax > 0 &&
                         variables.aiBehaviorPercent.front() > 0 && variables.aiPotencyPercent.back() > 0 &&
                         variables.adSteelMul.back() > 0;
    if (!isWhole) check.Complain("a value isn't in its line", {kTable, 1});
  });
});

}  // namespace

void PvPVariables::Read() {
  ReadTable(kTable, [this](const TableLine& line) {
    if (line.Number() >= 3 && line.Number() <= 9) difficultyData.emplace_back(line.Int(0), ReadDifficulties(line));
    switch (line.Number()) {
      case 13:
        byorPartGrade = Ints<4>(line);
        break;
      case 17:
        legendPartGrade = Ints<2>(line);
        break;
      case 21:
        std::tie(scoreMin, scoreMax) = std::tuple(Ints<2>(line)[0], Ints<2>(line)[1]);
        break;
      case 24: {  // from the most defensive one on
        const auto percents = Ints<4>(line);
        using enum eRobotBehavior;
        for (size_t i = 0; const eRobotBehavior behavior : {DEF, DEFAGG, AGGDEF, AGG}) {
          aiBehaviorPercent[static_cast<size_t>(behavior)] = percents[i++];
        }
        break;
      }
      case 27:
        aiPotencyPercent = Ints<3>(line);
        break;
      case 31:
        line.Text(2);
        for (size_t i = 0; i < adSteelMul.size(); ++i) adSteelMul[i] = line.FloatOrZero(i);
        break;
      default:
        break;
    }
  });
}
