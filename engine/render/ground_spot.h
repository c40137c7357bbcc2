#pragma once
#include "engine/core/object.h"

/// A soft dark spot on the floor below its object, less when that is lifted: for the feet of robots. It grounds them
/// where shadows are too coarse.
class GroundSpot final : public Component {
 public:
  float radius = 0.3f;    // metres
  float darkness = 0.7f;  // 0 to 1
  float height = 0.1f;    // of the object above its sole

  GroundSpot();
  ~GroundSpot() override;
  /// For shaders: place on the ground (x, z), 1 / radius² and darkness of the first ones.
  static std::vector<glm::vec4> All(size_t most);
  void Describe(Members& m) override;
};
