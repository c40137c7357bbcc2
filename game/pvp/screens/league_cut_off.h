#pragma once
#include "engine/core/object.h"

/// On each screen of the leagues from the line-up to the result: when the player's league is about to end, it tells him
/// and leads back to their list. A search for opponents ends with the league, and with the screen that has begun it. A
/// layout has it beside the screen's class.
class LeagueCutOff final : public Component {
 public:
  void LateUpdate() override;
  void Disabled() override;
};
