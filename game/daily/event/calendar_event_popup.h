#pragma once
#include "game/daily/event/calendar_event_reference.h"
#include "game/daily/event_popup.h"

/// How the player is told about the calendar event: first what it is, then to choose a day.
NAMED_ENUM(CalendarFTUEStates, STEP1, STEP2)

/// The days of the calendar event: the player sees the objective of the active one, claims rewards, and opens a day
/// early for videos or money. The home screen's button opens it, and it opens there by itself when it has news. While a
/// reward waits it can't be closed.
class CalendarEventPopup final : public EventPopup {
 public:
  CalendarEventPopup() : EventPopup(ePopupType::CALENDAR_EVENT_POPUP) {}

  void ShowScreen(int index, int subIndex) override;
  void UpdateScreen() override;
  void HandleBackKey();

  void Start() override;
  void Enabled() override;
  void LateUpdate() override;
  void Disabled() override;

 private:
  void Bind(CalendarEventReference& layout);
  void OnCloseBtn();
  void OnDayTimerExpired();
  void OnUpdatingObjectiveStatus(bool isSameDay);
  void ShowDays();

  void OnDaySelection(int day);
  void OnClaimBtn();
  void OnWatchAdBtn();
  void OnCurrencyBtn();

  // ---- Tutorial, and the moment of the grand reward ----
  void ShowTutorialStep();
  Routine StartGratification();
  void OnTapToContinue();

  Child<CalendarEventReference> m_objGenericCalReference{this, "generic_layout"};
  Child<CalendarEventReference> m_objSpecialCalReference{this, "special_layout"};
  Ref<CalendarEventReference> references;  // the one in use
  int currentSelDayIndex = 1;
  /// It goes on where the player was when he left it.
  static inline CalendarFTUEStates curCalendarFtueState = CalendarFTUEStates::STEP1;
};
