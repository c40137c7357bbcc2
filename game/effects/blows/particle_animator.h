#pragma once
#include <vector>

#include "engine/core/component.h"

class ParticleSystem;

/// Keeps the particles of its object at full speed while the game is in slow motion or paused.
class ParticleAnimator final : public Component {
 public:
  /// Starts them all anew.
  void Simulate();

  void Created() override;
  void Update() override;

 private:
  std::vector<Ref<ParticleSystem>> pSystem;
};
