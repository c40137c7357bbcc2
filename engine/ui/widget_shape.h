#pragma once
#include <glm/vec4.hpp>

#include "engine/core/enum_names.h"
#include "engine/ui/paint.h"

/// How the first colour of a paint runs into the second. Fade does so to the right and ends transparent; Ball is lit
/// from the upper left.
NAMED_ENUM(Shade, Down, Right, Glow, Fade, Ball)

/// From which side a picture or bar appears when only a part of it is shown; Clock goes round like a hand, from the top.
NAMED_ENUM(FillFrom, Left, Right, Bottom, Top, Clock)

/// The outline and colours of a shape that one shader draws at any size: cards, buttons, tags, bars, circles.
struct WidgetShape {
  Paint fill = Paint({0, 0, 0, 0});
  Paint edge = Paint({0, 0, 0, 0});  // from top to bottom
  float border = 2;                  // width of the edge, where there is one
  glm::vec4 cut{0};                  // corners cut at 45 degrees: top left, top right, bottom right, bottom left
  bool round = false;                // a circle
  float lean = 0;                    // degrees
  bool bevel = false;                // a light upper and a dark lower rim, as buttons have
  Shade shade = Shade::Down;
  float sweep = 1;  // the share of it that is seen, as if the hand of a clock had passed there

  void Describe(Members& m);
};
