#include "engine/ui/controls/slider.h"

#include "engine/input/input.h"
#include "engine/ui/panel.h"

static const RegisterComponent<Slider> s_class;

void Slider::Describe(Members& m) {
  Control::Describe(m);
  m("value", m_value)("knob", m_knob);
}

void Slider::SetValueSilently(float value) { m_value = value > 0 ? std::min(value, 1.0f) : 0; }

void Slider::SetValue(float value) {
  const float before = m_value;
  SetValueSilently(value);
  if (m_value != before) changed(*this);
}

void Slider::Show() {
  if (auto* panel = object->Get<Panel>(); panel && !IsUpright()) panel->filled = m_value;
  if (!m_knob) return;
  const auto* knob = m_knob->Get<Widget>();
  const glm::vec2 room = widget.Size() - (knob ? knob->Size() : glm::vec2(0));
  const float unit = widget.UnitsPerPoint();
  glm::vec3 place = m_knob->LocalPosition();
  if (IsUpright()) {
    place.y = (0.5f - m_value) * room.y * unit;
  } else {
    place.x = (m_value - 0.5f) * room.x * unit;
  }
  m_knob->SetLocalPosition(place);
}

void Slider::Follow(const Touch& touch) {
  const auto* knob = m_knob ? m_knob->Get<Widget>() : nullptr;
  const glm::vec2 room = glm::max(widget.Size() - (knob ? knob->Size() : glm::vec2(0)), glm::vec2(1));
  const glm::vec2 share = widget.FromScreen(touch.position) / room;
  SetValue(IsUpright() ? 0.5f - share.y : 0.5f + share.x);
}

void Slider::TouchBegan(const Touch& touch) {
  Control::TouchBegan(touch);
  Follow(touch);
}
void Slider::TouchMoved(const Touch& touch, bool) { Follow(touch); }
void Slider::TouchEnded(const Touch& touch) {
  Follow(touch);
  TouchLost();
}
void Slider::TouchLost() {
  Control::TouchLost();
  released(*this);
}
