#pragma once
#include <functional>

#include "engine/core/object.h"
#include "engine/ui/controls/progress_bar.h"

/// The career's energy as a bar, for the earlier generation of screens. Units that are spent or come back blink in it,
/// and a glow tells which of both it was.
class BatteryAnimation final : public Component {
 public:
  std::function<void()> delegateBatteryLevelDecreased, delegateBatteryLevelIncreased;

  /// Shows the level that the player is to see, see `EnergyBattery::m_iShowLevel`.
  void UpdateBattery();

  void Start() override;
  void Update() override;

 private:
  void ShowChange(bool isSpent);

  Child<ProgressBar> m_bar{this, "battery_progress"};
  Child<ProgressBar> m_change{this, "battery_progress_fade"};
  Child<Object> m_redGlow{this, "battery_glow_red"};
  Child<Object> m_greenGlow{this, "battery_glow_green"};
};
