#include "game/fight/controls/basic_gestures_sample.h"

#include "engine/core/object.h"
#include "engine/input/input.h"
#include "game/fight/controls/input_buffer.h"
#include "game/state/globals.h"

static const RegisterComponent<BasicGesturesSample> s_class;

void BasicGesturesSample::Update() {
  constexpr float kStraight = 45;  // pixels aside, at most
  if (!Globals::bIsSwipeEnable) return;
  for (const Swipe& swipe : Input::Swipes()) {
    const auto [x, y] = std::pair(swipe.movement.x, swipe.movement.y);
    const bool isLevel = std::abs(x) > std::abs(y);
    if (isLevel && x > 0 && std::abs(y) < kStraight) InputBuffer::AddInputToBuffer(InputControl::Right, true);
    if (!isLevel && y > 0 && std::abs(x) < kStraight) InputBuffer::AddInputToBuffer(InputControl::Up, true);
  }
}
