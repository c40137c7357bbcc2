#pragma once
#include "engine/ui/controls/control.h"

/// Sets a value from 0 to 1 by dragging: volumes, and the scroll bars of lists. It fills the panel on its object and
/// moves the object named by `knob`. One that is higher than wide runs from top to bottom.
class Slider final : public Control {
 public:
  /// The finger was lifted, inside or outside.
  ControlEvent released;

  float Value() const { return m_value; }
  /// Runs the handlers when it changes.
  void SetValue(float value);
  void SetValueSilently(float value);

  void Tap() override {}
  void Describe(Members& m) override;
  void LateUpdate() override { Show(); }
  void TouchBegan(const Touch& touch) override;
  void TouchMoved(const Touch& touch, bool isInside) override;
  void TouchEnded(const Touch& touch) override;
  void TouchLost() override;
  bool HoldsTouch() const override { return true; }

 private:
  bool IsUpright() const { return widget.Size().y > widget.Size().x; }
  void Follow(const Touch& touch);
  void Show();

  float m_value = 0;
  Ref<Object> m_knob;
};
