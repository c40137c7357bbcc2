#include "game/fight/controls/multi_action_button.h"

#include "engine/core/clock.h"
#include "engine/input/input.h"

static const RegisterComponent<MultiActionButton> s_class;

void MultiActionButton::Describe(Members& m) {
  RoundControl::Describe(m);
  m("DownDelay", DownDelay)("ButtonType", ButtonType);
}

MultiActionButtonState MultiActionButton::GetButtonState() const {
  return static_cast<MultiActionButtonState>(static_cast<int>(ButtonType) * 2 + bPressed);
}

void MultiActionButton::Update() {
  Locate();
  if (Time::Scale() <= 0) return;  // a paused fight finds it as it was
  bPressedPrev = bPressed;
  bPressed = std::ranges::any_of(Input::Touches(),
                                 [this](const Touch& touch) { return DistanceTo(touch.position) < TouchRadius; });
  PrevDownTime = DownTime;
  DownTime = bPressed ? DownTime + Time::Frame() : 0;
  constexpr const char* kSkins[] = {"", "pressed", "ripoff", "ripoff pressed"};
  m_worn.Wear(*object, kSkins[static_cast<size_t>(GetButtonState())]);
}
