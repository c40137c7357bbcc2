/*
 * Slides a menu object along a fixed way and back, at a constant speed for each direction.
 * InitTransitionParams turns the way and the two times into end places and speeds. The Invoke
 * methods only choose the state, and Update moves the object while that is FWD or BK, then sets
 * END or START on arrival.
 */
#include "game/effects/motion/translate_item.h"

#include "engine/core/clock.h"
#include "game/effects/motion/places.h"
#include "game/sound/sound_manager.h"

namespace {

const RegisterComponent<TranslateItem> s_class;

constexpr float kShortestTime = 0.001f;  // for items that jump

}  // namespace

void TranslateItem::Describe(Members& m) {
  m("m_Vect3Fwd", m_Vect3Fwd)("m_fFwdTime", m_fFwdTime)("m_fBkTime", m_fBkTime);
}

void TranslateItem::Created() { m_objSoundManager = SoundManager::Find(); }

void TranslateItem::Start() {
  m_Vect3TemplatePos = PlaceOf(*object);
  InitTransitionParams();
}

void TranslateItem::InitTransitionParams() {
  m_Vect3StartPos = PlaceOf(*object);
  m_Vect3EndPos = m_Vect3StartPos + m_Vect3Fwd;
  // The lower limit keeps a time of 0 from dividing by zero. A way of 10 then gets a speed of
  // 10000 a second and is done in any frame of a millisecond or more.
  m_Vect3FwdVel = m_Vect3Fwd / std::max(m_fFwdTime, kShortestTime);
  m_Vect3BkVel = -m_Vect3Fwd / std::max(m_fBkTime, kShortestTime);
}

void TranslateItem::SetNewTransition(const glm::vec3& vFwd, float fFwdTime, float fBkTime) {
  m_Vect3Fwd = vFwd;
  m_fFwdTime = fFwdTime;
  m_fBkTime = fBkTime;
  m_eTranslationState = TranslationState::START;
  InitTransitionParams();
}

void TranslateItem::ResetToTemplatePosition() {
  object->SetPosition(m_Vect3TemplatePos);
  m_eTranslationState = TranslationState::START;
}

void TranslateItem::Go(TranslationState state) {
  m_eTranslationState = state;
  if (m_objSoundManager) m_objSoundManager->PlaySound(SoundEffect::Menu_Transition);
}

void TranslateItem::InvokeFwdTransition() {
  // BK counts too, so an item on its way back turns round where it is.
  const bool applies = m_eTranslationState == TranslationState::START || m_eTranslationState == TranslationState::BK;
  if (applies) Go(TranslationState::FWD);
}

void TranslateItem::InvokeBkTransition() {
  if (m_eTranslationState != TranslationState::BK) Go(TranslationState::BK);
}

void TranslateItem::Update() {
  const bool isForward = m_eTranslationState == TranslationState::FWD;
  if (!isForward && m_eTranslationState != TranslationState::BK) return;
  const glm::vec3 position = object->Position() + (isForward ? m_Vect3FwdVel : m_Vect3BkVel) * Time::Frame();
  const glm::vec3 left = isForward ? m_Vect3EndPos - position : position - m_Vect3StartPos;
  // Positive while the target still lies ahead, in both directions. With a way of 10 along x, a
  // step to 10.2 leaves -0.2, so the item is set on 10 exactly.
  if (glm::dot(m_Vect3Fwd, left) > 0) {
    object->SetPosition(position);
  } else {
    object->SetPosition(isForward ? m_Vect3EndPos : m_Vect3StartPos);
    m_eTranslationState = isForward ? TranslationState::END : TranslationState::START;
  }
}
