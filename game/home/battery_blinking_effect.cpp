#include "game/home/battery_blinking_effect.h"

#include "engine/core/clock.h"
#include "engine/core/members.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/widget.h"
#include "game/home/battery_animation.h"
#include "game/state/purse/user_data.h"

static const RegisterComponent<BatteryBlinkingEffect> s_class;

void BatteryBlinkingEffect::Describe(Members& m) {
  m("m_fMaxFadeFactor", m_fMaxFadeFactor)("m_fHideTime", m_fHideTime)("m_fShowTime", m_fShowTime);
  m("m_fDuration", m_fDuration);
}

void BatteryBlinkingEffect::Update() {
  constexpr float kUsualFrame = 0.03f;  // it goes on while the game's time stands still
  const float step = Time::Frame() > 0 ? Time::Frame() : kUsualFrame;
  m_fTimer += step;
  m_fDurationTimer += step;
  if (m_fDurationTimer > m_fDuration) return End();
  if (m_fTimer >= m_fHideTime + m_fShowTime) m_fTimer = 0;
  object->Need<Widget>().alpha = m_fTimer < m_fHideTime ? 0 : m_fMaxFadeFactor;
}

void BatteryBlinkingEffect::End() {
  if (object->Get<ProgressBar>()) {
    EnergyBattery& battery = UserData::Instance().m_robotBattery;
    battery.m_iShowLevel = battery.BatteryLevel();
    if (auto* bar = object->GetInParents<BatteryAnimation>()) bar->UpdateBattery();
  }
  object->SetActive(false);
}
