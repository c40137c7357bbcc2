#pragma once
#include "engine/core/object.h"

class EnergyBattery;
class Label;

/// The energy for fights in the top bar: "4/5". It follows a change a moment late, when the popup that spent or filled
/// it is gone.
class UserBattery_ugui : public Component {
 public:
  void Start() override;
  void Update() override;

 protected:
  virtual EnergyBattery& Battery() const;

 private:
  void UpdateBatteryLevel();

  Child<Label> m_BatteryValue{this, "m_BatteryValue"};
};

/// The same for the energy of the league.
class PvPUserBattery_ugui final : public UserBattery_ugui {
 protected:
  EnergyBattery& Battery() const override;
};
