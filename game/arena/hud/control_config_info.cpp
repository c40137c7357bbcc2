#include "game/arena/hud/control_config_info.h"

#include "engine/content/text_file.h"
#include "game/state/table_lines.h"

namespace {

constexpr const char* kTable = "data/control_layouts/control_positions";

/// "4.1; 3.9"
glm::vec2 Position(const TableLine& line, size_t column) {
  const TableLine position(line.Text(column), line.Number(), ';');
  return {position.Float(0), position.Float(1)};
}

}  // namespace

const ControlConfigInfo& ControlConfigInfo::Instance() {
  static const ControlConfigInfo info(LoadText(kTable).value_or(""));
  return info;
}

ControlConfigInfo::ControlConfigInfo(std::string_view table) {
  ReadTable(kTable, table, [this](const TableLine& line) {
    const auto layout = static_cast<size_t>(line.SavedEnum<eButtonConfig>(0));
    m_layouts[layout] = ControlConfigData{Position(line, 1), Position(line, 2), Position(line, 3),
                                          Position(line, 4), Position(line, 5), Position(line, 6)};
  });
}

const ControlConfigInfo::ControlConfigData& ControlConfigInfo::Get(eButtonConfig layout) const {
  static const ControlConfigData kNone;
  const auto place = static_cast<size_t>(layout);
  if (place < m_layouts.size() && m_layouts[place]) return *m_layouts[place];
  return m_layouts.front() ? *m_layouts.front() : kNone;
}
