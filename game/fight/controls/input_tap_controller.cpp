#include "game/fight/controls/input_tap_controller.h"

#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/input/input.h"

static const RegisterComponent<InputTapController> s_class;

void InputTapController::Update() {
  constexpr float kInterval = 0.8f;
  IsDoubleTap = false;
  // By fixed steps, so that also those who tap slowly on a slow phone are heard.
  for (float* timer : {&tapTimer, &doubleTapTimer}) *timer = std::max(*timer - Time::kFixedStep, 0.0f);
  const std::vector<Touch>& touches = Input::Touches();
  if (touches.size() != 1) return;
  if (touches.front().phase == Touch::Phase::Began) tapTimer = kInterval;
  if (touches.front().IsDown() || tapTimer <= 0) return;
  if (doubleTapTimer > 0) {
    OnDoubleTap();
  } else {
    doubleTapTimer = kInterval;
  }
}
