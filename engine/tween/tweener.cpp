#include "engine/tween/tweener.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

#include "engine/core/clock.h"
#include "engine/core/members.h"

static const RegisterComponent<PositionTweener> s_position;
static const RegisterComponent<ScaleTweener> s_scale;
static const RegisterComponent<AngleTweener> s_angle;

void Tweener::Describe(Members& m) {
  m("duration", duration)("delay", delay)("ease", ease)("style", style)("gameTime", isInGameTime);
}

void Tweener::Play(bool forward) {
  m_isForward = forward;
  SetEnabled(true);
}

void Tweener::Reset() {
  m_waited = 0;
  Show(m_isForward ? 0.0f : 1.0f);
}

void Tweener::Show(float factor, bool isFinished) {
  m_factor = std::clamp(factor, 0.0f, 1.0f);
  Sample(ease.At(m_factor), isFinished);
}

void Tweener::Prepare(float seconds) {
  duration = seconds;
  style = Style::Once;
  m_isForward = true;
  m_factor = 0;
  m_waited = 0;
  SetEnabled(true);
}

void Tweener::Update() {
  double step = isInGameTime ? Time::Frame() : Time::RealFrame();
  if (m_waited < delay) {
    m_waited += step;
    if (m_waited < delay) return;
    step = m_waited - delay;
  }
  // A duration of 0 arrives at once, also one that should repeat.
  const double factor = duration > 0 ? m_factor + (m_isForward ? step : -step) / duration : (m_isForward ? 1 : 0);
  const bool isOver = duration <= 0 || (m_isForward ? factor >= 1 : factor <= 0);
  if (isOver && (style == Style::Once || duration <= 0)) {
    m_waited = 0;
    SetEnabled(false);
    Show(static_cast<float>(factor), true);
    ended();
  } else if (!isOver) {
    Show(static_cast<float>(factor));
  } else if (style == Style::Loop) {
    Show(static_cast<float>(factor - std::floor(factor)));
  } else {
    const double beyond = std::fmod(std::abs(factor - (m_isForward ? 1 : 0)), 1);
    Show(static_cast<float>(m_isForward ? 1 - beyond : beyond));
    m_isForward = !m_isForward;
  }
}

void PositionTweener::Describe(Members& m) {
  Tweener::Describe(m);
  m("from", from)("to", to);
}
void PositionTweener::Sample(float factor, bool) { object->SetLocalPosition(glm::mix(from, to, factor)); }

void ScaleTweener::Describe(Members& m) {
  Tweener::Describe(m);
  m("from", from)("to", to);
}
void ScaleTweener::Sample(float factor, bool) { object->SetLocalScale(glm::mix(from, to, factor)); }

void AngleTweener::Describe(Members& m) {
  Tweener::Describe(m);
  m("from", from)("to", to);
}
void AngleTweener::Sample(float factor, bool) { object->SetLocalAngles(glm::mix(from, to, factor)); }
