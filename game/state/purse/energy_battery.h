#pragma once
#include <array>
#include <cstdint>
#include <string>

#include "game/state/game_enums.h"

/// Energy that fights cost and time gives back, one unit after the other, also while the game is closed. Every change
/// is saved at once. Spending refuses nothing aloud, so who spends looks first whether there is enough. The top bar
/// shows it, and animates what the flags below tell. Main thread only.
class EnergyBattery {
 public:
  int BatteryLevel() const { return m_iLevel; }
  int MaxBatteryLevel() const { return m_maxBatteryLevel; }
  void SetMaxBatteryLevel(int units);

  /// Units that a fight of the mode costs.
  int BatteryRequiredForFight(eGameModes mode) const;
  void SetBatteryRequiredForFight(eGameModes mode, int units);
  /// Nothing happens when there are not so many.
  void ConsumeBatteryLevelByValue(int units, bool bShowAnimation);

  /// Adds what time has given since the last call. Answers whether that was anything.
  bool UpdateBatteryLevel();
  void FillBatteryLevelByValue(int units);
  void FillFullBattery();

  /// Seconds until it is full.
  int GiveFullBatteryWaitSecs();
  /// Until the next unit, as of the last update: "14:05"; empty when it is full.
  std::string WaitTime() const;

  int FillingTime() const;            ///< seconds for one unit
  bool IsFastRechargeEnable() const;  ///< it was bought, for both kinds of energy
  void SetIsFastRechargeEnable(bool isBought);

  // For the top bar.
  int m_iShowLevel = 0;  ///< what it shows
  // The lower and the higher level of the last change.
  int m_iStartBatteryIndex = 0;
  int m_iEndBatteryIndex = 0;
  // Units were spent or given, which is to be animated; the top bar clears both.
  bool m_bBatteryConsumed = false;
  bool m_bBatteryMadeFull = false;

 protected:
  /// What is different for each kind of energy.
  struct Kind {
    // Names in the save.
    const char* level;
    const char* lastFillingTick;
    const char* maxLevel;
    const char* pricingItem;  ///< its coins are the most units, its time the seconds for one
    int defaultMaxLevel;
    int defaultFillingTime;
    int fastFillingTime;
  };
  explicit EnergyBattery(const Kind& kind);
  std::array<int, 11> m_iBatteryConsumeQtyInMode{};

 private:
  void SetLevel(int level);
  void Raise(int level);
  void CountFrom(int64_t tick);

  Kind m_kind;
  int m_iLevel = 0;
  int m_maxBatteryLevel = 0;
  int m_usualFillingTime = 0;      // without fast recharge
  int64_t m_fLastFillingTick = 0;  // the next unit counts from here
  int m_waitSec = 0;
};
