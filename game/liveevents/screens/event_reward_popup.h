#pragma once
#include <memory>

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/liveevents/screens/event_timer.h"
#include "game/menu/popup_message_screen.h"

class LiveEvent;

/// What a live event pays: all its milestones with their rewards, how far the player is from them, and those of the
/// last one in large. The selection screen opens it with the button on an event's card.
class EventRewardPopup final : public PopupMessageScreen {
 public:
  /// For the next showing.
  void ParseMilestoneRewards(std::shared_ptr<const LiveEvent> event) { m_liveEvent = std::move(event); }

  void ShowPopUp();
  void HideScreen() { object->SetActive(false); }

  void Start() override;

 private:
  void DisplayPopupType();
  void PopulateRewardsScrollList();
  void PopulateTopRewardsScrollList();

  std::shared_ptr<const LiveEvent> m_liveEvent;
  Child<ScrollList> m_scrollList{this, "Scrollist"};
  Child<ScrollList> m_topRewardScrollList{this, "TopRewardScrollist"};
  Child<Button> m_CloseBtn{this, "popup_close_btn"};
  Child<Label> winsteak_value{this, "winsteak_value"};
  Child<Label> multiplier_value{this, "multiplier_value"};
  Child<Label> milestonepoints_value{this, "milestonepoints_value"};
  Child<Label> event_name{this, "event_name"};
  Child<EventTimer> header2_bg{this, "header2_bg"};
};
