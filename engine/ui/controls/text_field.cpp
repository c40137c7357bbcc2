#include "engine/ui/controls/text_field.h"

#include "engine/core/clock.h"
#include "engine/input/input.h"
#include "engine/ui/label.h"
#include "engine/ui/utf8.h"

static const RegisterComponent<TextField> s_class;

namespace {

Ref<TextField> s_focus;

}  // namespace

void TextField::Describe(Members& m) {
  Control::Describe(m);
  m("value", m_value)("limit", m_limit);
}

void TextField::Created() {
  m_label = object->GetBelow<Label>(true);
  Show();
}

void TextField::Disabled() {
  LeaveFocus();
  Control::Disabled();
}

void TextField::SetValue(std::string text) {
  m_value = Allowed(std::move(text));
  Show();
}

std::string TextField::Allowed(std::string text) const {
  if (validate) text = validate(std::move(text));
  std::u32string letters = FromUtf8(text);
  if (m_limit <= 0 || letters.size() <= static_cast<size_t>(m_limit)) return text;
  letters.resize(static_cast<size_t>(m_limit));
  return ToUtf8(letters);
}

bool TextField::HasFocus() const { return s_focus == this; }

void TextField::Focus() {
  if (HasFocus()) return;
  if (s_focus) s_focus->LeaveFocus();
  s_focus = this;
  Show();
  focused(*this);
}

void TextField::LeaveFocus() {
  if (!HasFocus()) return;
  s_focus = nullptr;
  Show();
  if (std::exchange(m_isEdited, false)) committed(*this);
}

void TextField::Update() {
  if (!HasFocus()) return;
  if (!Input::TypedText().empty()) Edit(Input::TypedText());
  Show();
  if (Input::IsKeyPressed("Return") || Input::IsKeyPressed("Keypad Enter")) {
    m_isEdited = true;
    LeaveFocus();
    accepted(*this);
  }
  for (const Touch& touch : Input::Touches()) {
    if (touch.phase == Touch::Phase::Began && !widget.Contains(touch.position)) LeaveFocus();
  }
}

void TextField::Edit(const std::string& typed) {
  std::u32string letters = FromUtf8(m_value);
  for (char32_t letter : FromUtf8(typed)) {
    if (letter != '\b') {
      letters += letter;
    } else if (!letters.empty()) {
      letters.pop_back();
    }
  }
  std::string text = Allowed(ToUtf8(letters));
  if (text == m_value) return;
  m_value = std::move(text);
  m_isEdited = true;
  changed(*this);
}

void TextField::Show() {
  if (!m_label) return;
  const bool isHint = m_value.empty() && !HasFocus();
  const bool showsCaret = HasFocus() && std::fmod(Time::Real(), 1) < 0.6;
  // The hint may have been exchanged since, with the player's language.
  if (m_showsHint && !isHint) m_hint = m_label->Text();
  if (!m_showsHint || !isHint) m_label->SetText(isHint ? m_hint : m_value + (showsCaret ? "|" : ""));
  m_showsHint = isHint;
  Color color = m_label->GetColor();
  color.a = isHint ? 0.5f : 1;
  m_label->SetColor(color);
}
