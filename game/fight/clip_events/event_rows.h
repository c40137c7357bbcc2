#pragma once
#include <string>
#include <vector>

#include "engine/animation/clip.h"

/// A line of a table of clip events: whose they are, then an operation, its text or nothing, and the frame for each.
struct EventRow {
  std::string name;
  std::vector<ClipEvent> events;
};

/// All lines of the table in their order. Of a broken one the events before the fault count, and it keeps its place.
std::vector<EventRow> ReadEventRows(const std::string& path);
