#pragma once
#include <glm/vec3.hpp>

#include "engine/core/object.h"

/// Lets an element of the interface jump in: it begins large and shrinks to its size at once. For ticks and objectives
/// of the tutorial in a fight.
class ImpactEffect final : public Component {
 public:
  float Duration = 0.25f;  ///< seconds
  glm::vec3 StartScale{3, 3, 1};
  glm::vec3 EndScale{1};

  /// Plays it, again if need be, or stops it where it is.
  void SetEnable(bool isOn);

  void Describe(Members& m) override;
  void Start() override { SetEnable(true); }
  void Update() override;

 private:
  bool isEnable = true;
  float ElapsedTime = 0;
};
