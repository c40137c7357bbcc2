#pragma once
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"

/// How the player stands in a mode that counts points, at the top of the screens before and after its fights: the way
/// to the next milestone, his wins in a row, what they make of his points, and all of these. Live events and leagues
/// have a class of their own that derives from it and knows their numbers; `<modestanding>`
/// (content/ui/fight_series.xml) is the look of both.
class ModeStanding : public Component {
 protected:
  struct Numbers {
    int winStreak = 0;
    float multiplier = 1;
    int score = 0;
    // The next milestone; without points when all are reached.
    int milestone = -1, milestoneScore = -1;

    /// To that milestone, from 0 to 1.
    float Way() const;
  };
  void ShowNumbers(const Numbers& numbers);

  Child<Label> total_league_score{this, "total_league_score"};
  Child<ProgressBar> progress_bar{this, "progress_bar"};

 private:
  Child<Label> winsteak_value{this, "winsteak_value"};
  Child<Label> multiplier_value{this, "multiplier_value"};
  Child<Label> cur_milestone_text{this, "cur_milestone_text"};
  Child<Object> milestone_bar{this, "milestone_bar"};
  Child<Label> progress_text{this, "progress_text"};
};
