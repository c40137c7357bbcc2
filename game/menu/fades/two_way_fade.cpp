#include "game/menu/fades/two_way_fade.h"

#include "engine/core/clock.h"

void TwoWayFade::Set(float alpha) {
  m_alpha = alpha;
  Show(alpha);
}

void TwoWayFade::Fade(bool rises, float seconds, Callback callback) {
  const bool isInstant = seconds <= 0;
  m_speed = isInstant ? 0 : 1 / seconds;
  m_rises = rises;
  m_isFading = true;
  if (callback) m_callbacks[rises] = std::move(callback);
  Set(rises == isInstant ? 1 : 0);
}

void TwoWayFade::Update() {
  if (!m_isFading) return;
  if (m_alpha != (m_rises ? 1 : 0)) {
    const float step = m_speed * (m_isInRealTime ? Time::RealFrame() : Time::Frame());
    Set(std::clamp(m_alpha + (m_rises ? step : -step), 0.0f, 1.0f));
    return;
  }
  m_isFading = false;
  if (const Callback callback = std::exchange(m_callbacks[m_rises], {})) callback();
}
