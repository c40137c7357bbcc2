#pragma once
#include "engine/core/component.h"

/// The ears: sounds are heard from its object's place, mostly a camera's. Of several the one that was switched on last
/// counts.
class AudioListener : public Component {
 public:
  void Enabled() override;
  void Disabled() override;
};
