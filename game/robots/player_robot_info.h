#pragma once
#include "game/robots/robot_info.h"

/// A robot of the player's with its upgrades, as it goes into a fight. `UserData::Instance().m_objSelectedRobot` is the
/// selected one; who upgrades that calls `UpdateAps`.
class PlayerRobotInfo : public RobotInfo {
 public:
  /// A built robot ("custom_robot_1_2") comes from its slot; `CustomRobotData` is null when that can't be read. A robot
  /// that the player doesn't have stays as new.
  explicit PlayerRobotInfo(const std::string& robotName);
  /// Raises all robots and parts whose upgrades have come by now. The tutorial of the first one has the player skip its
  /// delivery himself.
  static void FinishDeliveries();
  /// All that the player has and that can fight, as they are now: stock robots, then those that he has built to the end.
  static std::vector<std::shared_ptr<PlayerRobotInfo>> AllThatCanFight();

  /// A built one may still lack parts, and then it can't fight.
  bool IsComplete() const;
  int GetUpgradeCount() const override;
  eSP_LEVEL GetRobotStage(int upgradeCount) const override;
  /// In its league; a built robot in all parts.
  bool CheckIfRobotFullyUpgraded() const override;

  /// Takes strength and special moves from the upgrades.
  void UpdateAps();
  /// Special moves alone.
  void UpdateSpLevel() { eSpLevel = GetRobotStage(GetUpgradeCount()); }
  /// A stock robot's ability, if it has one now. A built robot has none until the player chooses it before a fight.
  void UpdateAbility();
  /// Before a fight: some may have come while the player waited on the screen that leads there.
  void TakeUpgrades();
  /// From the save.
  void InitPlayerRobotDamageLevel();
  /// The league in which its ability works, or NONE. Most need all seven upgrades; a built robot needs them in all
  /// parts, which must be of one league.
  eLeague IsAbilityActive() const;
};
