#include "game/fight/controls/joystick.h"

static const RegisterComponent<Joystick> s_class;

void Joystick::CheckForKeyInput() {
  // The keys lie around the S in this way.
  constexpr std::string_view kKeys[] = {"D", "E", "W", "Q", "A", "Z", "X", "C"};
  int state = static_cast<int>(ANALOG_STATE::RIGHT);
  for (const std::string_view key : kKeys) FollowKey(key, static_cast<ANALOG_STATE>(state++));
}
