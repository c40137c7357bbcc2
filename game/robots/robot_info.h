#pragma once
#include <memory>
#include <optional>
#include <string>

#include "game/robots/abilities/pvp_mod_values.h"
#include "game/robots/abilities/robot_ability_values.h"
#include "game/robots/base_robot_info.h"
#include "game/robots/custom_robot_data.h"
#include "game/robots/robot_color_pack_info.h"
#include "game/robots/robot_enums.h"
#include "game/state/purse/game_currency.h"
#include "game/state/robot_stats.h"

class CRobot;

/// One robot as it goes into a fight. Every mode makes one for each side, changes what is special about this fight, and
/// hands it to the fight scene. Needs the catalogue. Main thread only.
class RobotInfo : public BaseRobotInfo {
 public:
  /// A stock robot as new, or a built one, whose parts and base strength the caller sets.
  explicit RobotInfo(const std::string& robotName);
  /// An opponent whose strength the mode sets alone: it never counts as built. The handicap has no effect.
  RobotInfo(const std::string& robotName, int handicap);

  // ---- Strength and tier ----

  /// The strength set for this moment, else that for this fight, else its own.
  APS MyAPS() const override { return tmpAPS ? *tmpAPS : CalculateAPS(); }
  const APS& CalculateAPS() const { return m_bIsOverrideAPS ? m_objAPS : m_objBaseAPS; }
  void SetMyAPS(const APS& aps) { tmpAPS = aps; }
  void SetBaseAps(const APS& aps) { m_objBaseAPS = aps; }
  /// The one for this fight, else the league of its record.
  int MyTier() const override;
  // For one fight.
  void SetOverriddenAPS(const APS& aps, int tier);
  void ResetUpgradeBasedAPS();

  // The player's robots know more about their upgrades.
  virtual int GetUpgradeCount() const { return 0; }
  virtual eSP_LEVEL GetRobotStage(int /*upgradeCount*/) const { return eSpLevel; }
  virtual bool CheckIfRobotFullyUpgraded() const { return false; }
  virtual APS CalculateProjectedAPS(int /*stage*/) const { return m_objBaseAPS; }

  // ---- From the catalogue; without a record nothing, 0 or `Short` ----

  /// Only to be had for cash.
  bool IsRobotPremium() const;
  /// The table by which it fights.
  const std::string& AISheetName() const;
  const GameCurrency& Cost() const;
  const GameCurrency& FullUpgradePrice() const;
  RobotHitReachType HitReach() const;
  eRobotBehavior RobotBehavior() const;
  /// How the computer leads this one, whatever others of its kind do.
  void SetRobotBehavior(eRobotBehavior behavior);

  // ---- Fights of its career ----

  /// From the save.
  void ReadRobotStats();
  const RobotStats& getRobotStats();
  /// Counts a fight and saves. Its rip-off reaches the save only if it succeeded, but counts here with every win.
  void setRobotStatsForCareer(bool bIsCareerFightWin, bool bIsRipOffSucess, int iTotalBouns);

  /// All built robots share one record, and all descriptions of a robot share its own. To change something for one of
  /// them, put a changed copy in this place. Null for a robot that the catalogue doesn't have.
  std::shared_ptr<const CRobot> m_objRobotInfo;
  std::string m_strRobotDisplayName;  ///< empty for a built robot
  bool m_bIsCustomRobot = false;      ///< built from parts
  eRobotAbility m_eRobotAbility = eRobotAbility::None;
  RobotStats m_objRobotStats;
  int m_eOverrideTier = 0;
  bool m_bIsOverrideAPS = false;
  eSP_LEVEL eSpLevel = eSP_LEVEL::LEVEL_1;
  /// In its own colours until somebody sets others or reads the player's.
  RobotColorPackInfo m_objRobotColorPackInfo;
  std::shared_ptr<::CustomRobotData> CustomRobotData;  ///< of a built robot
  RobotAbilityValues m_RobotAbilityValues;
  std::optional<PVPModValues> m_objModValues;
  eLeague m_UpgradeBonusLeague = eLeague::NONE;  ///< whose bonus for complete upgrades it has
  RobotType Type = RobotType::NONE;              ///< its side in a fight of teams
  // How it fights in a team, before and after the first change of robots.
  AI_Type m_tagTypeInitial = AI_Type::NONE;
  AI_Type m_tagTypeAfter = AI_Type::NONE;
  eTappableBuff tappableBuff = eTappableBuff::INVALID;
  std::optional<APS> tmpAPS;

 private:
  const CRobot& Record() const;
};
