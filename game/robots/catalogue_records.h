#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

#include "game/robots/aps.h"
#include "game/robots/robot_enums.h"
#include "game/state/game_enums.h"
#include "game/state/purse/game_currency.h"

/// One upgrade stage of a robot or part: what it makes of its owner, and what it takes to get there.
struct CUpgrade {
  APS m_objStageAps{0, 0, 0, {}};  ///< the owner's whole strength at this stage
  GameCurrency m_objPrice;
  int m_iReqModules = 0;            ///< for parts
  int m_iCashForInstDelivery = 0;   ///< to have it at once
  int64_t m_lDeliveryDuration = 0;  ///< seconds
  int m_iElementalModulesQty = 0;   ///< what the stage is worth when a robot comes twice
  std::string ToString() const;
};

/// What robots and parts of one league have in common: a price, a way into the next league, and the stages 0 to 7.
class CatalogueRecord {
 public:
  static constexpr int kStages = static_cast<int>(eUpgradeStage::MAX_STAGE);

  /// The stage must be one from `Base` to `Stage7`.
  const CUpgrade& GetUpgradeStageInfo(eUpgradeStage stage) const {
    return m_dictUpgrades.at(static_cast<size_t>(stage));
  }
  const CUpgrade& GetUpgradeStageInfo(int stage) const { return m_dictUpgrades.at(static_cast<size_t>(stage)); }
  /// The cash of all stages above this one.
  int GetFullUpgradeCost(int stage) const;

  std::string m_sRobotName;
  eLeague m_eLeague = eLeague::BRONZE;
  GameCurrency m_objCost;
  GameCurrency m_objTransformCost;  ///< into the next league
  std::array<CUpgrade, kStages> m_dictUpgrades;
};

/// A part for robots that the player builds, as it comes from one robot in one league.
class CPart : public CatalogueRecord {
 public:
  /// "hexley-r_hands": a part in all leagues, as saves name it.
  static std::string Id(std::string_view robotName, eBodyPartType partType);
  /// "hexley-r_hands-gold"
  static std::string Key(std::string_view robotName, eBodyPartType partType, eLeague league);

  const APS& GetPartStageAPS(eUpgradeStage stage) const { return GetUpgradeStageInfo(stage).m_objStageAps; }
  std::string ToString() const { return "League " + NameOf(m_eLeague); }

  eBodyPartType m_ePartType = eBodyPartType::HEAD;
  int m_iTransformCards = 0;
  bool m_bIsAvailable = true;
};

/// A stock robot in one league. The one called "custom" stands for all robots that are built from parts.
class CRobot : public CatalogueRecord {
 public:
  /// "hexley-gold"
  static std::string Key(std::string_view robotName, eLeague league);

  /// What the stages up to this one are worth in elemental modules.
  int GetModulesQuantity(int stage) const;

  std::string m_sAISheetName;  ///< the table by which it fights
  std::string m_sAbbr;
  eRegion m_eRegion = eRegion::NONE;
  eVictory m_eVictory = eVictory::NONE;
  bool bLegendary = true;
  RobotHitReachType m_eHitReach = RobotHitReachType::Medium;
  eRobotBehavior m_eBehavior = eRobotBehavior::AGG;
  eRobotAbility m_eAbility = eRobotAbility::None;
  std::string m_AbilityValue;         ///< the ability's numbers, with "|" between them
  GameCurrency m_objFullUpgradeCost;  ///< always empty
  int m_iLeagueWiseUpgradeDisc = 0;   ///< percent off when it is upgraded into this league
  bool m_bIsAvailableInStore = false;
  eLegendRobotPurchaseType m_ePurchaseType = eLegendRobotPurchaseType::GAME_CURRENCY;
  std::string m_sInAppId;  ///< the product that sells it for money, if there is one
};

/// What holds for a robot in all leagues. "ruvuzod", the common moves, has such a record too.
struct RobotCommonInfo {
  std::string robot_name;
  std::string robot_name_abbr;  ///< by which saves name the robot
  eTier tier = eTier::UW1;
  eRobotCategory eRoboCategory = eRobotCategory::NONE;
};
