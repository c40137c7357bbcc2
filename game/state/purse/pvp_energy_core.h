#pragma once
#include "game/state/purse/energy_battery.h"

/// The energy for fights of the league.
class PvPEnergyCore : public EnergyBattery {
 public:
  PvPEnergyCore();
};
