#include "game/fight/damage_indicator.h"

#include "engine/core/clock.h"
#include "engine/ui/widget.h"

namespace {

const auto s_class = RegisterComponent<damageIndicator>();

}  // namespace

void damageIndicator::InitTranslateFadeParams(float fTransDist, float fDispDur, const glm::vec3& Dirn) {
  m_Vect3TranslateVelocity = fTransDist / fDispDur * Dirn;
  m_fDisplayDuration = fDispDur;
  m_fElapsedTime = 0;
  object->GetOrAdd<Widget>()->alpha = 1;
}

void damageIndicator::Update() {
  if (m_fElapsedTime >= m_fDisplayDuration) return object->SetActive(false);
  m_fElapsedTime += Time::Frame();
  object->SetPosition(object->Position() + m_Vect3TranslateVelocity * Time::Frame());
  object->GetOrAdd<Widget>()->alpha = std::max(0.0f, 1 - m_fElapsedTime / m_fDisplayDuration);
}
