#pragma once
#include <array>
#include <atomic>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "game/robots/catalogue_records.h"

/// How far the catalogue's loading is. The start-up looks at it until it is READY, or tells the player that it FAILED.
NAMED_ENUM(eCatalogueState, CREATED, LOADING, READY, FAILED)

/// The catalogue of all robots and parts with their strengths and prices, from the tables in parts_info/. It is loaded
/// once, at the start of the game, and never changes: whoever has one of its records may keep the pointer. Names of
/// robots are taken in any letter case. Main thread only.
class CRobotsInfo {
 public:
  static CRobotsInfo& Instance();

  // ---- Loading ----

  /// Reads the tables at once and takes them apart on other threads. `onInitComplete` comes on one of those, and only
  /// if every line was right: it should just leave a sign for the main thread.
  void Init(std::function<void()> onInitComplete = {});
  eCatalogueState State() const { return m_state; }
  /// Loads it if need be, and waits for that. The game itself shows its loading screen meanwhile; this is for tests,
  /// tools and scenes that are tried out alone.
  void LoadNow();

  // ---- One robot or part ----

  /// Who has no such part lends vantor's. Null without that, too.
  const CPart* GetPartInfo(std::string_view robotName, eBodyPartType partType, eLeague league) const;
  /// Null when there is no such robot.
  const CRobot* GetRobotInfo(std::string_view robotName, eLeague league) const;
  // Strengths as new records; that of nothing for what is not in the catalogue, with an error in the log.
  APS GetPartAPS(std::string_view robotName, eBodyPartType partType, eLeague league, eUpgradeStage stage) const;
  APS GetRobotAPS(std::string_view robotName, eLeague league, eUpgradeStage stage) const;
  /// Every robot that is not built from parts.
  static bool IsLegendRobot(std::string_view robotName);
  /// UW1 and NONE for unknown robots.
  eTier GetRobotTier(std::string_view robotName) const;
  eRobotCategory GetRobotCategory(std::string_view robotName) const;
  // Empty when there is none.
  std::string GetRobotAbbreviation(std::string_view robotName) const;
  std::string GetRobotNameForAbbr(std::string_view abbreviation) const;
  /// The robot that a store product sells, with its league: "harrowgate-gold".
  std::string GetRobotNameForIAP(std::string_view productId) const;
  /// There are no parts of it.
  static bool IsOnlyLegend(std::string_view robotName);
  /// The first league in which the robot has this share of its ability, or -1.
  int GetAbilityUnlockStage(std::string_view robotName, eExclusiveRobotAbility ability) const;

  // ---- Lists, in the order of the tables ----

  std::vector<const CPart*> GetPartsInfoList(eBodyPartType partType, eLeague league) const;
  /// What the store sells.
  std::vector<const CRobot*> GetRobotsList(eLeague league) const;
  std::vector<const CRobot*> GetNonOwnedRobotsList(eLeague league) const;
  /// Robots with parts.
  std::vector<const RobotCommonInfo*> GetRobotsFromCategory(eRobotCategory category) const;
  // Null when there is none to draw.
  const RobotCommonInfo* GetRandomRobotPartFromCategory(eRobotCategory category) const;
  const CRobot* GetRandomRobotFromCategory(eRobotCategory category, eLeague league) const;

  // ---- Prices ----

  /// In modules.
  int GetConversionCost(eBodyPartType partType, eRobotCategory category) const;
  // Coins and cash from one stage to another in a higher league, transforms included; `eToStage` 0 is the arrival
  // there. Nothing when the league is not higher. Robots have the discount of the league in which they arrive.
  std::optional<GameCurrency> GetLeagueUpgradeCost(std::string_view robotName, int eFromStage, eLeague eFromLeague,
                                                   int eToStage, eLeague eToLeague) const;
  std::optional<GameCurrency> GetPartLeagueUpgradeCost(std::string_view robotName, eBodyPartType partType,
                                                       int eFromStage, eLeague eFromLeague, int eToStage,
                                                       eLeague eToLeague) const;

  // ---- The tables ----

  OrderedMap<CRobot> m_dictRobots;                              ///< "hexley-gold"
  OrderedMap<CPart> m_dictParts;                                ///< "hexley-r_hands-gold"
  OrderedMap<RobotCommonInfo> m_robot_info;                     ///< "hexley"
  std::array<std::array<int, 4>, 4> m_arrElCoversionCost = {};  ///< by category; for head, torso, a hand, a leg

 private:
  CRobotsInfo() = default;
  void LoadRobotData();
  void EndTask(bool hasSucceeded);

  std::function<void()> m_onInitComplete;
  std::atomic<eCatalogueState> m_state = eCatalogueState::CREATED;
  std::atomic<int> m_runningTasks = 0;
  std::atomic<bool> m_hasFailed = false;
};
