#pragma once
#include <string>

#include "engine/core/event.h"
#include "engine/render/color.h"
#include "engine/ui/skins.h"
#include "engine/ui/widget_part.h"

class Control;
class Tween;
struct Touch;

/// Handlers that get the control which the player used; its object's name tells which one it was. The same handler
/// added twice counts once.
class ControlEvent : public Event<Control&> {
 public:
  template <class T, MemberFunction Operation>
  void Add(T* object, Operation operation) {
    if (!Has(object, operation)) Event::Add(object, operation);
  }
  Token Add(std::function<void(Control&)> call) { return Event::Add(std::move(call)); }
};

NAMED_ENUM(ControlState, Normal, Over, Pressed, Disabled)

/// Base of all that the player taps: buttons, toggles, sliders, text fields. A touch belongs to the control it began
/// on, see taps.h.
///
/// A control wears skins over its own: "over" under the mouse, "pressed" and "off" (disabled). Layouts may name others.
class Control : public WidgetPart {
 public:
  /// A button was clicked; any other control has a new value.
  ControlEvent changed;
  /// The finger came down on it; it was lifted anywhere, or the control lost it.
  ControlEvent pointerDown, pointerUp;

  /// False: it takes no taps and looks disabled, while code may still change it.
  bool IsInteractable() const { return m_isInteractable; }
  void SetInteractable(bool isInteractable);
  /// With false, taps go through it, though it looks as before.
  void SetTouchArea(bool isOn) { widget.takesTaps = isOn; }
  ControlState State() const;

  /// Of the first label on this object or below it.
  std::string Text() const;
  void SetText(std::string text);
  /// Multiplied into its panel and picture.
  Color Tint() const;
  void SetTint(const Color& tint);

  /// What a tap of the player does, whether it is interactable or not.
  virtual void Tap() = 0;
  /// Toggles and radio buttons: on. State buttons: not in their first state.
  virtual bool IsOn() const { return false; }

  void Describe(Members& m) override;
  void Enabled() override;
  void Disabled() override;
  bool KeepsTaps() const override { return true; }

  // ---- For taps.cpp ----
  virtual void TouchBegan(const Touch& touch);
  virtual void TouchMoved(const Touch& touch, bool isInside);
  /// Raises the events; a tap follows if it ended inside.
  virtual void TouchEnded(const Touch& touch);
  /// A list took the touch over to scroll, or the control can't be tapped any more.
  virtual void TouchLost();
  bool IsTouched() const { return m_isTouched; }
  /// Lists must not take the touch over.
  virtual bool HoldsTouch() const { return false; }
  void SetPointerOver(bool isOver);

 protected:
  /// Skins for what the control itself is: "on".
  virtual std::string OwnSkins() const { return {}; }
  void ShowState();

 private:
  void SetPressed(bool isPressed);
  void Shrink(float share);

  bool m_isInteractable = true;
  bool m_isTouched = false;
  bool m_isPressed = false;  // the finger is on it
  bool m_isOver = false;
  std::string m_overSkin = "over", m_pressedSkin = "pressed", m_offSkin = "off";
  WornSkin m_worn;
  /// Size while it is pressed.
  float m_pressedScale = 0.96f;
  glm::vec3 m_restScale{1}, m_shownScale{1};
  float m_shrunk = 0;  // 1: as small as pressed
  std::shared_ptr<Tween> m_shrinking;
};
