#pragma once
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "game/rewards/reward_badge.h"

/// The card of a day in `CalendarEventPopup`: its reward, and how far the player is with it. The grand reward has a
/// large one. Days count from 1.
class CalendarDayStateUpdater final : public Component {
 public:
  void UpdateStatus(int day);

  RadioButton& SelectionButton() const { return object->Need<RadioButton>(); }
  /// How much of the reward there is.
  Child<Label> quantityText{this, "quantity"};

  void Update() override;

 private:
  Child<Widget> content{this, "content"};
  Child<RewardBadge> reward{this, "reward"};
  Child<Label> dayText{this, "day"};
  Child<Object> lockedIcon{this, "lock"};
  Child<Object> unlockBadge{this, "unlock_badge"};  // open, but an earlier reward comes first
  Child<Object> unclaimedBadge{this, "unclaimed_badge"};
  Child<Object> claimedBadge{this, "claimed_badge"};
  Child<Label> timer{this, "timer"};  // till the day opens
};
