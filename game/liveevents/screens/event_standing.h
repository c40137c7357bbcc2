#pragma once
#include "engine/ui/panel.h"
#include "game/arena/result/mode_standing.h"
#include "game/liveevents/event_result.h"

class LiveEvent;

/// How the player stands in a live event.
class EventStanding final : public ModeStanding {
 public:
  void Show(const LiveEvent& event);
  /// After a fight: what it has changed stands out the first time, and the bar fills from its start.
  void ShowResult(const LiveEvent& event, const EventResult::Outcome& fight, bool isNew);

 private:
  static Numbers NumbersOf(const LiveEvent& event);

  Child<Panel> winstreak_bg{this, "winstreak_bg"};
  Child<Panel> multiplier_bg{this, "multiplier_bg"};
};
