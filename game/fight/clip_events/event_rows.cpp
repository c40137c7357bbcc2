/*
 * Turns each line of a table into a row of clip events, with their frames converted to seconds.
 */
#include "game/fight/clip_events/event_rows.h"

#include "engine/content/text_file.h"
#include "game/state/table_lines.h"

std::vector<EventRow> ReadEventRows(const std::string& path) {
  std::vector<EventRow> rows;
  ReadTable(path, LoadText(path).value_or(""), [&rows](const TableLine& line) {
    EventRow& row = rows.emplace_back(line.Text(0));
    // After the name, columns come in threes: operation, text, frame. The second event thus starts
    // at column 4. Frame 15 at 30 frames per second would be 0.5 seconds.
    for (size_t i = 1; i < line.Count(); i += 3) {
      const float frame = static_cast<float>(line.Int(i + 2));
      const std::string& text = line.Text(i + 1);
      row.events.push_back({frame / Clip::kFrameRate, line.Text(i), text.empty() ? CallArgument() : text});
    }
  });
  return rows;
}
