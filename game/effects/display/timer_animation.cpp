/*
 * Shrinks its object while flying it to the pause button, one step a frame, and destroys it at the
 * end. If there is no such button, the object shrinks where it stands.
 */
#include "game/effects/display/timer_animation.h"

#include "engine/core/clock.h"

namespace {

const RegisterComponent<TimerAnimation> s_class;

constexpr float kEndScale = 0.66f;

}  // namespace

void TimerAnimation::Describe(Members& m) { m("scaleDownTime", scaleDownTime)("hudClock", hudClock); }

void TimerAnimation::StartAnimation() { StartRoutine(FlyToPauseButton()); }

Routine TimerAnimation::FlyToPauseButton() {
  const Object* menu = FindObject("ingame_menu");
  // The routine sleeps between frames, and the button or the text may go meanwhile. They are
  // therefore kept as references and tested again in each step.
  const Ref<Object> pauseButton = menu ? menu->FindDescendant("Pause") : nullptr;
  const Ref<Label> timerText = object->GetBelow<Label>();
  const glm::vec3 startPosition = object->Position();
  const float startScale = object->LocalScale().x;
  for (float time = scaleDownTime; time >= 0; time -= Time::Frame()) {
    // With a quarter of a second left of 1, the share is 0.75, and a scale that began at 1 is at
    // 0.745. A duration of 0 goes straight to the goal.
    const float share = scaleDownTime > 0 ? (scaleDownTime - time) / scaleDownTime : 1;
    object->SetLocalScale(glm::vec3(std::lerp(startScale, kEndScale, share)));
    if (pauseButton) object->SetPosition(glm::mix(startPosition, pauseButton->Position(), share));
    if (timerText && hudClock) timerText->SetText(hudClock->Text());
    co_await NextFrame();
  }
  object->Destroy();
}
