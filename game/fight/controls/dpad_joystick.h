#pragma once
#include "game/fight/controls/analog_control.h"

/// The stick of a fight: it knows four directions, and lights an arrow for the one in which it is held.
class DpadJoystick final : public AnalogControl {
 public:
  DpadJoystick() : AnalogControl(4) {}

  /// Shows the arrow of that direction while the stick is held, else none.
  void HighLightJoyStickDir(ANALOG_STATE st);
  void CheckForKeyInput() override;
  void LateUpdate() override;

 private:
  Child<Widget> psUpActive{this, "JoyStickUpActive"};
  Child<Widget> psDownActive{this, "JoyStickDownActive"};
  Child<Widget> psLeftActive{this, "JoyStickLeftActive"};
  Child<Widget> psRightActive{this, "JoyStickRightActive"};
};
