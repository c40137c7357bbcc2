#pragma once
#include "engine/core/component.h"

/// Lets the keys of a PC work the stick and the buttons below its object, as far as they are shown.
class FightKeys final : public Component {
 public:
  static constexpr int kOrder = -5;  // after the controls have read the touches, before those who poll them
  void Update() override;
};
