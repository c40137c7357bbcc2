#include "game/fight/controls/dpad_joystick.h"

static const RegisterComponent<DpadJoystick> s_class;

using enum ANALOG_STATE;

void DpadJoystick::HighLightJoyStickDir(ANALOG_STATE st) {
  for (const auto& [arrow, direction] : {std::pair(psUpActive.Get(), UP), std::pair(psDownActive.Get(), DOWN),
                                         std::pair(psLeftActive.Get(), LEFT), std::pair(psRightActive.Get(), RIGHT)}) {
    if (arrow) arrow->object->SetActive(GetDown() && st == direction);
  }
}

void DpadJoystick::LateUpdate() {
  AnalogControl::LateUpdate();
  HighLightJoyStickDir(GetAnalogState());
}

void DpadJoystick::CheckForKeyInput() {
  constexpr std::pair<std::string_view, ANALOG_STATE> kKeys[] = {
      {"D", RIGHT}, {"W", UP}, {"A", LEFT}, {"S", DOWN}, {"Right", RIGHT}, {"Up", UP}, {"Left", LEFT}, {"Down", DOWN}};
  for (const auto& [key, direction] : kKeys) {
    if (FollowKey(key, direction)) return;
  }
}
