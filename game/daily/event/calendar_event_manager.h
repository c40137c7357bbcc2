#pragma once
#include <vector>

#include "engine/core/component.h"
#include "engine/core/routine.h"
#include "game/daily/event/calendar_event.h"
#include "game/daily/event/calendar_objective.h"
#include "game/state/save/saved_value.h"

/// Runs the calendar event: a row of days, each with an objective and a reward. Fights, visits, upgrades and videos
/// count for the objective of the active day, wherever the player is. The next day opens at midnight UTC, or earlier
/// for videos or money when he could no longer finish in time. The home screen shows how long the event lasts, and
/// `CalendarEventPopup` the days.
///
/// It outlives the scenes. Main thread only.
class CalendarEventManager final : public Component {
 public:
  static CalendarEventManager& Instance();
  /// Reads the tables as soon as the time is known; once for each start of the game.
  void Initialize();
  /// For a menu that opens, and the home screen: an event that has ended while the game ran gives way to the next one.
  /// If none runs yet, a later menu finds it.
  void BeginNextEvent();

  // ---- The event ----

  /// The first one of the table that ran when it was read, also after its end. Null without one.
  CalendarEvent* SelectedEvent() { return calendarEvents.empty() ? nullptr : calendarEvents.data(); }
  const CalendarEvent* SelectedEvent() const { return calendarEvents.empty() ? nullptr : calendarEvents.data(); }
  /// The player can take part in one.
  bool IsAnyCalendarEventRunning() const;
  bool IsAnyUnclaimedReward() const;
  static inline SavedValue<bool> IsCalendarFTUEShown{"Calendar_FTUE_Shown"};  ///< he has been told how it works

  // ---- Of the selected event, which there must be ----

  /// On which the player works now, or could open early; else the last one that is done. -1: there is none.
  int ActiveCalenderDay() const;
  /// Null when the table lacks it.
  const CalendarObjective* GetObjective(int day) const;
  /// Days left till the end of the event are too few, and one can still be opened early today.
  bool IsSkippable() const;
  bool IsValidTokenChance() const;

  /// Begins the next day when the old one is over; all who show times ask it.
  void CheckDay();
  std::string GetRemainingTimeOfDay();

  // ---- What the player does ----

  /// Gives the reward of a day whose objective is fulfilled. Does nothing, and answers false, for any other day.
  bool ClaimReward(int day);
  /// Opens the active day early for its price, which he must have.
  void BuyUnlock();
  /// He has watched a video to open it.
  void OnWatchAdResult();

  // What may count for the objective.
  void CheckFightObjectives();
  void CheckVisitObjectives(const std::string& section);
  void CheckForUpgradeObjectives(const std::string& currency);
  void CheckForWatchFreeAd();

  // ---- For who shows it ----
  /// The next day has begun.
  Event<> OnDayTimerExpired;
  /// A day was opened early; with true there is only one video less to watch.
  Event<bool> UpdatePopupEvent;

  void Created() override;

 private:
  Routine ReadTables();
  void MarkUnlockNodes();
  bool IsThisNextDay() const;
  const CalendarObjective* ObjectiveInWork();
  void AddProgress(const CalendarObjective& objective, int count);
  void SetObjectiveCompleted();
  bool CanUnlockEarly() const;
  void Unlock(int day, const std::string& unlockedBy);

  bool m_isInitialized = false;
  bool m_isLoginSent = false;  ///< analytics hear of it once for each start of the game
  std::vector<CalendarEvent> calendarEvents;
  std::vector<CalendarObjective> calendarObjectives;
  DateTime m_today;
};
