#pragma once
#include "game/state/purse/energy_battery.h"

/// The energy for all fights but those of the league.
class RobotBattery : public EnergyBattery {
 public:
  RobotBattery();
};
