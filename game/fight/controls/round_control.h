#pragma once
#include <glm/vec2.hpp>

#include "engine/ui/widget_part.h"

/// Base of the round controls that lie over a fight. Each one reads the touches of a frame itself, so that two thumbs
/// can hold several of them, and keeps flags that the fight polls later in that frame.
class RoundControl : public WidgetPart {
 public:
  static constexpr int kOrder = -10;  // before those who poll it

  /// Radius in which touches count, as a part of the control's own.
  float TouchRadiusScale = 1;

  void Describe(Members& m) override { m("TouchRadiusScale", TouchRadiusScale); }
  bool KeepsTaps() const override { return true; }

 protected:
  /// Finds its place on the screen anew: players choose where controls lie, and windows change their size.
  void Locate();
  float DistanceTo(const glm::vec2& pixel) const { return glm::distance(pixel, Location); }

  // In pixels of the screen.
  glm::vec2 Location{0};
  float pixRadius = 0;
  float TouchRadius = 0;
};
