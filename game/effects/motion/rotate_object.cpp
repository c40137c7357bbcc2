/*
 * Keeps a list of turns and advances each once a frame. Callers add entries or mark them as over;
 * Update drops the marked ones after all have been advanced, so nothing is erased during the walk.
 */
#include "game/effects/motion/rotate_object.h"

#include "engine/core/angles.h"
#include "engine/core/clock.h"

namespace {

const RegisterComponent<RotateObject> s_class;

// Without a positive duration the speed is 0: the entry stays in the list but turns nothing.
glm::vec3 SpeedOf(const glm::vec3& angle, float seconds) { return seconds > 0 ? angle / seconds : glm::vec3(0); }

}  // namespace

void RotateObject::GetLoop(Object* t, const glm::vec3& angle, float fduration_sec, float delay) {
  m_ObjectToRotate.push_back({t, delay, SpeedOf(angle, fduration_sec)});
}

void RotateObject::GetLoopBetween(Object* t, const glm::vec3& angle, float fduration_sec, float delay) {
  m_ObjectToRotate.push_back({t, delay, SpeedOf(angle, fduration_sec), std::abs(angle.z)});
}

void RotateObject::Remove(const Object* aT) {
  for (ObjectToRotate& entry : m_ObjectToRotate) {
    if (entry.t == aT) entry.bOpOver = true;
  }
}

void RotateObject::RemoveLoops() {
  // An entry still in its delay waits that out before it takes its last step.
  for (ObjectToRotate& entry : m_ObjectToRotate) entry.m_bLoop = false;
}

void RotateObject::Update() {
  for (ObjectToRotate& entry : m_ObjectToRotate) entry.Advance();
  std::erase_if(m_ObjectToRotate, [](const ObjectToRotate& entry) { return entry.bOpOver; });
}

void RotateObject::ObjectToRotate::Advance() {
  if (!t || bOpOver) {
    bOpOver = true;
  } else if (m_delay > 0) {
    m_delay -= Time::Frame();
  } else {
    t->SetLocalRotation(t->LocalRotation() * FromAngles(m_RotateSpeed * Time::Frame()));
    m_current += m_RotateSpeed.z * Time::Frame();
    const bool isAtLimit = m_angleLimit > 0 && std::abs(m_current) >= m_angleLimit;
    // Turns back only while still moving outwards. With a limit of 30, a swing at 31 reverses; if
    // a short next frame leaves it at 30.5, it keeps heading back instead of reversing again.
    if (isAtLimit && m_current * m_RotateSpeed.z > 0) m_RotateSpeed.z = -m_RotateSpeed.z;
    bOpOver = !m_bLoop;
  }
}
