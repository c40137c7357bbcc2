#pragma once
#include <string>

#include "game/robots/opponent_rules.h"

/// The last piece of its file's name, and its place in the lists of the event.
NAMED_ENUM(eEventDifficulty, DIFF_0, DIFF_1, DIFF_2, DIFF_3, DIFF_4, DIFF_5)

/// One of the difficulties that a live event offers, from a file of its own: how strong and how clever the opponents
/// are, and what they bring. `OpponentRobot` draws one of them. Ranks are those of robots, chances percents.
class DifficultyMode : public OpponentRules {
 public:
  /// In the place of a missing file stands the default one of its type. Throws when that is missing too or says
  /// something else than it must.
  explicit DifficultyMode(const std::string& file);

  /// By the name of its file.
  static eEventDifficulty GetDifficultyType(const std::string& file);
  static std::string GetDefaultFile(eEventDifficulty type);

  // ---- What the opponent is like; most is drawn anew at each call ----
  /// Of the computed rank stays what lies between the caps; who would be at a cap gets any rank near it.
  int GetOpponetRank(int playerRank) const;
  eRobotBehavior GetAIbehavior(int bestScore, int winStreak) const;
  /// Steps on to the next fight: buffs come in turns of luck and pauses.
  eTappableBuff GetAI1Buff();
  eTappableBuff GetAI1BuffType() const;
  eRipOffLevel GetAiRipOffLevel() const { return ripOffLevel; }

  /// The lowest and highest ranks, each with the other end of the ranks near it: `L1` to below `L2`, `U1` to below
  /// `U2`.
  int rankLCap1 = 0, rankLCap2 = 0, rankUCap1 = 0, rankUCap2 = 0;
  int milestoneCap = 0;  ///< a score from which on all opponents attack
  RareLuck boosts;
  int opp1BoostPrababilty = 0;
  std::array<int, 3> opp1BoostTypeArr{};
  std::string m_sDiffLangKey;
  int m_iRecRating = 0;
  eRipOffLevel ripOffLevel = eRipOffLevel::VeryHigh;
  eEventDifficulty diffType = eEventDifficulty::DIFF_0;
};
