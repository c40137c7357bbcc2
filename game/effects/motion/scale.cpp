/*
 * Moves the scale from one value to another at a fixed speed by the real clock, then swaps the two
 * ends or, for ScaleUp, begins again from the same start.
 */
#include "game/effects/motion/scale.h"

#include "engine/core/clock.h"
#include "engine/core/object.h"

namespace {

const RegisterComponent<Scale> s_scale;
const RegisterComponent<ScaleUp> s_scaleUp;

}  // namespace

void Scale::Start() { Begin(object->LocalScale(), glm::vec3(1.25f), 1); }

void ScaleUp::Start() {
  m_isBackAndForth = false;
  // The distance is that of all three axes together, so this takes 1.73 / 2 = 0.87 seconds.
  Begin(glm::vec3(0), glm::vec3(1), 2);
}

void Scale::Begin(const glm::vec3& start, const glm::vec3& end, float speed) {
  from = start;
  to = end;
  m_fSpeed = speed;
  m_fStartTime = Time::Real();
}

void Scale::Update() {
  const float distance = glm::distance(from, to);
  const auto moved = static_cast<float>(Time::Real() - m_fStartTime) * m_fSpeed;
  // Equal ends have a distance of 0 and never get to the division.
  if (moved < distance) return object->SetLocalScale(glm::mix(from, to, moved / distance));
  object->SetLocalScale(to);
  if (m_isBackAndForth) std::swap(from, to);
  m_fStartTime = Time::Real();
}
