/*
 * Moves its object at a steady speed, fades its widget and destroys the object when the time is
 * up. InitTranslateFadeParams turns distance and duration into rates that Update applies in each
 * frame.
 */
#include "game/effects/display/key_effect.h"

#include "engine/core/clock.h"
#include "engine/ui/widget.h"

static const RegisterComponent<KeyEffect> s_class;

void KeyEffect::InitTranslateFadeParams(float fTransDist, float fDispDur, float fFadeStartTimeRatio,
                                        const glm::vec3& Dirn) {
  m_fDisplayDuration = std::max(fDispDur, 0.001f);
  m_fElapsedTime = 0;
  m_fFadeStartInstant = m_fDisplayDuration * fFadeStartTimeRatio;
  m_Vect3TranslateVelocity = Dirn * (fTransDist / m_fDisplayDuration);
  const float fadeTime = m_fDisplayDuration - m_fFadeStartInstant;
  // The fade starts from the present alpha: at 1, with 2 seconds and a ratio of 0.5, it loses 1 a
  // second during the last second. A ratio of 1 leaves no time to fade, and the rate 0 avoids
  // dividing by zero.
  m_fFadeRate = fadeTime > 0 ? object->GetOrAdd<Widget>()->alpha / fadeTime : 0;
}

void KeyEffect::Update() {
  if (m_fDisplayDuration <= 0) return;
  if (m_fElapsedTime >= m_fDisplayDuration) return object->Destroy();
  object->SetPosition(object->Position() + m_Vect3TranslateVelocity * Time::Frame());
  if (m_fElapsedTime > m_fFadeStartInstant) {
    float& alpha = object->GetOrAdd<Widget>()->alpha;
    alpha = std::max(alpha - m_fFadeRate * Time::Frame(), 0.0f);
  }
  m_fElapsedTime += Time::Frame();
}
