#pragma once
#include <array>
#include <deque>
#include <optional>
#include <string>

#include "game/challenges/daily_challenge_so.h"

/// A task for all fights of the challenges that changes every day at half past six in the evening. Won fights that
/// fulfil it bring points, and points lead over five milestones with rewards. Home screen, zones, fights and results
/// show it. It goes by the clock that the player can't change; the day's state is in the save. Main thread only.
class DailyChallenge {
 public:
  static DailyChallenge& Instance();

  /// False before its first day, and when its table lacks something. Ask this first: what follows is about today.
  bool IsDailyChallengeStarted() const;
  /// Begins the next day if it is time. Screens ask it when they open, and each frame for a countdown.
  void CheckAndUpdateTheChallenge();
  /// Takes the day from the save, or begins one.
  void ReadDailyChallengesData();

  // ---- Today. Only to be read from outside ----

  const DailyChallengeSO m_objDailyChallengeSO;
  DateTime m_objDayEndTimer;
  int m_iCurrObjectiveID = 0;
  int m_iCurrRewardSet = 0;
  int m_iCurrChallengeCat = 1;  ///< the zone whose fights bring a bonus, from 1
  int m_iObjectiveTotalScore = 0;
  int m_iObjectiveCurrScore = 0;  ///< of the last fight that brought points
  int m_iCurrMilestone = 0;       ///< how many are reached; so it is also the next one, unless all are

  /// Null when there is no daily challenge.
  const DailyChallengeSO::ObjectiveInfo* Objective() const;
  /// The rewards of each milestone.
  const DailyChallengeSO::RewardSet& GetRewardSet() const;
  /// Its rewards are paid. Milestones count from 0.
  bool IsMilestonesAchieved(int milestone) const;
  bool AllMilestonesAchieved() const { return IsMilestonesAchieved(DailyChallengeSO::kMilestones - 1); }
  /// How much of the way to a milestone from the one before is done, from 0 to 1.
  float ShareDone(int milestone) const;
  /// "90/250": the points, and those for the next milestone or else the last one.
  std::string GetProgressText() const;
  /// "1" for the first day.
  int DayNumber() const;

  // ---- Points; `ChallengeResult` sees to them ----

  /// What the selected fight brings to the robot of `Globals::playerRobot`.
  int GetCalculateScore() const;
  /// Adds points, and pays the rewards of the milestones that they reach.
  void UpdateScore(int points);

  /// A milestone that the player has reached, with what he has got for it.
  struct Reached {
    int milestone = 0;
    DailyChallengeSO::RewardList rewards;
  };
  /// Those that he is still to be told of. The popup about them takes the first one each time it opens, and opens again
  /// while there are more.
  std::deque<Reached> m_listUnclaimedMilestone;

 private:
  DailyChallenge();
  void ResetDailyChallenge();
  bool ReadDay();
  void SaveDailyChallengeData() const;
  int GetMilestoneNo() const;

  std::array<bool, DailyChallengeSO::kMilestones> m_arrMilestoneAchived{};
};
