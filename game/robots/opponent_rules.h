#pragma once
#include <array>
#include <limits>
#include <numeric>
#include <span>

#include "game/robots/built_robots.h"
#include "game/robots/robot_enums.h"
#include "game/state/game_enums.h"

class APS;

/// Something that opponents have now and then, like a boost or mods: a pause follows each time, and after so many draws
/// without luck it comes for sure. That counts as long as the program runs.
struct RareLuck {
  float percent = 0;
  int maxFails = std::numeric_limits<int>::max();
  int pause = 0;      ///< from one time to the next draw
  int sinceLast = 0;  ///< 0: the pause is over
  int fails = 0;      ///< draws without luck so far

  /// Whether the next one in turn has it.
  bool Draw();
};

/// The percents of several kinds, added up as `DrawKind` needs them.
template <size_t Count>
std::array<int, Count> AddUp(std::array<int, Count> percents) {
  std::partial_sum(percents.begin(), percents.end(), percents.begin());
  return percents;
}
/// The number of a kind by chance; behind the last one for the rest.
int DrawKind(std::span<const int> addedUp);

/// What the tables of live events and leagues both say of opponents, who are made to measure for the player's robots.
/// Ranks are those of robots.
struct OpponentRules {
  /// By how many percent the opponent's rank may differ from the player's.
  float radomRankPercentL = 0, radomRankPercentU = 0;
  std::array<int, 4> winSteakArr{};  ///< the player's longest streak for each behaviour; the last one has no use
  eSP_LEVEL spLevel = eSP_LEVEL::LEVEL_1;
  // Elements, against players who have one.
  int elementalRankRange = std::numeric_limits<int>::max();  ///< above it opponents have elemental parts
  std::array<int, 6> noOfPartsRankArr{};                     ///< ranks below which it is one part, two, ...
  eRobotCategory minCat = eRobotCategory::CAT_1, maxCat = eRobotCategory::CAT_1;  ///< of these parts
  std::array<int, 4> RPSprobabilityArr{};                                         ///< of which element, added up

  eRobotBehavior GetAIbehavior(int winStreak) const;
  eSP_LEVEL GetAiSpLevel() const { return spLevel; }
  bool IsAiElemental(int playerRank, eElement playerElement) const;
  int GetAIElemetalPartNo(int playerRank, eElement playerElement) const;
  eRobotCategory GetAIPartCategory() const;
  eRpsElementCond GetRPSCondition() const;

  /// Gives him this strength and behaviour, and no ability of his own.
  void SetUp(RobotInfo& opponent, const APS& strength, eRobotBehavior behavior) const;
};
