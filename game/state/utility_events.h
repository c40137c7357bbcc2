#pragma once

class DateTime;

/// Times of events, in universal time; "now" is what the time service says.
namespace Utility {

bool IsFutureEvent(DateTime startTime);
bool IsTimeOver(DateTime endTime);
/// From the start on, until just before the end.
bool isEventCurrentlyActive(DateTime startTime, DateTime endTime);

}  // namespace Utility
