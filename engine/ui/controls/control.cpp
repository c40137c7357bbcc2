/*
 * Turns touches and the mouse pointer into a control's state, and the state into the skins it
 * wears. The touch and pointer methods set flags, State ranks them, and ShowState makes the result
 * visible. A press also shrinks the object through a tween, until other code scales the same
 * object.
 */
#include "engine/ui/controls/control.h"

#include "engine/tween/tween.h"
#include "engine/ui/label.h"
#include "engine/ui/tint.h"

/// A copy of a control gets the look that it wears now, so it must know what lies under it.
template <>
struct MemberTypeOf<WornSkin> : MemberType {
  MemberTypeOf() : MemberType(Kind::Text) {}
  bool CopyWhole(const void* source, void* copy) const override {
    *static_cast<WornSkin*>(copy) = *static_cast<const WornSkin*>(source);
    return true;
  }
};

void Control::Describe(Members& m) {
  m("interactable", m_isInteractable)("overskin", m_overSkin)("pressedskin", m_pressedSkin)("offskin", m_offSkin);
  m("pressedscale", m_pressedScale)("worn", m_worn);
}

void Control::Enabled() { ShowState(); }

void Control::Disabled() {
  m_isOver = false;
  // Lets go of a touch in progress, so that pointerUp still follows pointerDown.
  if (m_isTouched) TouchLost();
}

ControlState Control::State() const {
  if (!m_isInteractable) return ControlState::Disabled;
  // Pressed outranks the pointer being over it, and being disabled outranks both.
  return m_isPressed ? ControlState::Pressed : m_isOver ? ControlState::Over : ControlState::Normal;
}

void Control::SetInteractable(bool isInteractable) {
  if (m_isInteractable == isInteractable) return;
  m_isInteractable = isInteractable;
  if (m_isTouched) TouchLost();
  ShowState();
}

void Control::ShowState() {
  // A change made before the control runs isn't lost, since Enabled calls this again.
  if (!IsRunning()) return;  // worn when it is
  const ControlState state = State();
  const std::string& skin = state == ControlState::Disabled  ? m_offSkin
                            : state == ControlState::Pressed ? m_pressedSkin
                            : state == ControlState::Over    ? m_overSkin
                                                             : std::string();
  std::string skins = OwnSkins();
  if (!skins.empty() && !skin.empty()) skins += ' ';
  m_worn.Wear(*object, skins + skin);
}

// ---- Text and colour ----

std::string Control::Text() const {
  const auto* label = object->GetBelow<Label>(true);
  return label ? label->Text() : std::string();
}
void Control::SetText(std::string text) {
  if (auto* label = object->GetBelow<Label>(true)) label->SetText(std::move(text));
}
Color Control::Tint() const { return TintOf(*object); }
void Control::SetTint(const Color& tint) { ::SetTint(*object, tint); }

// ---- Touches ----

void Control::TouchBegan(const Touch&) {
  m_isTouched = true;
  SetPressed(true);
  pointerDown(*this);
}
void Control::TouchMoved(const Touch&, bool isInside) { SetPressed(isInside); }
void Control::TouchEnded(const Touch&) { TouchLost(); }
void Control::TouchLost() {
  // Cleared before the event is raised, so a handler that disables the control doesn't cause a
  // second pointerUp.
  m_isTouched = false;
  SetPressed(false);
  pointerUp(*this);
}

void Control::SetPointerOver(bool isOver) {
  if (std::exchange(m_isOver, isOver) != isOver) ShowState();
}

void Control::SetPressed(bool isPressed) {
  if (m_isPressed == isPressed) return;
  m_isPressed = isPressed;
  ShowState();
  if (m_pressedScale == 1) return;
  // The rest size is read only when nothing is shrunk. A press during the way back would otherwise
  // take a half shrunk size for the full one.
  if (m_shrunk == 0) m_restScale = m_shownScale = object->LocalScale();
  if (m_shrinking) m_shrinking->Kill();
  m_shrinking = Tweens::Number(this, m_shrunk, isPressed ? 1 : 0, {isPressed ? 0.05f : 0.12f},
                               [this](float share) { Shrink(share); });
}

void Control::Shrink(float share) {
  // A scale other than the last one set here belongs to other code, so the tween gives up instead
  // of overwriting it.
  if (object->LocalScale() != m_shownScale) {  // code scales it now
    m_shrunk = 0;
    m_shrinking->Kill();
    return;
  }
  m_shrunk = share;
  // With a pressed scale of 0.96, a share of 0.5 gives 0.98 in width and height, while depth
  // stays.
  m_shownScale = m_restScale * glm::vec3(glm::vec2(1 + (m_pressedScale - 1) * share), 1);
  object->SetLocalScale(m_shownScale);
}
