#pragma once
#include "engine/ui/label.h"
#include "game/pvp/league_board.h"
#include "game/pvp/screens/league_reward_page.h"

/// The ranking of a league, with the player's own place below it. It opens to him with his first milestones; of a
/// league that is over only his place is left.
class LeaderboardPage final : public LeagueRewardPage {
 private:
  void ShowAround(const LeagueView& view) override;
  void Fill(const LeagueView& view) override;
  void AddPlayer(const LeagueBoard::Row& row, const std::string& ground, bool hasMedal = false);
  void ShowOwnPlace(const LeagueView& view, const LeagueBoard& board);

  Child<Object> lb_locked_section{this, "lb_locked_section"};
  Child<Object> lb_unlocked_section{this, "lb_unlocked_section"};
  Child<Label> lb_locked_condition{this, "lb_locked_condition"};
  Child<Object> ranking{this, "ranking"};  // the list and what stands over it
  // The player's own place.
  Child<Label> user_name_heading{this, "user_name_heading"};
  Child<Label> current_pos_val{this, "current_pos_val"};
  Child<Label> rank_val{this, "rank_val"};
  Child<Label> score_val{this, "score_val"};
};
