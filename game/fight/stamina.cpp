#include "game/fight/stamina.h"

#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/tint.h"

namespace {

// Points per second.
constexpr float kRecovers = 1;
constexpr float kRecoversInAction = 0.25f;
constexpr float kRecoversWhenUnable = 1.5f;  // times as fast

constexpr float kDarkestPulse = 0.5f;
constexpr float kPulseSpeed = 6;

}  // namespace

bool Stamina::IsStaminaSufficient() {
  if (actualStamina < weekStamina) isAbleToDoAction = false;
  if (actualStamina > activeStamina) isAbleToDoAction = true;
  return isAbleToDoAction;
}

void Stamina::ReduceStamina(float val) { actualStamina = std::max(0.0f, actualStamina - val); }

void Stamina::ResetStamina() {
  actualStamina = maxStamina;
  UpdateBar(0);
}

void Stamina::SetStaminaBar(ProgressBar* bar) {
  progressBarComp = bar;
  ResetStamina();
}

void Stamina::Update(float seconds) {
  if (actualStamina < maxStamina) {
    const float rate =
        (isRobotInAction ? kRecoversInAction : kRecovers) * (IsStaminaSufficient() ? 1 : kRecoversWhenUnable);
    actualStamina = std::min(maxStamina, actualStamina + rate * seconds);
  }
  UpdateBar(seconds);
}

void Stamina::UpdateBar(float seconds) {
  if (!progressBarComp) return;
  progressBarComp->SetValue(actualStamina / maxStamina);
  if (IsStaminaLow()) {
    factor = std::clamp(factor + (glow ? 1 : -1) * kPulseSpeed * seconds, kDarkestPulse, 1.0f);
    if (factor == (glow ? 1 : kDarkestPulse)) glow = !glow;
    SetTint(*progressBarComp->object, {factor, factor, factor, factor});
  } else {
    SetTint(*progressBarComp->object, {1, 1, 1, 1});
  }
}
