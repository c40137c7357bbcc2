#pragma once

/// How fresh a robot is, from 0 to 100. Each fighting robot has one that nothing fills, so in a fight it is always low.
class Stamina {
 public:
  static constexpr float maxStamina = 100;
  static constexpr float weekStamina = 10;    ///< below it the robot can't act any more
  static constexpr float activeStamina = 25;  ///< above it the robot can act again; less is low

  float GetStamina() const { return actualStamina; }
  bool IsStaminaLow() const { return actualStamina < activeStamina; }
  bool IsStaminaSufficient();
  void SetIsRobotInAction(bool val) { isRobotInAction = val; }
  void ReduceStamina(float val);
  void ResetStamina() { actualStamina = maxStamina; }
  /// Recovers for so many seconds, more slowly in action.
  void Update(float seconds);

 private:
  float actualStamina = 0;
  bool isAbleToDoAction = true;
  bool isRobotInAction = false;
};
