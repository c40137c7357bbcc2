#pragma once
#include <cstdint>
#include <map>
#include <string>

#include "game/state/game_enums.h"

/// What a potion does, for how long, and what it costs.
struct PotionInfo {
  int m_iPotionParam = 0;    ///< percent
  int m_iPotionMinutes = 0;  ///< of real time, also while the game doesn't run
  int m_iPurchaseCost = 0;   ///< cash
};

/// The potions of the league: the player drinks one at a time, and it strengthens his robots in all fights against
/// other players until it ends. Main thread only.
class PotionsSystem {
 public:
  static PotionsSystem& Instance();

  /// From potions_data/potions_data.txt.
  const std::map<ePotion, PotionInfo>& Potions() const { return m_dictPotiosData; }

  /// Takes the one that works from the save, unless its time is over.
  void LoadPlayerPotion();
  /// The end is in ticks of `Globals::GetDateTime`. It counts from the next load on.
  static void SavePlayerPotion(ePotion ePType, int64_t ticks);
  ePotion PlayerPotion() const { return m_ePlayerPotion; }
  /// "07M : 30S", without the hours; empty when none works any more.
  std::string GetRemainingPotionTimer();
  /// By how many percent a potion strengthens what another one, or the same, is for. One of them does all at once.
  float PercentFor(ePotion effect, ePotion drunk) const;

 private:
  PotionsSystem();
  void ReadSave();
  int64_t TicksLeft() const;
  void Forget();

  std::map<ePotion, PotionInfo> m_dictPotiosData;
  ePotion m_ePlayerPotion = ePotion::NONE;
  int64_t m_ePotionTimer = 0;  // its end
};
