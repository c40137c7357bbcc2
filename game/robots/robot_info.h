#pragma once
#include <memory>
#include <optional>
#include <string>

#include "game/robots/base_robot_info.h"
#include "game/robots/custom_robot_data.h"
#include "game/robots/robot_color_pack_info.h"
#include "game/state/robot_stats.h"

class CRobot;

/// One robot as it goes into a fight. Every mode makes one for each side, changes what is special about this fight, and
/// hands it to the fight scene. Needs the catalogue. Main thread only.
class RobotInfo : public BaseRobotInfo {
 public:
  /// A stock robot as new, or a built one, whose parts and base strength the caller sets.
  explicit RobotInfo(const std::string& robotName);

  /// The strength set for this moment, else that for this fight, else its own.
  APS MyAPS() const override { return tmpAPS ? *tmpAPS : CalculateAPS(); }
  const APS& CalculateAPS() const { return m_bIsOverrideAPS ? m_objAPS : m_objBaseAPS; }
  void SetMyAPS(const APS& aps) { tmpAPS = aps; }
  void SetBaseAps(const APS& aps) { m_objBaseAPS = aps; }
  int MyTier() const override;
  // For one fight.
  void SetOverriddenAPS(const APS& aps, int tier);
  void ResetUpgradeBasedAPS();

  // The player's robots know more about their upgrades.
  virtual int GetUpgradeCount() const { return 0; }
  virtual eSP_LEVEL GetRobotStage(int /*upgradeCount*/) const { return eSpLevel; }
  virtual bool CheckIfRobotFullyUpgraded() const { return false; }
  virtual APS CalculateProjectedAPS(int /*stage*/) const { return m_objBaseAPS; }

  const CRobot* m_objRobotInfo;  ///< in the catalogue; all built robots share one record
  std::string m_strRobotDisplayName;
  bool m_bIsCustomRobot = false;
  eRobotAbility m_eRobotAbility = eRobotAbility::None;
  RobotStats m_objRobotStats;
  int m_eOverrideTier = 0;
  bool m_bIsOverrideAPS = false;
  eSP_LEVEL eSpLevel = eSP_LEVEL::LEVEL_1;
  RobotColorPackInfo m_objRobotColorPackInfo;
  std::shared_ptr<::CustomRobotData> CustomRobotData;  ///< of a built robot
  eLeague m_UpgradeBonusLeague = eLeague::NONE;        ///< whose bonus for complete upgrades it has
  eTappableBuff tappableBuff = eTappableBuff::INVALID;
  std::optional<APS> tmpAPS;
};
