#include "game/fight/clip_events/slow_motion_events.h"

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "game/fight/console.h"
#include "game/fight/game_state_machine.h"

namespace {

const auto s_class = RegisterComponent<SlowMotionEvents>()
                         .Operation("StartSlowMotionEffect", &SlowMotionEvents::StartSlowMotionEffect)
                         .Operation("EndSlowMotionEffect", &SlowMotionEvents::EndSlowMotionEffect)
                         .Operation("FadeInToSlowMotion", &SlowMotionEvents::FadeInToSlowMotion)
                         .Operation("FadeOutFromSlowMotion", &SlowMotionEvents::FadeOutFromSlowMotion)
                         .Operation("SlowMotionEffectFor", &SlowMotionEvents::SlowMotionEffectFor);

constexpr float SLOW_MO_VAL = 0.1f;
constexpr float fadeFactor = 0.033f;  // each frame

}  // namespace

void SlowMotionEvents::StartSlowMotionEffect(double timeScale) {
  if (timeScale <= 0) {  // nothing could ever end it
    LogError("An event in data/anim_events slows the game down to {}", timeScale);
    return;
  }
  Time::SetScale(static_cast<float>(timeScale));
}
void SlowMotionEvents::EndSlowMotionEffect() { Time::SetScale(Console::TimeScaleValue); }

void SlowMotionEvents::SlowMotionEffectFor(double seconds) {
  Time::SetScale(SLOW_MO_VAL);
  slowMotionTill = Time::Game() + seconds * static_cast<double>(SLOW_MO_VAL);
}

void SlowMotionEvents::Update() {
  const GameState fight = GameStateMachine::GetState();
  if (fight == GameState::GamePaused || fight == GameState::GameOver) {  // time stands still, and must
    m_fade = Fade::None;
    slowMotionTill = 0;
    return;
  }
  if (m_fade != Fade::None) {
    const float step = m_fade == Fade::In ? -fadeFactor : fadeFactor;
    const float scale = std::clamp(Time::Scale() + step, SLOW_MO_VAL, Console::TimeScaleValue);
    Time::SetScale(scale);
    if (scale == (m_fade == Fade::In ? SLOW_MO_VAL : Console::TimeScaleValue)) m_fade = Fade::None;
  }
  if (slowMotionTill > 0 && Time::Game() >= slowMotionTill) {
    slowMotionTill = 0;
    Time::SetScale(Console::TimeScaleValue);
  }
}
