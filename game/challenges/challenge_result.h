#pragma once
#include <functional>
#include <optional>

#include "game/arena/fight_dues.h"
#include "game/challenges/ch_fight.h"
#include "game/state/purse/user_level.h"

/// Judges a challenge's fight when the player leaves the arena, and pays what it owes: coins, the rewards of objectives
/// that he met for the first time, the grand reward when these were the last, points of the day, and experience. Each
/// is paid once, however often the result screen is shown, and also when the game ends on the way; see `FightDues`.
/// Main thread only.
class ChallengeResult {
 public:
  static ChallengeResult& Instance();

  /// The fight has its winner: notes what it would bring now, in case that the game is killed before its end.
  void Foresee() { Owe(false); }
  /// The player leaves the arena. `FightAnalysisData` must be complete; a fight in which he broke a rule of the
  /// challenge is lost from here on.
  void FightEnded() { Owe(true); }
  /// That rule, or nothing.
  const std::optional<ChFight::ModifierData>& LostCause() const { return m_lostCause; }

  // ---- The result screen's steps, in this order. A step that was done does nothing ----

  /// Answers the coins, 0 for none.
  int PayCoins();
  /// The next objective whose reward is still to be paid, from 0; -1 when there is none.
  int NextReward();
  /// Pays it and records it, so that its `m_Won` is set.
  void GiveReward(int objective);
  /// Answers whether one was due; the popup then shows that of `ChStaticData::GetSelectedCh`.
  bool GiveGrandReward();
  /// Answers whether the fight has brought points for the daily challenge: the screen shows them, and the popup about
  /// milestones if there are any in `DailyChallenge::m_listUnclaimedMilestone`.
  bool GiveDailyPoints();
  /// The menu's way to award experience also shows a new level.
  void GiveExperience(const UserLevel::AwardXp& award);

  /// All that is left, without a screen: the result screen calls it when it closes.
  void Finish();

 private:
  ChallengeResult();
  void Owe(bool isOver);

  FightDues m_dues;  // the id of its fight is the challenge's key; fights count from 0
  std::optional<ChFight::ModifierData> m_lostCause;
};
