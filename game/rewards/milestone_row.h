#pragma once
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"
#include "game/state/purse/reward_box.h"

/// A milestone with its rewards, in the popups about what live events and leagues pay: how far it is, or that it was
/// reached. `<milestonerow>` (content/ui/rewards.xml) is its look.
class MilestoneRow final : public Component {
 public:
  /// Reached with a progress of 1. The next one to reach stands out.
  void Show(const std::string& title, float progress, bool isNext, const std::vector<RewardItem>& rewards);

 private:
  Child<Label> milestone_no_text{this, "milestone_no_text"};
  Child<ProgressBar> progress_bar{this, "progress_bar"};
  Child<Label> progress_text{this, "progress_text"};
  Child<Object> complete_tick{this, "complete_tick"};
  Child<Object> bg_selection{this, "bg_selection"};
};
