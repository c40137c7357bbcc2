#pragma once
#include "engine/core/component.h"

/// Tells the fight which swipes go straight to the right or upwards, while somebody waits for them.
class BasicGesturesSample final : public Component {
 public:
  static constexpr int kOrder = -10;  // before the duel that takes them
  void Update() override;
};
