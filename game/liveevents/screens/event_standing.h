#pragma once
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "game/liveevents/event_result.h"

class LiveEvent;

/// How the player stands in a live event, at the top of the screens before and after its fights: the way to the next
/// milestone, his wins in a row, and what they make of his points.
class EventStanding final : public Component {
 public:
  void Show(const LiveEvent& event);
  /// After a fight: what it has changed stands out the first time, and the bar fills from its start.
  void ShowResult(const LiveEvent& event, const EventResult::Outcome& fight, bool isNew);

 private:
  Child<Object> milestone_bar{this, "milestone_bar"};
  Child<ProgressBar> milestone_fill{this, "milestone_fill"};
  Child<Label> milestone_percent{this, "milestone_percent"};
  Child<Label> milestone_name{this, "milestone_name"};
  Child<Label> winstreak_value{this, "winstreak_value"};
  Child<Panel> winstreak_bg{this, "winstreak_bg"};
  Child<Label> multiplier_value{this, "multiplier_value"};
  Child<Panel> multiplier_bg{this, "multiplier_bg"};
  Child<Label> score_value{this, "score_value"};
};
