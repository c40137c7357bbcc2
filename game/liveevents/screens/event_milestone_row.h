#pragma once
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"

class LiveEvent;
struct MileStoneData;

/// A milestone of a live event with its rewards, in the popup about them: how far it is, or that it was reached.
class EventMilestoneRow final : public Component {
 public:
  /// It counts from 1. The next one to reach stands out.
  void Show(const LiveEvent& event, const MileStoneData& milestone, int number, bool isNext);

 private:
  void ShowRewards(const MileStoneData& milestone);

  Child<Label> milestone_no_text{this, "milestone_no_text"};
  Child<ProgressBar> progress_bar{this, "progress_bar"};
  Child<Label> progress_text{this, "progress_text"};
  Child<Object> complete_tick{this, "complete_tick"};
  Child<Object> bg_selection{this, "bg_selection"};
};
