/*
 * Slides an object to an offset from its recorded place, then fades it out there. When it is gone,
 * it returns to that place, goes inactive and takes itself off the list its holder points to, if
 * that still exists.
 */
#include "game/effects/motion/translate_and_fade.h"

#include "engine/core/clock.h"
#include "game/effects/motion/places.h"

namespace {

const RegisterComponent<TranslateAndFade> s_class;

constexpr float kStep = 1.2f;  // units a frame, however long it takes
constexpr float kFadeSpeed = 2;

}  // namespace

void TranslateAndFade::RecordPlace() { originalPos = targetPoint = PlaceOf(*object); }

void TranslateAndFade::Start() {
  // Differing points mean that it is already on its way, and its recorded place must stay.
  if (targetPoint == originalPos) RecordPlace();  // a copy may have been moved since
}

void TranslateAndFade::SetTranslateEffect(const glm::vec3& targetOffset, float factor) {
  fadeFactor = factor;
  object->SetPosition(originalPos);
  targetPoint = originalPos + targetOffset;
  ShowFactor();
}

void TranslateAndFade::Update() {
  if (IsAt(*object, targetPoint)) {
    FadeOut();
  } else {
    MoveTowards(*object, targetPoint, kStep);
  }
}

void TranslateAndFade::FadeOut() {
  // May start above 1 to stay in full view for longer: 3 gives one second of that, then half a
  // second of fading.
  fadeFactor -= kFadeSpeed * Time::Frame();
  ShowFactor();
  if (fadeFactor > 0) return;
  object->SetPosition(originalPos);
  object->SetActive(false);
  if (const auto lane = holder.lock()) std::erase(*lane, Ref<TranslateAndFade>(this));
}

void TranslateAndFade::ShowFactor() { object->GetOrAdd<Widget>()->alpha = std::clamp(fadeFactor, 0.0f, 1.0f); }
