#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/pvp/screens/league_timer.h"

/// A league in the list: its picture, when it ends or begins, how the player stands in it, and what keeps him out. Its
/// layout is menuprefabs/LiveEvents/pvp_league_container.
class LeagueCard final : public Component {
 public:
  void SetLeague(PvPData::League league);
  const PvPData::League& League() const { return m_league; }
  void ShowStanding();

  // ---- What the screen does when they are tapped ----
  Child<Button> league_btn{this, "league_btn"};
  Child<Button> view_rewards_btn{this, "view_rewards_btn"};

 private:
  PvPData::League m_league;
  Child<Image> picture{this, "picture"};
  Child<LeagueTimer> header{this, "header"};
  Child<Label> name_text{this, "name_text"};
  Child<Label> win_streak_text{this, "win_streak_text"};
  Child<Label> win_streak_count{this, "win_streak_count"};
  Child<Label> total_league_points_text{this, "total_league_points_text"};
  Child<Label> total_league_points{this, "total_league_points"};
  Child<Object> lock_section{this, "lock_section"};  // over the card's button, so that it takes the taps
  Child<Label> unlock_condition_txt{this, "unlock_condition_txt"};
};
