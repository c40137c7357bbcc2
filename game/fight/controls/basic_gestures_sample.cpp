#include "game/fight/controls/basic_gestures_sample.h"

#include "engine/core/object.h"
#include "engine/input/input.h"
#include "engine/render/screen.h"
#include "game/fight/controls/input_buffer.h"
#include "game/state/globals.h"

static const RegisterComponent<BasicGesturesSample> s_class;

void BasicGesturesSample::Update() {
  if (!Globals::bIsSwipeEnable) return;
  // Pixels aside, at most. Fine screens have more of them on the same way of a finger.
  const float straight = std::max(45.0f, static_cast<float>(Screen::Height()) / 16);
  for (const Swipe& swipe : Input::Swipes()) {
    const auto [x, y] = std::pair(swipe.movement.x, swipe.movement.y);
    const bool isLevel = std::abs(x) > std::abs(y);
    if (isLevel && x > 0 && std::abs(y) < straight) InputBuffer::AddInputToBuffer(InputControl::Right, true);
    if (!isLevel && y > 0 && std::abs(x) < straight) InputBuffer::AddInputToBuffer(InputControl::Up, true);
  }
}
