#pragma once
#include <functional>
#include <string>

#include "game/career/ad_monetization_info.h"
#include "game/state/purse/user_level.h"

/// What a fight of the career changes and pays when it is over: losses in a row, the reward box, progress, experience,
/// the prize, a video's reward. Each happens once for a fight, however often the result screen is shown. What is still
/// to come lies in the save: if the game ends on the way, the menu's next start brings it. Main thread only.
class CareerResult {
 public:
  static CareerResult& Instance();

  /// The player leaves the arena for the career's result screen; challenges and other modes pay their fights
  /// themselves. `RewardStats` and `FightAnalysisData` must be complete.
  void FightEnded();

  // ---- The result screen's steps, in this order. A step that was done does nothing ----

  /// The screen is shown for the first time after the fight: `CountFight` has not run.
  bool IsNew() const { return m_due.isUncounted; }
  /// Counts losses, claims the reward box and moves the progress.
  void CountFight();
  using AwardXp = std::function<void(UserLevel::eXPCategory)>;
  /// Experience and leaderboards. The menu's way to award experience also shows a new level.
  void GiveExperience(const AwardXp& award);
  /// The coins of the prize, when the player has seen them or goes on. Answers whether there were any left to pay.
  bool PayPrize();
  /// When the menu starts: all that an earlier run of the game has left to do.
  void FinishInterrupted();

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
  CareerResult() { Load(); }
  void Load();
  void Save() const;
  void Finish();
  void CountLosses() const;
  void ClaimBox();
  void MoveProgress() const;

  /// The last fight, as the save keeps it until all is done.
  struct Due {
    eGameModes mode = eGameModes::NONE;
    int tier = 0;
    int fightNo = 0;  ///< from 1; 0 in free sparring
    bool isWon = false;
    bool isUncounted = false;
    bool isExperience = false;
    int prize = 0;  ///< coins, without what the coin doubler adds
  };
  Due m_due;
  bool m_isInterrupted = false;  ///< the fight is of an earlier run of the game
  RewardBox m_RewardBox;
  int m_paidPrize = 0;
  bool m_isVideoRewarded = false;
};
