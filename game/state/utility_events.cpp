#include "game/state/utility_events.h"

#include "game/state/clock/server_timer.h"

bool Utility::IsFutureEvent(DateTime startTime) {
  return startTime > ServerTimer::Instance()->GetEpochCurrentDateTime();
}

bool Utility::IsTimeOver(DateTime endTime) { return endTime <= ServerTimer::Instance()->GetEpochCurrentDateTime(); }

bool Utility::isEventCurrentlyActive(DateTime startTime, DateTime endTime) {
  return !IsFutureEvent(startTime) && !IsTimeOver(endTime);
}
