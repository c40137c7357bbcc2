#pragma once
#include <algorithm>
#include <functional>
#include <optional>
#include <ranges>

#include "game/state/purse/reward_box.h"

/// What a mode pays for the milestones that the player's score has passed on its way from `before` to `now`: one new
/// box with the rewards of all of them, in their order. Nothing when there was none on the way. `points` and `box` are
/// members of the mode's milestones, or functions of them.
template <std::ranges::input_range Milestones, class Points, class Box, class Score>
std::optional<RewardBox> BoxOfPassedMilestones(const Milestones& milestones, Points points, Box box, Score before,
                                               Score now) {
  std::optional<RewardBox> all;
  for (const auto& milestone : milestones) {
    if (std::invoke(points, milestone) <= before || std::invoke(points, milestone) > now) continue;
    const RewardBox& passed = std::invoke(box, milestone);
    if (!all) all.emplace();
    all->m_boxID = passed.m_boxID;  // of the highest one
    all->m_boxType = passed.m_boxType;
    std::ranges::copy(passed.m_rewardItems, std::back_inserter(all->m_rewardItems));
  }
  return all;
}
