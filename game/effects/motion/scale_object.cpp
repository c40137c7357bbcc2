/*
 * Keeps a list of scale changes and advances each once a frame: first its delay, then steps at a
 * fixed speed, then one frame that sets the exact end. A change that goes back is turned round
 * there and uses the same entry for its second way. Changes of one object add up their steps, but
 * each sets x and y to its own end when it arrives.
 */
#include "game/effects/motion/scale_object.h"

#include "engine/core/clock.h"

static const RegisterComponent<ScaleObject> s_class;

void ScaleObject::GetScaled(Object* t, float scale, float fduration_sec, float delay) {
  if (fduration_sec > 0) {
    Add({t, delay, fduration_sec}, scale);
  } else {
    // Here the scale is an amount to add: 0.5 makes 1.5 out of 1.
    GetScale(t, {scale, scale, 0});
  }
}

void ScaleObject::GetScalednBackToNormal(Object* t, float scale, float fduration_sec, float delay) {
  // The x of this moment is what both x and y return to.
  if (t) GetScalednBackToVal(t, scale, t->LocalScale().x, fduration_sec, delay);
}

void ScaleObject::GetScalednBackToVal(Object* t, float scaleM, float scaleE, float fduration_sec, float delay) {
  Add({t, delay, fduration_sec, 0, scaleE, true}, scaleM);
}

void ScaleObject::GetScaledAbsolute(Object* t, float scale) {
  if (t) t->SetLocalScale(glm::vec3(scale));
}

void ScaleObject::GetScale(Object* t, const glm::vec3& v) {
  if (t) t->SetLocalScale(t->LocalScale() + v);
}

void ScaleObject::Add(ObjectToScale entry, float scale) {
  if (!entry.t) return;
  entry.GoTo(scale);
  m_ObjectToScale.push_back(entry);
}

void ScaleObject::Remove(const Object* t) {
  for (ObjectToScale& entry : m_ObjectToScale) {
    if (entry.t != t) continue;
    entry.bOpOver = true;
    return;
  }
}

void ScaleObject::Update() {
  for (ObjectToScale& entry : m_ObjectToScale) entry.Advance();
  std::erase_if(m_ObjectToScale, [](const ObjectToScale& entry) { return entry.bOpOver; });
}

// Measures the way by x alone, and y takes the same steps. From 1 to 1.5 in 0.5 seconds gives a
// speed of 1 and 0.5 to go. Without a duration nothing is left to go, so the next Advance after
// the delay sets the end.
void ScaleObject::ObjectToScale::GoTo(float scale) {
  const float change = scale - t->LocalScale().x;
  m_FinalScale = scale;
  m_fScaleSpeed = m_duration > 0 ? change / m_duration : 0;
  m_ChangeRequired = m_duration > 0 ? std::abs(change) : 0;
}

void ScaleObject::ObjectToScale::Advance() {
  if (!t || bOpOver) {
    bOpOver = true;
  } else if (m_delay > 0) {
    m_delay -= Time::Frame();
  } else if (m_ChangeRequired > 0) {
    const float step = m_fScaleSpeed * Time::Frame();
    GetScale(t, {step, step, 0});
    m_ChangeRequired -= std::abs(step);
  } else {
    // The last step may have gone too far, and this corrects it. It also has to come before GoTo,
    // which measures the way back from here.
    t->SetLocalScale({m_FinalScale, m_FinalScale, t->LocalScale().z});
    // Reads the flag before it is cleared below, so the entry outlives the first way and ends
    // after the second.
    bOpOver = !bBackToNormal;
    if (bBackToNormal) GoTo(m_OriginalScale);
    bBackToNormal = false;
  }
}
