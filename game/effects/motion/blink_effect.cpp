/*
 * Runs an endless routine that starts a fade out, waits half of blinkSpeed, starts the fade in and
 * waits for the other half plus waitTime.
 */
#include "game/effects/motion/blink_effect.h"

#include "engine/core/random.h"
#include "engine/ui/widget_tweens.h"

static const RegisterComponent<BlinkEffect> s_class;

void BlinkEffect::Describe(Members& m) {
  m("blinkSpeed", blinkSpeed)("waitTime", waitTime)("RandomStartTime", RandomStartTime);
}

void BlinkEffect::StartAnim() {
  StopAnim();
  StartRoutine(StartBlinking());
}

Routine BlinkEffect::StartBlinking() {
  while (true) {
    // Drawn anew before each blink, not just the first.
    if (RandomStartTime) co_await Seconds(Random::Range(0, 2));
    Fade(1, 0);
    co_await Seconds(blinkSpeed * 0.5f);
    Fade(0, 1);
    co_await Seconds(blinkSpeed * 0.5f + waitTime);
  }
}

void BlinkEffect::Fade(float from, float to) {
  // Two fades at once would both write the alpha.
  if (m_fade) m_fade->Kill();
  object->GetOrAdd<Widget>()->alpha = from;
  m_fade = Tweens::Fade(object, to, {.seconds = blinkSpeed * 0.5f, .ease = Ease::Linear, .isInGameTime = true});
}
