#pragma once
#include <memory>

#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/liveevents/screens/event_timer.h"

class LiveEvent;

/// An event in the list of the selection screen: its picture and timer, how far the player has come in it, and what
/// keeps him out.
class LiveEventCard final : public Component {
 public:
  void SetEvent(std::shared_ptr<LiveEvent> event);
  const std::shared_ptr<LiveEvent>& Event() const { return m_event; }

  // ---- What the screen does when they are tapped ----
  Child<Button> event_btn{this, "event_btn"};
  Child<Button> view_rewards_btn{this, "view_rewards_btn"};

 private:
  void ShowLock();

  std::shared_ptr<LiveEvent> m_event;
  Child<Image> picture{this, "picture"};
  Child<EventTimer> header{this, "header"};
  Child<Label> name_text{this, "name_text"};
  Child<Label> win_streak_count{this, "win_streak_count"};
  Child<Label> total_event_points{this, "total_event_points"};
  Child<Label> next_milestone_score{this, "next_milestone_score"};
  Child<Object> lock_section{this, "lock_section"};  // over the card's button, so that it takes the taps
  Child<Label> unlock_condition_txt{this, "unlock_condition_txt"};
};
