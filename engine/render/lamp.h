#pragma once
#include "engine/core/object.h"
#include "engine/render/color.h"

/// A lamp at its object's place, shining along +z. Cameras use the four strongest by `rank`; the first one that casts a
/// shadow is the key light.
class Lamp final : public Component {
 public:
  Color color;
  float strength = 100;     // falls with the square of the distance
  float angle = 74;         // of the whole cone in degrees; its middle third is evenly lit; 360 shines all around
  bool castsShadow = false;
  float shadowNear = 4;     // metres, as narrow as the scene allows
  float shadowFar = 18;
  int rank = 0;             // lower ones come first

  Lamp();
  ~Lamp() override;
  static const std::vector<Lamp*>& All();
  void Describe(Members& m) override;
};
