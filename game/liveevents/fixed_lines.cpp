#include "game/liveevents/fixed_lines.h"

#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

FixedLines::FixedLines(const std::string& file) : m_name("live_events/" + file) {
  const std::string text = Utility::GetFileData(m_name).value_or("");
  if (!text.empty()) m_lines = Globals::Split(text, '\n');
}

std::string FixedLines::At(size_t line) const {
  return line < m_lines.size() && !m_lines[line].starts_with('#') ? m_lines[line] : "";
}

void FixedLines::Read(size_t line, const std::function<void(const TableLine&)>& read) const {
  const int number = static_cast<int>(line) + 1;  // as editors count
  try {
    read(TableLine(At(line), number));
  } catch (const std::exception& error) {
    throw std::runtime_error(fmt::format("{}, line {}: {}", m_name, number, error.what()));
  }
}
