#pragma once
#include "engine/core/component.h"

/// The very first scene, "Permission": it makes what all others stand on, the plugins and the letters, and goes on to
/// "IntroVideo" at once.
class QVPermissionPlugin final : public Component {
 public:
  void Start() override;
};
