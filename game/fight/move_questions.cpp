// Which moves the fight looks up. A robot without a record of one stands still in it, so the content check looks for
// all.
#include "engine/content/content_check.h"
#include "engine/content/text_file.h"
#include "game/fight/move_tables.h"
#include "game/robots/robots_info.h"
#include "game/state/table_lines.h"

namespace {

constexpr const char* kTable = "data/anim_frame/unique_framedata.txt";

const ContentQuestions s_moves([](ContentCheck& check) {
  ReadTable(kTable, LoadText(kTable).value_or(""), [&](const TableLine& line) {
    check.Defines("move", line.Text(0), {kTable, line.Number()});
  });
  CRobotsInfo::Instance().LoadNow();
  for (const auto& [robot, info] : CRobotsInfo::Instance().m_robot_info) {
    for (const char* move : MoveTables::kOwnMoves)
      check.Wants("move", fmt::format("{}_{}", robot, move), {"tools/make_robot_tables", 0});
  }
});

}  // namespace
