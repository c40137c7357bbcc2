#pragma once
#include "engine/ui/label.h"
#include "game/pvp/screens/league_reward_page.h"

/// What a league pays for the points of a day, how many the player has today, and what became of yesterday's.
class DailyRewardPage final : public LeagueRewardPage {
 public:
  void LateUpdate() override;

 private:
  void ShowAround(const LeagueView& view) override;
  void Fill(const LeagueView& view) override;

  PvPData::League m_league;
  Child<Object> running_league_header{this, "running_league_header"};
  Child<Label> league_score{this, "league_score"};
  Child<Label> countdown_timer{this, "countdown_timer"};
  Child<Label> bottom_reward_msg{this, "bottom_reward_msg"};
};
