#pragma once
#include "engine/core/object.h"

/// The robot that stands in the ring of the menus until the player has one of his own.
class GuestRobot final : public Component {
 public:
  void LateUpdate() override;
};
