#pragma once
#include "engine/ui/label.h"
#include "game/pvp/screens/league_reward_page.h"

/// What a league pays at its end for each place or share of the players; the player's own one stands out.
class RankRewardPage final : public LeagueRewardPage {
 private:
  void ShowAround(const LeagueView& view) override;
  void Fill(const LeagueView& view) override;

  Child<Label> rank_reward_msg{this, "rank_reward_msg"};
};
