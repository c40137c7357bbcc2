#pragma once
#include "engine/core/object.h"

class Label;

/// The energy for fights in the top bar: "4/5".
class UserBattery_ugui : public Component {
 public:
  void Update() override { Show(); }

 protected:
  virtual void Show();

  Child<Label> m_BatteryValue{this, "m_BatteryValue"};
};

/// The same for the energy of the league.
class PvPUserBattery_ugui final : public UserBattery_ugui {
 protected:
  void Show() override;
};
