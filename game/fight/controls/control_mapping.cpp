#include "game/fight/controls/control_mapping.h"

#include "engine/content/text_file.h"
#include "game/state/table_lines.h"

void ControlMapping::Read(const std::string& path) {
  const auto read = [this](const TableLine& line) {
    if (!m_moves.try_emplace(line.Text(2), line.SavedEnum<CharacterState>(1)).second) {
      throw std::runtime_error("an earlier line has the same key");
    }
  };
  ReadTable(path, LoadText(path).value_or(""), read, '-');
}

CharacterState ControlMapping::Find(const std::string& key) const {
  const auto move = m_moves.find(key);
  return move == m_moves.end() ? CharacterState::None : move->second;
}
