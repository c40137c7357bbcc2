/*
 * Loops two tweens on one object, one for its scale and one for its alpha. PlayEffect makes them,
 * StopEffect pauses them but keeps the handles, and play restarts the same ones whenever the
 * object is enabled.
 */
#include "game/effects/motion/ripple_effect.h"

#include "engine/ui/widget_tweens.h"

static const RegisterComponent<RippleEffect> s_class;

void RippleEffect::Describe(Members& m) {
  m("startScale", startScale)("EndScale", EndScale)("Scale_AC", Scale_AC)("startAlpha", startAlpha);
  m("EndAlpha", EndAlpha)("Fade_AC", Fade_AC)("PlayOnAwake", PlayOnAwake)("duration", duration);
}

void RippleEffect::Created() {
  object->GetOrAdd<Widget>()->takesTaps = false;
  if (PlayOnAwake) PlayEffect();
}

void RippleEffect::PlayEffect() {
  // Endless tweens do not end by themselves; the old pair would go on writing the scale and alpha
  // beside the new one.
  for (const TweenHandle& tween : LstTweener) tween->Kill();
  // The tweens are told only where to end, so the object is put at the start first.
  object->SetLocalScale(glm::vec3(startScale.x));
  object->GetOrAdd<Widget>()->alpha = startAlpha;
  LstTweener = {
      Tweens::Scale(object, Axes::All(EndScale), {.seconds = duration, .ease = Scale_AC, .loops = Tween::kEndless}),
      Tweens::Fade(object, EndAlpha, {.seconds = duration, .ease = Fade_AC, .loops = Tween::kEndless})};
}

void RippleEffect::StopEffect() {
  for (const TweenHandle& tween : LstTweener) tween->Pause();
}

void RippleEffect::play() {
  for (const TweenHandle& tween : LstTweener) tween->Restart();
}
