/*
 * Draws what a made-to-measure opponent gets, from limits and percents set elsewhere, and writes
 * strength and behaviour into his RobotInfo. Only RareLuck remembers earlier draws; the rules
 * themselves stay unchanged.
 */
#include "game/robots/opponent_rules.h"

#include "engine/core/random.h"
#include "game/robots/robot_info.h"
#include "game/robots/robot_rules.h"

bool RareLuck::Draw() {
  if (fails >= maxFails) {
    fails = 0;
    sinceLast = 1;
    return true;
  }
  // With a pause of 3, the two draws after a hit fail outright and the third is by chance again.
  if (sinceLast > 0 && ++sinceLast <= pause) return false;
  const bool isLucky = percent >= static_cast<float>(Random::Range(0, 100));
  sinceLast = isLucky ? 1 : 0;
  if (!isLucky) ++fails;
  return isLucky;
}

int DrawKind(std::span<const int> addedUp) {
  // With {20, 50, 100}, 20 gives kind 0 and 21 gives kind 1; a number above the last entry gives
  // the count.
  return static_cast<int>(std::ranges::lower_bound(addedUp, Random::Range(0, 100)) - addedUp.begin());
}

eRobotBehavior OpponentRules::GetAIbehavior(int winStreak) const {
  using enum eRobotBehavior;
  if (winStreak <= winSteakArr[0]) return DEF;
  if (winStreak <= winSteakArr[1]) return DEFAGG;
  return winStreak <= winSteakArr[2] ? AGGDEF : AGG;
}

bool OpponentRules::IsAiElemental(int playerRank, eElement playerElement) const {
  return playerElement != eElement::NONE && playerRank > elementalRankRange;
}

int OpponentRules::GetAIElemetalPartNo(int playerRank, eElement playerElement) const {
  if (!IsAiElemental(playerRank, playerElement)) return 0;
  const auto above = std::ranges::find_if(noOfPartsRankArr, [=](int rank) { return rank > playerRank; });
  // With ranks {10, 20, ...} a player of rank 15 meets two parts; from the last rank on it stays
  // at six.
  return std::min(static_cast<int>(above - noOfPartsRankArr.begin()) + 1, static_cast<int>(noOfPartsRankArr.size()));
}

eRobotCategory OpponentRules::GetAIPartCategory() const {
  return static_cast<eRobotCategory>(Random::Range(static_cast<int>(minCat), static_cast<int>(maxCat) + 1));
}

eRpsElementCond OpponentRules::GetRPSCondition() const {
  return static_cast<eRpsElementCond>(DrawKind(RPSprobabilityArr) + static_cast<int>(eRpsElementCond::NONE));
}

void OpponentRules::SetUp(RobotInfo& opponent, const APS& strength, eRobotBehavior behavior) const {
  opponent.SetRobotBehavior(behavior);
  // Only the rank of `strength` is used, not its single values.
  opponent.SetBaseAps(Globals::GetAPSFromRank(static_cast<float>(strength.Rank()), opponent));
  opponent.eSpLevel = spLevel;
  opponent.m_eRobotAbility = eRobotAbility::None;
  opponent.m_RobotAbilityValues.LoadValues("", eRobotAbility::None);
}
