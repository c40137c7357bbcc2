/*
 * Turns a card over by squeezing the height of its faces, in a cycle of four phases that Update
 * steps through. Begin enters a phase and restarts the clock that Resting and Waiting are measured
 * by; Shrinking and Growing end by height instead. ShowFront and ShowBack only choose which face
 * goes and which comes, then enter Shrinking.
 */
#include "game/effects/motion/flippingscript.h"

#include "engine/core/clock.h"
#include "engine/core/members.h"

static const RegisterComponent<Flippingscript> s_class;

void Flippingscript::Describe(Members& m) {
  m("m_offScreen", m_offScreen)("m_onScreen", m_onScreen)("m_animSpeed", m_animSpeed)("WaitTime", WaitTime);
}

void Flippingscript::Start() {
  front_card = object->FindChild("front");
  back_card = object->FindChild("back");
}

void Flippingscript::Turn(Object* shown, Object* hidden) {
  m_IncreaseScale = shown;
  m_decreaseScale = hidden;
  m_height = 1;
  Begin(Phase::Shrinking);
}

void Flippingscript::Begin(Phase phase) {
  m_phase = phase;
  m_fStartTime = Time::Real();
}

void Flippingscript::Update() {
  if (!front_card || !back_card) return;
  const bool hasWaited = Time::Real() - m_fStartTime >= WaitTime;
  const float step = Time::Frame() * m_animSpeed;
  switch (m_phase) {
    case Phase::Resting:
      // The start time is far in the past at first, so the first turn, to the front, begins
      // without a wait.
      if (!hasWaited) return;
      m_isFrontNext ? ShowFront() : ShowBack();
      m_isFrontNext = !m_isFrontNext;
      return;
    case Phase::Shrinking:
      // At a speed of 4, a frame of 0.05 seconds takes off 0.2, so the face is gone after five
      // frames.
      m_height = std::max(m_height - step, 0.0f);
      m_decreaseScale->SetLocalScale({1, m_height, 1});
      m_IncreaseScale->SetLocalScale({1, 0, 1});
      if (m_height > 0) return;
      // The faces trade places while both have no height, so the jump is not seen.
      m_decreaseScale->SetLocalPosition(m_offScreen);
      m_IncreaseScale->SetLocalPosition(m_onScreen);
      return Begin(Phase::Waiting);
    case Phase::Waiting:
      if (hasWaited) Begin(Phase::Growing);
      return;
    case Phase::Growing:
      m_height = std::min(m_height + step, 1.0f);
      m_IncreaseScale->SetLocalScale({1, m_height, 1});
      if (m_height >= 1) Begin(Phase::Resting);
  }
}
