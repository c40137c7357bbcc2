#include "game/home/battery_animation.h"

#include "engine/ui/widget.h"
#include "game/home/battery_blinking_effect.h"
#include "game/state/purse/user_data.h"

static const RegisterComponent<BatteryAnimation> s_class;

namespace {

constexpr float kSegments = 10;
constexpr float kGap = 0.02f;  // between what is left and what has changed

EnergyBattery& Battery() { return UserData::Instance().m_robotBattery; }

}  // namespace

void BatteryAnimation::Start() {
  for (const Ref<Object> part : {m_change->object, m_redGlow.Get(), m_greenGlow.Get()}) part->SetActive(false);
}

void BatteryAnimation::UpdateBattery() {
  m_bar->SetValue(static_cast<float>(Battery().m_iShowLevel) / static_cast<float>(Battery().MaxBatteryLevel()));
}

void BatteryAnimation::Update() {
  EnergyBattery& battery = Battery();
  const bool hasGrown = battery.UpdateBatteryLevel();
  if (hasGrown || battery.m_bBatteryConsumed || battery.m_bBatteryMadeFull) {
    ShowChange(battery.m_bBatteryConsumed);
    battery.m_bBatteryConsumed = battery.m_bBatteryMadeFull = false;
  }
  UpdateBattery();
}

/// The changed segments lie over the bar, beginning with the first of them.
void BatteryAnimation::ShowChange(bool isSpent) {
  const auto first = static_cast<float>(Battery().m_iStartBatteryIndex);
  const auto end = static_cast<float>(Battery().m_iEndBatteryIndex);
  const float width = m_bar->widget.Size().x * m_bar->widget.UnitsPerPoint();
  m_change->object->SetLocalPosition(m_bar->object->LocalPosition() +
                                     glm::vec3(width * first / kSegments + kGap, 0, 0));
  m_change->SetValue((end - first) / kSegments);
  m_change->object->SetActive(true);
  if (auto* blinking = m_change->object->Get<BatteryBlinkingEffect>()) blinking->m_fMaxFadeFactor = isSpent ? 0.5f : 1;
  (isSpent ? m_redGlow : m_greenGlow)->SetActive(true);
  const auto& callback = isSpent ? delegateBatteryLevelDecreased : delegateBatteryLevelIncreased;
  if (callback) callback();
}
