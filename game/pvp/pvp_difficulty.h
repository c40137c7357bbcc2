#pragma once
#include <array>
#include <limits>
#include <string>
#include <string_view>

#include "game/robots/built_robots.h"
#include "game/robots/robot_enums.h"
#include "game/state/game_enums.h"

/// What the opponents of one difficulty are like, seen from the player's own robots: their rank, how they fight, and
/// whether they have mods, elements or are stock robots. It comes from a table in pvp_league/ that is named after the
/// difficulty; what that doesn't say as it must stays as it is here. `PvPController` has one for each difficulty.
class PVPDifficulty {
 public:
  explicit PVPDifficulty(ePvPDifficulty difficulty);
  void Read(const std::string& name, std::string_view table);

  // ---- For a whole series, once in each search: earlier answers count ----
  void CheckForMod() { isModFight = m_mods.IsDue(); }
  void CheckForLegend() { isLegendFight = m_legends.IsDue(); }
  bool isModFight = false;
  bool isLegendFight = false;  ///< it may have stock robots

  // ---- For the fights of a series, in their order ----
  std::array<eMods, 3> GetOpponnetsMod() const;
  std::array<bool, 3> GetLegendAIArray() const;

  // ---- For one opponent ----
  /// `ease` is taken off the percents by which his rank differs from the player's.
  int GetOpponetRank(int playerRank, bool hasPotion, float ease) const;
  eRobotBehavior GetAIbehavior(int winStreak) const;
  ePotency GetAiPotency(bool hasPotion) const { return hasPotion ? potionPotency : potency; }
  eSP_LEVEL GetAiSpLevel() const { return spLevel; }
  /// None without an element on the player's side.
  int GetAIElemetalPartNo(int playerRank, eElement playerElement) const;
  eRobotCategory GetAIPartCategory() const;
  eRpsElementCond GetRPSCondition() const;

 private:
  /// Decides from series to series on something rare: a pause follows each one that has it, and after so many that
  /// missed it one has it for sure.
  struct Rarity {
    float percent = 0;
    int maxMisses = std::numeric_limits<int>::max();
    int pause = 0;  ///< series

    bool IsDue();

   private:
    int m_sinceLast = 0;  // 0: the pause is over
    int m_misses = 0;
  };
  struct ModsOfFight {
    int percent = 0;
    std::array<int, 5> types{};  ///< percent up to which the roll gives each type
  };

  int rankLCap = 20, rankUCap = 260;
  float radomRankPercentL = 0, radomRankPercentU = 0;
  int potionDegrade = 0;  ///< percent on top of the opponent's rank
  eSP_LEVEL spLevel = eSP_LEVEL::LEVEL_1;
  std::array<int, 3> winSteakArr{};  ///< the longest streak for each behaviour but the last
  Rarity m_mods, m_legends;
  std::array<ModsOfFight, 3> m_fights;
  ePotency potency = ePotency::POTENCY_1, potionPotency = ePotency::POTENCY_1;
  std::array<int, 3> m_legendPercents{};
  int elementalRankRange = std::numeric_limits<int>::max();  ///< the player's last rank without elemental opponents
  eRobotCategory minCat = eRobotCategory::CAT_1, maxCat = eRobotCategory::CAT_1;
  std::array<int, 6> noOfPartsRankArr{};  ///< from which of the player's ranks on there is one part more
  std::array<int, 4> RPSprobabilityArr{};
};
