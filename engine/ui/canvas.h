#pragma once
#include <glm/vec2.hpp>

#include "engine/core/component.h"
#include "engine/core/enum_names.h"

/// The two ways in which screens count places; all else is the same.
/// Canvas: in points from the middle of the screen; later siblings lie in front.
/// Sprites: in world units before the interface's camera, which sees 20 of them from bottom to top, 36 points each; a
/// smaller depth lies in front.
NAMED_ENUM(Kit, Canvas, Sprites)

/// Says how the widgets at and below its object come to the screen. The root of a menu has one; widgets without any
/// above them belong to the sprite kit. A widget inside a menu that gets one of its own is lifted to another order:
/// above an overlay, and tappable there.
class Canvas : public Component {
 public:
  Kit kit = Kit::Canvas;
  /// Canvases are drawn among the cameras: after those with a lower depth. So robots can stand between two canvases.
  float depth = kDepth;
  /// Of canvases with the same depth, higher ones lie in front; at the same order, sprites lie in front.
  int order = 0;
  /// With false, taps go through this canvas, but not through those inside it.
  bool takesTaps = true;

  static constexpr float kDepth = 100;

  Canvas();
  void Describe(Members& m) override;
};

constexpr float kPointsPerWorldUnit = 36;
inline float UnitsPerPoint(Kit kit) { return kit == Kit::Canvas ? 1 : 1 / kPointsPerWorldUnit; }
