#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/liveevents/screens/event_robot_card.h"
#include "game/liveevents/screens/event_standing.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"

/// The result of a fight in a live event, which `EventResult` has settled in the arena: who has won, the points that it
/// has brought, and how the player stands now. He goes on to the next fight or to another difficulty.
class EventResultScreen final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  /// To the next fight.
  void HandleBackKey();

  void Start() override;
  void LateUpdate() override;

 private:
  /// What comes only once after a fight.
  void Celebrate();
  void CallbackNextBtnClicked();
  void CallbackEventSelectBtnClicked();

  Child<EventStanding> event_info{this, "event_info"};
  Child<Label> result_bg{this, "result_bg"};
  Child<Object> winsteak_reset_bg{this, "winsteak_reset_bg"};
  Child<EventRobotCard> player{this, "player"};
  Child<EventRobotCard> opponent{this, "robot_info"};
  Child<Label> score{this, "score"};
  Child<Button> event_sel_btn{this, "event_sel_btn"};
  Child<Button> next_btn{this, "next_btn"};
};
