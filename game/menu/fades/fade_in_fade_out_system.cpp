#include "game/menu/fades/fade_in_fade_out_system.h"

#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/ui/tint.h"

static const RegisterComponent<FadeInFadeOutSystem> s_class;

void FadeInFadeOutSystem::Describe(Members& m) {
  m("m_MaxFadeLimit", m_MaxFadeLimit)("m_MinFadeLimit", m_MinFadeLimit)("m_FadeSpeed", m_FadeSpeed)("m_Color", m_Color);
}

void FadeInFadeOutSystem::Start() { m_FadeValue = m_MaxFadeLimit; }

void FadeInFadeOutSystem::Update() {
  // Each frame counts the same, however long it was.
  m_FadeValue += (m_isRising ? m_FadeSpeed : -m_FadeSpeed) * Time::kFixedStep;
  const float limit = m_isRising ? m_MaxFadeLimit : m_MinFadeLimit;
  if (m_isRising ? m_FadeValue > limit : m_FadeValue < limit) {
    m_FadeValue = limit;
    m_isRising = !m_isRising;
  }
  SetTint(*object, {m_Color.r, m_Color.g, m_Color.b, m_FadeValue});
}
