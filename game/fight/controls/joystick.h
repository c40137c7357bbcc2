#pragma once
#include "game/fight/controls/analog_control.h"

/// A stick with eight directions.
class Joystick final : public AnalogControl {
 public:
  Joystick() : AnalogControl(8) {}
  void CheckForKeyInput() override;
};
