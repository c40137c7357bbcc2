#pragma once
#include "engine/ui/paint.h"
#include "engine/ui/widget_part.h"

/// How the first colour of a paint runs into the second. Ball is lit from the upper left, Fade ends transparent.
NAMED_ENUM(Shade, Down, Right, Glow, Fade, Ball)

/// The outline and colours of a shape that one shader draws at any size: cards, buttons, tags, bars, circles.
struct WidgetShape {
  Paint fill = Paint({0, 0, 0, 0});
  Paint edge = Paint({0, 0, 0, 0});  // from top to bottom
  float border = 0;                  // width of the edge
  glm::vec4 cut{0};                  // corners cut at 45 degrees: top left, top right, bottom right, bottom left
  bool round = false;                // a circle
  float lean = 0;                    // degrees
  bool bevel = false;                // a light upper and a dark lower rim, as buttons have
  Shade shade = Shade::Down;

  void Describe(Members& m);
};

/// Fills a widget's rectangle with a shape, and a part of it with a bar. It keeps taps unless it is fully transparent.
class Panel : public WidgetPart {
 public:
  WidgetShape shape;
  Paint bar;        // colour of the filled part
  float value = 0;  // 0 to 1: how much of the width the bar takes

  /// Multiplied into all colours.
  Color tint;

  void Describe(Members& m) override;
  void Draw(Painter& painter) override;
  bool KeepsTaps() const override;
};
