#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "game/daily/event/calendar_day_state_updater.h"
#include "game/menu/widgets/spark_burst.h"

class CalendarEvent;

/// One of the two arrangements of `CalendarEventPopup`, for generic and for special events: its widgets, and how they
/// show the event. What the buttons do is up to the popup. Days count from 1.
class CalendarEventReference final : public Component {
 public:
  void ShowPictures(const CalendarEvent& event);
  /// Makes the cards anew. `choose` gets the day of the one that the player taps.
  void CreateCalenderList(int chosenDay, const std::function<void(int day)>& choose);
  /// In the panel and on the large card of the grand reward. Without such a day it is the first one.
  void ShowDay(int day);
  void ShowTimes();
  void ShowInfoSection(bool isShown);

  /// Dims all but these parts; without any, nothing.
  void Spotlight(std::vector<Ref<Object>> parts);
  /// The text of that key in the place of the objective. Null: the objective.
  void ShowMessage(const char* text, bool isTapAwaited = false);
  /// The layers of a special event follow the pointer while nothing lies in front.
  void SetParallax(bool isOn);

  Child<Button> closeBtn{this, "close_btn"}, infoBtn{this, "info_btn"}, infoCloseBtn{this, "info_close_btn"};
  Child<Button> claimBtn{this, "claim_btn"}, watchAdBtn{this, "watch_ad_btn"}, currencyBtn{this, "currency_btn"};
  Child<Button> messageBtn{this, "message_section"};
  Child<Button> overlay{this, "overlay"};  ///< between the dimmed parts and the others
  Child<Object> title{this, "event_title"}, objectivePanel{this, "objective_panel"};
  Child<Object> objective{this, "objective"};
  Child<ScrollList> dayList{this, "day_list"};
  Child<CalendarDayStateUpdater> grandReward{this, "grand_reward"};
  Child<SparkBurst> grandEffect{this, "grand_effect"};

 private:
  void ShowObjective(int day);
  void ShowEarlyUnlock(int day);

  Child<Image> background{this, "background"}, grandPicture{this, "grand_picture"};
  Child<Label> eventTimer{this, "event_timer"};
  Child<Object> infoSection{this, "info_section"};
  Child<Label> infoText{this, "info_text"};
  Child<Object> taskSection{this, "task_section"};
  Child<Toggle> claimStatus{this, "claim_status"};  // the objective is fulfilled
  Child<Label> objectiveText{this, "objective_text"}, countText{this, "count_text"}, claimText{this, "claim_btn_text"};
  Child<Object> earlyUnlock{this, "early_unlock"};
  Child<Label> tokenCount{this, "token_count"}, watchAdText{this, "watch_ad_text"}, priceText{this, "price_text"};
  Child<Label> message{this, "message"};
  Child<Object> tapToContinue{this, "tap_to_continue"};
  std::vector<Ref<Object>> m_lit;
};
