#pragma once
#include "engine/core/component.h"

/// Turns its object for ever: a fan, a coin on a shelf, the rays behind a prize.
class Spinner : public Component {
 public:
  /// Degrees a second about each axis of the object.
  glm::vec3 speed{0, 90, 0};

  void Describe(Members& m) override;
  void Update() override;
};
