#pragma once
#include "engine/core/object.h"
#include "game/state/game_enums.h"

class AlphaTweener;
class EnergyBattery;
class Label;

/// The energy for fights in the top bar: "4/5". It follows a change a moment late, when the popup that spent or filled
/// it is gone.
class UserBattery_ugui : public Component {
 public:
  /// To which fights the energy belongs that it shows. Outside the menu that depends on where the player comes from:
  /// the result of a league fight and the store behind it show what the leagues cost.
  static eGameModes ShownFights();

  void Start() override;
  void Update() override;

 protected:
  enum class Change { Spent, Filled, Grown };  ///< by a fight, by the player, by time
  virtual EnergyBattery& Battery() const;
  virtual void ShowChange(Change /*change*/) {}

 private:
  void UpdateBatteryLevel();

  Child<Label> m_BatteryValue{this, "m_BatteryValue"};
};

/// The same for the energy of the league.
class PvPUserBattery_ugui : public UserBattery_ugui {
 protected:
  EnergyBattery& Battery() const override;
};

/// The same in scenes without the menus' canvas: each change glows and is heard.
class UserBattery : public UserBattery_ugui {
 public:
  /// Ends the glow.
  void UpdateBatteryImage();

 protected:
  void ShowChange(Change change) override;

 private:
  Child<AlphaTweener> m_RedGlow{this, "redbatteryanim"};
  Child<AlphaTweener> m_GreenGlow{this, "greenbatteryanim"};
  Child<AlphaTweener> m_BlueGlow{this, "bluebatteryanim"};
};

/// The energy of the league there.
class PvPUserBattery final : public UserBattery {
 protected:
  EnergyBattery& Battery() const override;
};
