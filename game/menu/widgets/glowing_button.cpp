#include "game/menu/widgets/glowing_button.h"

#include "engine/core/clock.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"
#include "engine/ui/tint.h"

static const RegisterComponent<GlowingButton> s_class;

void GlowingButton::Describe(Members& m) {
  m("enable", m_isOn)("BlinkingSpeed", m_speed)("bGlowColor", m_glowsColor)("bGlowAlpha", m_glowsAlpha);
  m("EnableDeltaTime", m_hasFrameTime);
}

void GlowingButton::Start() {
  if (object->Get<Button>() || object->Get<Label>()) m_least = 0.2f;
  if (object->Get<ProgressBar>()) m_least = 0.7f;
}

void GlowingButton::SetEnable(bool val) {
  m_isOn = val;
  m_factor = val || !object->Get<Button>() ? m_most : m_least;
  m_timeLeft.reset();
  Show(true);
}

void GlowingButton::SetEnable(bool val, float duration) {
  SetEnable(val);
  m_timeLeft = duration;
}

void GlowingButton::Update() {
  if (!m_isOn) return;
  if (m_timeLeft && (*m_timeLeft -= Time::Frame()) < 0) {
    m_factor = m_most;
    m_isOn = false;
    Show(true);
    return;
  }
  constexpr float kUsualFrame = 0.033f;
  const float step = m_hasFrameTime ? Time::Frame() : kUsualFrame;
  m_factor += m_isRising ? m_speed * step : -2 * step;
  if (m_isRising ? m_factor >= m_most : m_factor <= m_least) m_isRising = !m_isRising;
  Show(false);
}

/// `isWhole`: in all four channels.
void GlowingButton::Show(bool isWhole) {
  const Color gray{m_factor, m_factor, m_factor, isWhole ? m_factor : 1};
  auto* label = object->Get<Label>();
  if (object->Get<Button>() || object->Get<ProgressBar>()) {
    SetTint(*object, gray);  // the words on it keep their colour
  } else if (label) {
    Color color = isWhole || m_glowsColor ? gray : label->GetColor();
    if (!isWhole) color.a = m_glowsAlpha ? m_factor : label->GetColor().a;
    label->SetColor(color);
  }
}
