#pragma once
#include "engine/ui/label.h"
#include "game/pvp/screens/league_reward_page.h"

/// The milestones of a league with their rewards, how far the player is from them, and what his wins in a row make of
/// his points.
class MilestoneRewardPage final : public LeagueRewardPage {
 private:
  void ShowAround(const LeagueView& view) override;
  void Fill(const LeagueView& view) override;

  Child<Object> footer_bg{this, "footer_bg"};
  Child<Label> winsteak_value{this, "winsteak_value"};
  Child<Label> multiplier_value{this, "multiplier_value"};
  Child<Label> milestonepoints_value{this, "milestonepoints_value"};
};
