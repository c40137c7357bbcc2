#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

/// Two ends of a range from which values are drawn.
struct MinMax {
  float x = 0;
  float y = 0;
  float Draw() const { return Random::Range(x, y); }
};

/// A column of a row of percentages; none when they don't make 100. `left` is what the draw went beyond them.
template <class Row>
std::optional<size_t> DrawColumn(const Row& row, float* left = nullptr) {
  float rest = Random::Value() * 100;
  for (size_t i = 0; i < std::size(row); ++i) {
    rest -= row[i];
    if (rest <= 0) return i;
  }
  if (left) *left = rest;
  return std::nullopt;
}

/// Reads a sheet of the computer's fighters line by line: each value is known by the number of its line alone, so none
/// is skipped.
class AISheetReader {
 public:
  AISheetReader(std::string name, const std::string& text)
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
  void Read(std::array<std::array<float, kColumns>, kRows>& table) {
    for (auto& row : table) Read(row);
  }
  void Read(float& value) {
    Next([&value](const TableLine& line) { value = line.Float(0); });
  }
  void ReadHundredths(float& value) {
    Next([&value](const TableLine& line) { value = line.Float(0) / 100; });
  }
  void Read(MinMax& pair) {
    Next([&pair](const TableLine& line) { pair = {line.Float(0), line.Float(1)}; });
  }
  void ReadTolerantly(MinMax& pair) {
    Next([&pair](const TableLine& line) { pair = {line.FloatOrZero(0), line.FloatOrZero(1)}; });
  }
  /// Lines that nothing uses.
  void Skip(size_t lines) { m_next += lines; }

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
