// Rules for single robots, which are known by pieces of their names.
#include "game/robots/built_robots.h"

bool Globals::IsPromoRobot(std::string_view /*name*/) { return false; }

bool Globals::isNotHaveByorParts(std::string_view robotName) {
  static constexpr std::string_view kWithoutParts[] = {
      "ravelin", "skelder", "selkhorn", "velkanor", "harrowgate",       "pyrrhon",
      "vexmoor", "zozav",   "ruvuzod",  "corvane",  "halloweenkordath", "hexleygold",
  };
  return std::any_of(std::begin(kWithoutParts), std::end(kWithoutParts),
                     [&](std::string_view piece) { return robotName.find(piece) != robotName.npos; });
}
