#pragma once
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"

/// How the player stands in the league that he has entered, before a series and after it: series won in a row, what
/// they make of his points, his score, and the way to the next milestone. `<leaguestanding>` (content/ui/leagues.xml)
/// is its look.
class LeagueStanding final : public Component {
 public:
  void Show();

 private:
  Child<Label> winsteak_value{this, "winsteak_value"};
  Child<Label> multiplier_value{this, "multiplier_value"};
  Child<Label> total_league_score{this, "total_league_score"};
  Child<Label> cur_milestone_text{this, "cur_milestone_text"};
  Child<Object> milestone_bar{this, "milestone_bar"};
  Child<ProgressBar> progress_bar{this, "progress_bar"};
  Child<Label> progress_text{this, "progress_text"};
};
