#pragma once
#include "engine/core/object.h"
#include "engine/render/color.h"

/// A lamp at its object's place that shines along its +z. Cameras use the first four by rank. The first one that casts
/// a shadow is the key light; on the lowest quality it shines alone.
class Lamp final : public Component {
 public:
  Color color;
  float strength = 100;  // at one metre; falls with the square of the distance
  float angle = 74;      // of the whole cone in degrees; 360 shines all around
  int rank = 0;
  bool castsShadow = false;
  float shadowAngle = 50;  // what the shadow covers: as little as the scene allows, or it gets coarse
  float shadowNear = 4;    // metres
  float shadowFar = 18;

  Lamp();
  ~Lamp() override;
  /// Those that shine, by rank.
  static std::vector<Lamp*> Running();
  void Describe(Members& m) override;
};
