#pragma once
#include <functional>
#include <string>

#include "game/arena/fight_dues.h"
#include "game/career/ad_monetization_info.h"
#include "game/state/purse/user_level.h"

class RewardStats;

/// What a fight of the career changes and pays when it is over: losses in a row, the reward box, progress, experience,
/// the prize, a video's reward. Each happens once for a fight, however often the result screen is shown, and also when
/// the game ends on the way; see `FightDues`. Main thread only.
class CareerResult {
 public:
  static CareerResult& Instance();

  /// The fight has its winner: notes what it would bring now, in case that the game is killed before its end.
  void Foresee(bool isWon);
  /// The player leaves the arena. `RewardStats` and `FightAnalysisData` must be complete.
  void FightEnded();

  // ---- The result screen's steps, in this order. A step that was done does nothing ----

  /// The screen is shown for the first time after the fight: `CountFight` has not run.
  bool IsNew() { return m_dues.Amount(kProgress) > 0; }
  /// Counts losses, claims the reward box and moves the progress.
  void CountFight();
  /// Experience and leaderboards. The menu's way to award experience also shows a new level.
  void GiveExperience(const UserLevel::AwardXp& award);
  /// The coins of the prize, when the player has seen them or goes on. Answers whether there were any left to pay.
  bool PayPrize();

  /// Without an id when there was none.
  const RewardBox& ClaimedBox() const { return m_RewardBox; }

  /// The player has watched a video after the fight: grants its reward, if it is the first one of this fight. Answers
  /// what he got; its quantity is 0 for nothing.
  RewardItem GiveReward(const AdMonetizationInfo& rule);
  /// There is no other video for this fight.
  bool IsVideoRewarded() const { return m_isVideoRewarded; }

  /// Losses in a row on the current fight's tournament or ladder. The first showing asks before `CountFight`.
  static int GetCurrFightAttemptCounts();

 private:
  CareerResult();
  void Owe(const RewardStats& stats, bool isOver);
  void Finish();
  void CountLosses() const;
  void ClaimBox();
  void MoveProgress() const;

  // What a fight owes.
  static constexpr const char* kProgress = "progress";
  static constexpr const char* kExperience = "experience";
  static constexpr const char* kPrize = "prize";  ///< coins, without what the coin doubler adds
  FightDues m_dues;                               // fight numbers count from 1; 0 in free sparring
  RewardBox m_RewardBox;
  int m_paidPrize = 0;
  bool m_isVideoRewarded = false;
};
