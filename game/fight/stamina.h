#pragma once
#include "engine/core/ref.h"

class ProgressBar;

/// How fresh a robot is, from 0 to 100. Each fighting robot has one that nothing fills or runs, so in a fight stamina
/// is always low.
class Stamina {
 public:
  static constexpr float maxStamina = 100;
  static constexpr float weekStamina = 10;    ///< below it the robot can't act any more
  static constexpr float activeStamina = 25;  ///< above it the robot can act again; less is low

  float GetStamina() const { return actualStamina; }
  bool IsStaminaLow() const { return actualStamina < activeStamina; }
  /// Between the two marks the robot stays as able or unable as it was.
  bool IsStaminaSufficient();
  void SetIsRobotInAction(bool val) { isRobotInAction = val; }
  void ReduceStamina(float val);
  void ResetStamina();
  /// Also makes the robot fresh.
  void SetStaminaBar(ProgressBar* bar);
  /// Recovers for so many seconds, more slowly in action.
  void Update(float seconds);

 private:
  void UpdateBar(float seconds);

  float actualStamina = 0;
  bool isAbleToDoAction = true;
  bool isRobotInAction = false;

  Ref<ProgressBar> progressBarComp;
  // The bar pulses while stamina is low.
  bool glow = false;
  float factor = 1;
};
