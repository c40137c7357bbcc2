/*
 * Connects the tweeners to the widgets whose numbers they change. Sample mixes `from` and `to` by
 * the clamped factor and hands the result to SetValue, which writes it to the label, image or
 * progress bar on the same object. Value reads it back, for tweens that begin at the present
 * state.
 */
#include "game/effects/motion/value_tweeners.h"

#include "engine/core/members.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace {

const RegisterComponent<TweenAlphaText> s_text;
const RegisterComponent<TweenAlpha_UGUI> s_image;
const auto s_fill = RegisterComponent<TweenProgressFill>()
                        .Operation("PlayAnimation", &TweenProgressFill::PlayAnimation)
                        .Operation("EnableSelf", &TweenProgressFill::EnableSelf)
                        .Operation("DisableSelf", &TweenProgressFill::DisableSelf)
                        .Operation("EnableParent", &TweenProgressFill::EnableParent)
                        .Operation("DisableParent", &TweenProgressFill::DisableParent);

/// Throws when the widget is missing, which is logged.
template <class T>
T& On(const Object& object) {
  return *Ref<T>(object.Get<T>());
}

}  // namespace

void ValueTweener::Describe(Members& m) {
  Tweener::Describe(m);
  m("from", from)("to", to);
}

float TweenAlphaText::Value() const { return On<Label>(*object).GetColor().a; }
void TweenAlphaText::SetValue(float alpha) {
  // The colour is read, changed and written back whole, so that red, green and blue stay as they
  // are.
  Color color = On<Label>(*object).GetColor();
  color.a = alpha;
  On<Label>(*object).SetColor(color);
}

float TweenAlpha_UGUI::Value() const { return On<Image>(*object).tint.from.a; }
void TweenAlpha_UGUI::SetValue(float alpha) {
  Paint& tint = On<Image>(*object).tint;
  // Both ends of the paint get the same alpha, which is why Value can read just one of them.
  tint.from.a = tint.to.a = alpha;
}

float TweenProgressFill::Value() const { return On<ProgressBar>(*object).Value(); }
void TweenProgressFill::SetValue(float value) { On<ProgressBar>(*object).SetValue(value); }

void TweenProgressFill::PlayAnimation() {
  EnableSelf();
  PlayForward();
  Reset();
}

void TweenProgressFill::SetParentActive(bool isActive) {
  // An object at the top has no parent; then nothing happens.
  if (Object* parent = object->Parent()) parent->SetActive(isActive);
}
