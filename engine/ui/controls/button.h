#pragma once
#include "engine/ui/controls/control.h"

/// Does something when it is tapped: the handlers run when the finger is lifted on it.
class Button final : public Control {
 public:
  ControlEvent& clicked = changed;
  void Tap() override { clicked(*this); }
};
