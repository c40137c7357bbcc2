#pragma once
#include "engine/core/object.h"

/// A side of the ring that steps out of the picture while it lies before the middle, as the main camera looks: posts
/// and ropes would hide the robots. It also does when the camera comes so near that it would look into it.
class NearSide final : public Component {
 public:
  float margin = 1.2f;  // metres that it may stand on the camera's side of the middle

  void Describe(Members& m) override;
  void LateUpdate() override;
};
