#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "game/garage/upgrade/robot_abilities.h"

class PlayerRobotInfo;

/// The part of the upgrade screen that tells what a robot learns with its upgrades: special moves for all, and
/// abilities for a few stock robots, which have a tab for them.
class RobotSkills final : public Component {
 public:
  /// All upgrades of a robot in its last league, seven in each for six parts.
  static constexpr int kMaxUpgrades = 210;

  void Show(const PlayerRobotInfo& robot);
  /// Back to the special moves.
  void ShowFirstTab() { m_btnSP->SetOnSilently(true); }

  void Created() override;

 private:
  void ShowSpecialMoves(int upgrades);
  void ShowTab();

  Child<Label> sp_title{this, "sp_title"};
  Child<Object> m_transSPAbilitySection{this, "m_transSPAbilitySection"};  // the tabs
  Child<RadioButton> m_btnSP{this, "m_btnSP"};
  Child<RadioButton> m_btnAbility{this, "m_btnAbility"};
  Child<Object> m_goSpecialGrp{this, "m_goSpecialGrp"};
  Child<RobotAbilities> m_transAbilitySection{this, "m_transAbilitySection"};
};
