#pragma once
#include <string>

#include "game/pvp/pvp_data.h"

namespace QV_Async {
class QV_GameScores;
}

/// A league as the popup about its rewards shows it, which may be any of the list: the page of its ranking around the
/// player, and what he has there by this league's own rules. `PvPController` has the same of the one that he entered.
struct LeagueView {
  PvPData::League league;
  std::shared_ptr<QV_Async::QV_GameScores> scores;

  bool IsRunning() const;
  bool IsOver() const;
  /// As the league has it; empty when it lacks it.
  std::string Setting(std::string_view key) const;

  /// 0 for who hasn't played there.
  double GetScore() const;
  int GetWinSteak() const;
  float GetMultiplier() const;
  /// He has reached as many milestones as the league wants before it pays for a place.
  bool IsEligibleForRankedRwd() const;
  /// Points of the league's day; 0 unless it runs.
  int ScoreOfToday() const;
  /// What he is told of yesterday's reward or, on the league's first day, of when today's comes. Empty when there is
  /// nothing to tell.
  std::string AboutDailyReward() const;
};
