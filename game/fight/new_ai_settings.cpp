#include "game/fight/new_ai_settings.h"

#include "engine/core/log.h"
#include "game/state/globals_text.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

namespace {

constexpr const char* kSpecialMoves = "AIConfig/AISpMoveProbabilities.txt";

/// Reads a sheet line by line: each value is known by the number of its line alone, so none is skipped.
class SheetReader {
 public:
  SheetReader(std::string name, const std::string& text)
      : m_name(std::move(name)), m_lines(Globals::Split(text, '\n')) {}

  template <size_t kColumns>
  void Read(std::array<float, kColumns>& row) {
    Next([&row](const TableLine& line) {
      if (line.Count() > kColumns) throw std::runtime_error(fmt::format("it has more than {} columns", kColumns));
      std::array<float, kColumns> read{};
      for (size_t i = 0; i < line.Count(); ++i) read[i] = line.Float(i);
      row = read;
    });
  }
  template <size_t kRows, size_t kColumns>
  void Read(NewAISettings::Table<kRows, kColumns>& table) {
    for (auto& row : table) Read(row);
  }
  void Read(float& value) {
    Next([&value](const TableLine& line) { value = line.Float(0); });
  }
  void ReadHundredths(float& value) {
    Next([&value](const TableLine& line) { value = line.Float(0) / 100; });
  }
  void Read(NewAISettings::MinMax& pair) {
    Next([&pair](const TableLine& line) { pair = {line.Float(0), line.Float(1)}; });
  }
  void ReadTolerantly(NewAISettings::MinMax& pair) {
    Next([&pair](const TableLine& line) { pair = {line.FloatOrZero(0), line.FloatOrZero(1)}; });
  }

 private:
  template <class Reader>
  void Next(const Reader& read) {
    const size_t line = m_next++;
    if (line >= m_lines.size()) {
      if (line == m_lines.size()) LogError("{} ends after line {}; the rest stays as it is", m_name, line);
      return;
    }
    try {
      read(TableLine(m_lines[line]));
    } catch (const std::exception& error) {
      LogError("{}, line {} is left out: {}", m_name, line + 1, error.what());
    }
  }

  std::string m_name;
  std::vector<std::string> m_lines;
  size_t m_next = 0;
};

}  // namespace

void NewAISettings::ReadSheet() {
  SheetReader sheet(name.empty() ? "AI sheet" : name, aiDataFile);
  sheet.Read(AggressiveProbabilities);
  sheet.Read(DefensiveProbabilities);
  sheet.ReadHundredths(MinRange);
  sheet.ReadHundredths(RangeMid);
  sheet.ReadHundredths(RangeFar);
  sheet.Read(AIUpdateStepSecs);
  sheet.Read(ExecutionDelay);
  sheet.Read(BlockHoldMinMax);
  sheet.Read(IdleHoldMinMax);
  sheet.Read(MoveAwayHoldMinMax);
  sheet.ReadHundredths(MoveAwayRangePercent);
  sheet.ReadTolerantly(ShowAggressivenessAfterMinMax);
  sheet.Read(AttackChoicesLP_HP_HPFar);
  sheet.Read(AttackChoicesCounterMove);
  sheet.Read(LPComboAttackChoices);
  sheet.Read(HPComboAttackChoices);
  sheet.Read(RipOffProbabilities);
}

void NewAISettings::ReadSpecialMoves() {
  size_t tier = 0;
  ReadTable(kSpecialMoves, Utility::GetFileData(kSpecialMoves).value_or(""), [&](const TableLine& line) {
    if (tier == SpMovePobabilities.size()) throw std::runtime_error("there are no more tiers");
    auto& row = SpMovePobabilities[tier++];
    for (size_t i = 0; i < row.size(); ++i) row[i] = static_cast<float>(line.Int(i + 1));
  });
}
