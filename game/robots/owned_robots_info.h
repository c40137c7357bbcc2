#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "game/robots/owned_upgrade.h"

/// A stock robot of the player's.
struct COwnedRobot : OwnedUpgrade {
  std::string m_sRobotName;
  /// As levels and special moves count it: 7 steps in a league, 6 parts for each.
  int GetUpgradeCount() const { return m_iUpgradeStage * 6 + static_cast<int>(m_eCurrLeague) * 42; }
};

/// The stock robots that the player owns. Every change is saved at once. It reads the save on first use, and needs the
/// catalogue for that. Names of robots are taken in any letter case; where a robot must be owned, others throw
/// std::out_of_range. Main thread only.
class COwnedRobotsInfo {
 public:
  static constexpr const char* Key_OwnedRobotsData = "OwnedRobotsData";

  static COwnedRobotsInfo& Instance();
  /// Reads the save again, as happens by itself when another one has come.
  static void ReInit() { Instance().ReadDataFromPrefs(); }

  std::shared_ptr<COwnedRobot> GetOwnedRobotInfo(std::string_view name) const;
  /// Null when he doesn't own it.
  std::shared_ptr<COwnedRobot> FindRobot(std::string_view name) const {
    return IsRobotOwned(name) ? GetOwnedRobotInfo(name) : nullptr;
  }
  const OrderedMap<std::shared_ptr<COwnedRobot>>& GetOwnedRobotsList() const { return m_dictOwnedRobots; }
  bool IsRobotOwned(std::string_view name) const;
  /// In this league or a higher one.
  bool IsStageRobotOwned(std::string_view name, eLeague league) const;

  /// Does nothing when the robot is owned already.
  void AddRobotInOwnedList(std::string_view name, eLeague league);
  void UpgradeRobot(std::string_view name, int64_t lDeliveryDuration);
  /// 0 means that nothing is on its way. To have a stage delivered now, give a time in the past.
  void UpdateRobotDeliveryTime(std::string_view name, int64_t lDeliveryTime);
  /// Without a league it stays in its own. Never into a lower one.
  void UpgradeRobotToStage(std::string_view name, int upgradeStage, eLeague league = eLeague::NONE);
  void FullUpgradeRobot(std::string_view name);
  /// Into the next league.
  void TransformRobot(std::string_view name);
  /// Delivers what is due. Answers whether anything was.
  bool CheckForExpiedUpgradeTimers();
  /// The player got a robot that he has: pays him what it is worth, or moves his own up to the better league.
  /// `Globals::objDuplicateRoboInfo` tells the screens.
  void UpgradeRobotDuplicationToStage(std::string_view name, eLeague league, eRobotPurchaseType type);

  OrderedMap<std::shared_ptr<COwnedRobot>> m_dictOwnedRobots;

 private:
  COwnedRobotsInfo() { ReadDataFromPrefs(); }
  void ReadDataFromPrefs();
  void ReadRecord(const std::string& record);
  void SaveDataToPrefs() const;

  std::vector<std::string> m_unreadRecords;  // written back as they are, so that nothing gets lost
};
