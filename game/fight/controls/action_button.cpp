#include "game/fight/controls/action_button.h"

#include "engine/input/input.h"

static const RegisterComponent<ActionButton> s_class;

void ActionButton::Describe(Members& m) {
  RoundControl::Describe(m);
  m("HotKey", HotKey)("bIsControlEnabled", bIsControlEnabled);
}

bool ActionButton::GetPress() {
  if (!bIsControlEnabled || !object->IsActive()) bPressed = false;
  return bPressed;
}

bool ActionButton::GetDown() {
  GetPress();
  return bDown;
}

void ActionButton::Update() {
  Locate();
  ResetActionButtonStates();
  if (!bIsControlEnabled) return;
  for (const Touch& touch : Input::Touches()) {
    const bool isInside = DecideButtonPress(touch.position.x, touch.position.y);
    if (isInside && touch.phase == Touch::Phase::Began) {
      bPressed = bDown = true;
      ActiveFingerID = touch.id;
    }
    if (touch.id != ActiveFingerID) continue;
    if (touch.IsDown()) {
      bDown |= isInside;
    } else {
      bRelease |= isInside;
      ActiveFingerID = -1;  // the next finger may get the same number
    }
  }
}

void ActionButton::CheckForKeyInput() {
  if (!bIsControlEnabled || HotKey.empty()) return;
  bPressed |= Input::IsKeyPressed(HotKey);
  bDown |= Input::IsKeyHeld(HotKey);
  bRelease |= Input::IsKeyReleased(HotKey);
}

ActionButtonState ActionButton::GetButtonState() const {
  if (!bIsControlEnabled) return ActionButtonState::Disabled;
  return bDown ? ActionButtonState::Active : ActionButtonState::Normal;
}

void ActionButton::LateUpdate() {
  constexpr const char* kSkins[] = {"", "pressed", "off"};
  m_worn.Wear(*object, kSkins[static_cast<size_t>(GetButtonState())]);
}
