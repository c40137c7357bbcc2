#pragma once
#include "engine/ui/label.h"
#include "game/state/purse/reward_box.h"

/// What a league pays for a place or for the points of a day: up to three rewards with their names. Its layouts are
/// menuprefabs/LiveEvents/pvp_rank_rewards_container and pvp_daily_rewards_container.
class LeagueRewardRow final : public Component {
 public:
  void Show(const std::string& title, const std::vector<RewardItem>& rewards);
  /// The player has the points for it.
  void MarkAsReached();
  /// It is the one that the player would get.
  void MarkAsOwn();

 private:
  Object& PlaceOf(size_t reward) const;

  Child<Label> heading{this, "heading"};
};
