// Which moves the fight looks up. A robot without a record of one stands still in it, so the content check looks for
// all.
#include "engine/content/content_check.h"
#include "engine/content/text_file.h"
#include "game/robots/robots_info.h"
#include "game/state/table_lines.h"

namespace {

constexpr const char* kTable = "data/anim_frame/unique_framedata.txt";
constexpr const char* kOwnMoves[] = {
    "intro",
    "win",
    "specialmove1",
    "specialmove1fail",
    "specialmove1reaction",
    "specialmove1blockreaction",
    "specialmove2",
    "specialmove2fail",
    "specialmove2reaction",
    "specialmove2blockreaction",
    "specialmove3",
    "specialmove3fail",
    "specialmove3reaction",
    "specialmove3blockreaction",
    "ripoff",
    "ripofffail",
    "ripoffreaction",
};

const ContentQuestions s_moves([](ContentCheck& check) {
  ReadTable(kTable, LoadText(kTable).value_or(""), [&](const TableLine& line) {
    check.Defines("move", line.Text(0), {kTable, line.Number()});
  });
  CRobotsInfo::Instance().LoadNow();
  for (const auto& [robot, info] : CRobotsInfo::Instance().m_robot_info) {
    for (const char* move : kOwnMoves) check.Wants("move", robot + "_" + move);
  }
});

}  // namespace
