#pragma once
#include <string>
#include <string_view>

#include "game/robots/opponent_rules.h"

/// What the opponents of one difficulty are like in the leagues, from a table in pvp_league/ that is named after it;
/// what that doesn't say as it must stays as it is here. `PvPController` has one for each difficulty.
class PVPDifficulty : public OpponentRules {
 public:
  explicit PVPDifficulty(ePvPDifficulty difficulty);
  void Read(const std::string& name, std::string_view table);

  // ---- Once for all opponents of a search: earlier answers count ----
  void CheckForMod() { isModFight = m_mods.Draw(); }
  void CheckForLegend() { isLegendFight = m_legends.Draw(); }
  bool isModFight = false;
  bool isLegendFight = false;  ///< they may have stock robots

  // ---- For the fights of one series ----
  std::array<eMods, 3> GetOpponnetsMod() const;
  /// In which of them the opponent has a stock robot.
  std::array<bool, 3> GetLegendAIArray() const;

  /// `ease` is taken off the percents by which it differs from the player's.
  int GetOpponetRank(int playerRank, bool hasPotion, float ease) const;
  ePotency GetAiPotency(bool hasPotion) const { return hasPotion ? potionPotency : potency; }

 private:
  /// Of one fight in a series with mods.
  struct Mods {
    int percent = 0;
    std::array<int, 5> types{};  ///< added up
  };

  int rankLCap = 20, rankUCap = 260;
  int potionDegrade = 0;  ///< percent on top of the rank when the player has a potion
  RareLuck m_mods, m_legends;
  std::array<Mods, 3> m_fights;
  ePotency potency = ePotency::POTENCY_1, potionPotency = ePotency::POTENCY_1;
  std::array<int, 3> m_legendPercents{};  ///< of the first stock robot, a second and a third
};
