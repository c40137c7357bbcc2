#pragma once

/// The energy for all fights but those of the league. No fight takes any yet, so it is always full.
class RobotBattery {
 public:
  int MaxBatteryLevel() const { return 5; }
  int BatteryLevel() const { return MaxBatteryLevel(); }
};
