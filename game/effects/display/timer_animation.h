#pragma once
#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "engine/ui/label.h"

/// The time limit that is shown before a fight: it shrinks, flies to the pause button beside the fight's clock, and is
/// gone. On its way it already shows what the clock says.
class TimerAnimation final : public Component {
 public:
  /// The clock of the fight display.
  Ref<Label> hudClock;

  void StartAnimation();

  void Describe(Members& m) override;

 private:
  Routine FlyToPauseButton();

  float scaleDownTime = 1;  // seconds
};
