#include "game/daily/timed_event.h"

#include "game/state/clock/server_timer.h"
#include "game/state/globals.h"
#include "game/state/labels/utility_text.h"
#include "game/state/utility_events.h"

static DateTime ReadTime(std::string text) {
  std::ranges::replace(text, '-', '/');
  std::ranges::replace(text, '|', ' ');
  if (const auto time = DateTime::Parse(text)) return *time;
  throw std::runtime_error("\"" + text + "\" is no time");
}

TimedEvent::TimedEvent(const TableLine& line, size_t columnOfStart, size_t columnOfTable)
    : eventId(line.Text(0)),
      table(line.Has(columnOfTable) ? line.Text(columnOfTable) : eventId),
      eventType(line.Enum<TimedEventType>(1)),
      startTime(ReadTime(line.Text(columnOfStart))),
      endTime(ReadTime(line.Text(columnOfStart + 1))) {}

bool TimedEvent::IsEventActive() const { return Utility::isEventCurrentlyActive(startTime, endTime); }
bool TimedEvent::GivesWay() const { return !IsEventActive() && !Globals::isCustomPopUpActive; }

std::string TimedEvent::GetRemainingTime() const {
  const TimeSpan left = endTime - ServerTimer::Instance()->GetEpochCurrentDateTime();
  return Utility::GetTimeRemainingText(std::max(left.TotalSeconds(), 0.0));
}
