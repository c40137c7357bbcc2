#pragma once
#include <array>
#include <utility>
#include <vector>

#include "game/state/game_enums.h"

/// What holds in all leagues, from pvp_league/PvP_Global.txt. Values stand in fixed lines there; what a line doesn't
/// say as it must keeps the value from here.
struct PvPVariables {
  /// From these the difficulties of the three opponents are drawn, out of four for each.
  using Difficulties = std::array<ePvPDifficulty, 12>;
  /// With the streak up to which they count, in the order of the table.
  std::vector<std::pair<int, Difficulties>> difficultyData;

  // Up to which rank an opponent has parts of a league, and is of a category.
  std::array<int, 4> byorPartGrade{};    ///< `BRONZE` to `PLATINUM`
  std::array<int, 2> legendPartGrade{};  ///< `CAT_3` and `CAT_4`

  // Percent that a fight's score gains.
  int scoreMin = 0, scoreMax = 0;          ///< by the difference of the ranks, at the least and at the most
  std::array<int, 4> aiBehaviorPercent{};  ///< by the opponent's eRobotBehavior
  std::array<int, 3> aiPotencyPercent{};   ///< by the ePotency of his mod

  /// For a video: the part of a series' steel that comes on top, by the number of fights.
  std::array<float, 3> adSteelMul{};

  void Read();
};
