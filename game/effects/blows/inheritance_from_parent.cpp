/*
 * Watches one control and passes each change of its state on. Start collects the buttons and
 * labels and finds the control to watch. Update compares ReadState with PrevState and acts only on
 * a difference: it sets whether the buttons can be used and how they look, then lets ShowOn
 * recolour the labels. Without a control to watch, nothing is passed on.
 */
#include "game/effects/blows/inheritance_from_parent.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "game/state/labels/globals_symbols.h"

namespace {

const RegisterComponent<InheritanceFromParent> s_class;

/// "[#7F7F7FFF]", from where the text has that colour.
std::string ColorToHex(const Color& color) {
  // The clamp keeps each part at two digits; 1.2 would give 306, which is 132 in hex. Fractions
  // are cut off, so 0.5 becomes 127, or 7F.
  const auto byte = [](float part) { return static_cast<int>(std::clamp(part, 0.0f, 1.0f) * 255); };
  return fmt::format("[#{:02X}{:02X}{:02X}{:02X}]", byte(color.r), byte(color.g), byte(color.b), byte(color.a));
}

/// Puts the two texts around each place where `part` stands.
void Enclose(std::string& text, std::string_view part, const std::string& before, const std::string& after) {
  for (size_t at = 0; (at = text.find(part, at)) != std::string::npos;) {
    // The text behind goes in first, because it leaves the position of the part unchanged for the
    // second insert.
    text.insert(at + part.size(), after).insert(at, before);
    // The search goes on behind all that was inserted. Otherwise it would find the same part again
    // and never end.
    at += before.size() + part.size() + after.size();
  }
}

constexpr std::string_view kCurrencies[] = {Globals::STEEL_SYMBOL, Globals::GOLD_SYMBOL, Globals::SILVER_SYMBOL};

}  // namespace

void InheritanceFromParent::Describe(Members& m) {
  m("NORMAL_COLOR", NORMAL_COLOR)("ACTIVE_COLOR", ACTIVE_COLOR)("DISABLED_COLOR", DISABLED_COLOR);
  m("SupportLevel2Inheritance", SupportLevel2Inheritance);
}

void InheritanceFromParent::Start() {
  if (SupportLevel2Inheritance) {
    for (Button* button : object->GetAllBelow<Button>()) {
      // The button on this object itself is the one to be watched, so it must not be among those
      // that receive its state.
      if (button->object != object) uibtns.push_back({button, {}});
    }
    for (Label* label : object->GetAllBelow<Label>()) uilabels.emplace_back(label);
  } else {
    for (const Object* child : object->Children()) {
      if (Button* button = child->Get<Button>()) {
        uibtns.push_back({button, {}});
      } else if (Label* label = child->Get<Label>()) {
        uilabels.emplace_back(label);
      }
    }
  }
  m_parent = object->Get<Button>();
  if (!m_parent) m_parent = object->Get<RadioButton>();
  // Normal counts as already shown, so a control that begins that way leaves its children
  // untouched. Enabled sets Over instead, which makes the next Update apply any other state
  // afresh.
  PrevState = ControlState::Normal;
}

ControlState InheritanceFromParent::ReadState() const {
  // A plain button reports its own state. For a radio button it is worked out from whether it can
  // be used and is on, so Over does not occur there, and being on counts as Pressed.
  if (!dynamic_cast<const RadioButton*>(m_parent.Get())) return m_parent->State();
  if (!m_parent->IsInteractable()) return ControlState::Disabled;
  return m_parent->IsOn() ? ControlState::Pressed : ControlState::Normal;
}

void InheritanceFromParent::Update() {
  if (!m_parent) return;
  const ControlState state = ReadState();
  if (std::exchange(PrevState, state) == state) return;
  const char* look = state == ControlState::Pressed ? (m_parent->IsOn() ? "on" : "pressed")
                     : state == ControlState::Over  ? "over"
                                                    : "";
  for (ChildButton& child : uibtns) {
    if (!child.button) continue;
    child.button->SetInteractable(state != ControlState::Disabled);
    child.look.Wear(*child.button->object, look);
  }
  // Labels keep their colour under the pointer. Without this return, Over would end up with the
  // disabled colour below.
  if (state == ControlState::Over) return;
  const Color& color = state == ControlState::Normal    ? NORMAL_COLOR
                       : state == ControlState::Pressed ? ACTIVE_COLOR
                                                        : DISABLED_COLOR;
  for (Label* label : uilabels) {
    if (label) ShowOn(*label, color);
  }
}

void InheritanceFromParent::ShowOn(Label& label, const Color& color) const {
  std::string text = label.PlainText();
  const bool hasCurrency = std::any_of(std::begin(kCurrencies), std::end(kCurrencies),
                                       [&](std::string_view sign) { return text.find(sign) != std::string::npos; });
  if (!hasCurrency) return label.SetColor(color);
  // Each sign gets the normal colour, and the text after it goes on in that of the state. With the
  // default colours a disabled "S50", S being the sign, becomes "[#FFFFFFFF]S[#7F7F7FFF]50".
  for (std::string_view sign : kCurrencies) Enclose(text, sign, ColorToHex(NORMAL_COLOR), ColorToHex(color));
  label.SetText(std::move(text));
}
