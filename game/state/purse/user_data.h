#pragma once
#include <memory>
#include <string>

#include "game/state/game_enums.h"
#include "game/state/purse/boost_system.h"
#include "game/state/purse/player_game_currency.h"
#include "game/state/purse/pvp_energy_core.h"
#include "game/state/purse/robot_battery.h"
#include "game/state/purse/user_level.h"
#include "game/state/save/saved_value.h"

class PlayerRobotInfo;

/// All that the game knows of its player: the selected robot, the purse, level, energy, boosts and some counters. It
/// reads the save on first use, when the catalogue of robots must be there. Main thread only.
class UserData {
 public:
  using PlayerGameCurrency = ::PlayerGameCurrency;

  static UserData& Instance();
  /// Reads everything again, as happens by itself when another save has come.
  void Init();

  // ---- The selected robot ----

  /// In small letters; empty when none is selected.
  const std::string& PlayerRobotName() const { return m_strPlayerRobot; }
  /// Selects a robot and saves that. Nothing happens for one that the player doesn't have.
  void SetPlayerRobotName(const std::string& robotName);
  std::shared_ptr<PlayerRobotInfo> m_objSelectedRobot;  ///< or null
  /// Whether the player has one of the robots that open an arena. The first time it also saves a sign of it.
  bool bOwnedNewRobot();

  // ---- Purse, level and energy ----

  PlayerGameCurrency m_objBalance;
  UserLevel& m_objCurrentUserLevel = UserLevel::Instance();
  RobotBattery m_robotBattery;
  PvPEnergyCore m_PvPEnergyCore;
  /// The one from which the mode's fights take their energy.
  EnergyBattery& BatteryOf(eGameModes mode) {
    if (mode == eGameModes::PVP) return m_PvPEnergyCore;
    return m_robotBattery;
  }

  // ---- Boosts, which are tapped in a fight, and the tinker's buff, which lasts for some fights ----

  BoostSystem m_BoostSystem;
  bool m_BuffGlowOnPurchase = false;  ///< a boost was just bought
  eTappableBuff CurrentTappableBuff() { return m_BoostSystem.GetPlayerBoost(0); }
  void SetCurrentTappableBuff(eTappableBuff buff) { m_BoostSystem.SavePlayerBoost(0, buff); }
  /// Before a fight of teams: a boost that is fitted twice goes back to the cards.
  void CheckPlayerBoostSlotForTag();

  eBuff CurrentTinkerBuff() const { return m_eCurrentTinkerBuff; }
  void SetCurrentTinkerBuff(eBuff buff);
  // In fights; -1 without a buff.
  int GetMaxTinkerBuffLife() const;
  int GetCurrentTinkerBuffLife() const;
  bool bIsBuffLifeOver() const { return GetCurrentTinkerBuffLife() >= GetMaxTinkerBuffLife(); }
  void IncrementCurrentBuffLife();

  // ---- Counters ----

  SavedValue<int> TotalUpdateCount;  ///< upgrades installed
  void IncrmentTotalUpdateCount(int count = 1);
  /// Paint jobs bought.
  SavedValue<int> TotalPurchasedCustomizationCount;
  void IncremntPurchasedCustomizationCount();
  SavedValue<int> MultiplayerFightsWon;
  // Fights lost in a row: on the ladders, ...
  SavedValue<int> Region1_ConsecutiveFightLost;
  SavedValue<int> Region2_ConsecutiveFightLost;
  SavedValue<int> Region3_ConsecutiveFightLost;
  SavedValue<int> Region4_ConsecutiveFightLost;
  // ... and since the program started.
  int iConsecutiveFightLost = 0;
  int iTA_ConsecutiveFightLost = 0;  ///< in tournaments

  // ---- Bought in the store ----

  /// By which prizes are multiplied.
  int InappRewardCoinDoubler() const;
  void SetInappRewardCoinDoubler(int factor);
  SavedValue<int> MatchTimeLimitLevel;  ///< longer fights

  std::string m_strUserName;  ///< as menus show it; not saved

 private:
  UserData();

  std::string m_strPlayerRobot;
  eBuff m_eCurrentTinkerBuff = eBuff::INVALID;
  int m_iBuffLifeCycle = 0;
};
