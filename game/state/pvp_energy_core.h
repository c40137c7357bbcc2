#pragma once

/// The energy for fights of the league. None takes any yet, so it is always full.
class PvPEnergyCore {
 public:
  int MaxBatteryLevel() const { return 10; }
  int BatteryLevel() const { return MaxBatteryLevel(); }
};
