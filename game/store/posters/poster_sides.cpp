/*
 * Turns a poster by narrowing the side that is seen, swapping front and back, and widening the
 * other one. Turn starts it, and Update moves m_shown from 1 to -1, which takes 2 / 16 = 0.125
 * seconds.
 */
#include "game/store/posters/poster_sides.h"

#include "engine/core/clock.h"
#include "game/menu/screen_calls.h"

namespace {

const RegisterComponent<PosterSides> s_class;

constexpr float kSpeed = 16;  // sides in a second

}  // namespace

void PosterSides::Created() {
  turn_back->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    Turn();
  });
}

void PosterSides::Turn() {
  if (m_isTurning) return;
  m_isTurning = true;
  m_shown = 1;
  // Held until Update has finished the turn.
  m_wait = TapBlock(this, Kit::Sprites);
}

void PosterSides::Update() {
  if (!m_isTurning) return;
  const float before = m_shown;
  m_shown = std::max(m_shown - Time::Frame() * kSpeed, -1.0f);
  // True in just one frame of a turn, when the side is at its narrowest, so the swap happens once.
  if (before > 0 && m_shown <= 0) {
    const bool wasFront = front->IsSelfActive();
    front->SetActive(!wasFront);
    back->SetActive(wasFront);
  }
  Object& side = front->IsSelfActive() ? *front : *back;
  m_isTurning = m_shown > -1;
  // The width never falls below 0.01 on the way, and ends at exactly 1.
  side.SetLocalScale({m_isTurning ? std::max(std::abs(m_shown), 0.01f) : 1, 1, 1});
  if (!m_isTurning) m_wait.Release();
}
