#pragma once
#include <array>

#include "game/robots/health_regeneration.h"
#include "game/state/game_enums.h"
#include "game/store/offers/audience.h"

/// What holds for all ladders of the teams, from game_modes/tag_variables.txt. Values stand in fixed lines there; what
/// a line doesn't say as it must keeps the value from here.
struct TagVariables {
  HealthRegeneration RankToHealthCoefficients{{1, 1, 1, 1, 1}};
  std::array<int, 4> noOfFights{};         ///< to win on each ladder
  int m_iRecommendedRatingVal = 0;         ///< percent above the other team's rank
  int m_iRobotRankLC = 0;                  ///< lowest rank of an opponent
  std::array<int, 3> replayabilityDiff{};  ///< in place of a fight's difficulty, by eTagReplaybilityDifficulty

  // Of what players can buy before a fight.
  int boostQty = 0;  ///< boosts for one purchase
  Discounts boostDiscount;
  int m_iEqualizeUnlockRobotCnt = 0;  ///< in the roster
  int m_iEqualizeCost = 0;            ///< cash
  Discounts m_arrEqualizeDisc;
  int m_iRefillUnlockRobotCnt = 0;  ///< in the roster

  void Read();
};
