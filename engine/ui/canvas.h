#pragma once
#include <glm/vec2.hpp>

#include "engine/core/component.h"
#include "engine/core/enum_names.h"

/// The two ways in which screens count places; all else is the same.
/// Canvas: in points, later siblings lie in front.
/// Sprites: in world units before a camera that shows 20 units from bottom to top; a smaller depth lies in front.
NAMED_ENUM(Kit, Canvas, Sprites)

/// Puts the widgets at and below its object on the screen. Screens have one at their root. A widget inside a screen
/// that gets one of its own is lifted to another order: above an overlay, and tappable there.
class Canvas : public Component {
 public:
  ~Canvas() override;

  Kit kit = Kit::Canvas;
  /// Canvases with a higher number lie in front. Those with negative numbers lie behind the cameras' picture.
  int order = 0;
  /// The touch switch of this canvas alone: with false, taps go through all of it.
  bool takesTaps = true;

  void Describe(Members& m) override;
  void Created() override;

  /// Units of the objects' places for one point.
  float UnitsPerPoint() const { return kit == Kit::Canvas ? 1.0f : 1.0f / 36; }

  // ---- The screen ----
  /// At least 1280 x 720.
  static glm::vec2 ScreenPoints();
  static float PixelsPerPoint();
};
