/*
 * Moves an object in a straight line at constant speed and tells all listeners when it is there.
 * InitAnimation notes the places and the time; Update works out the place from the time that has
 * passed since.
 */
#include "game/effects/showroom/animate_me.h"

#include "engine/core/clock.h"
#include "engine/core/members.h"
#include "engine/core/object.h"

static const RegisterComponent<AnimateMe> s_class;

void AnimateMe::Describe(Members& m) { m("m_fSpeed", m_fSpeed)("m_fSpeedMutiplier", m_fSpeedMutiplier); }

void AnimateMe::InitAnimation(const glm::vec3& startPos, const glm::vec3& endPos, bool start) {
  m_vStartPos = startPos;
  m_vEndPos = endPos;
  m_fStartTime = Time::Real();
  bIsStarAnimate = start;
}

void AnimateMe::Update() {
  if (!bIsStarAnimate) return;
  const float distance = glm::distance(m_vStartPos, m_vEndPos);
  const auto moved = static_cast<float>(Time::Real() - m_fStartTime) * m_fSpeed * m_fSpeedMutiplier;
  // Equal places give 0 < 0, which is false, so the division by the distance below is never
  // reached with 0.
  bIsStarAnimate = moved < distance;
  object->SetLocalPosition(bIsStarAnimate ? glm::mix(m_vStartPos, m_vEndPos, moved / distance) : m_vEndPos);
  // The flag is already off here, so a listener may call InitAnimation for the next move.
  if (!bIsStarAnimate) AnimationOver(object->Name());
}
