#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/core/date_time.h"

/// One answer of the time service: what time it is, and the timer that runs there. `ServerTimer` keeps the last one.
/// -1 stands for what the service did not send.
class TimerData {
 public:
  /// Takes over what the JSON text {"timerData": {...}} holds; everything else stays as it was.
  void ParseData(std::string_view json);

  int64_t TimerId() const { return timerId; }
  int64_t TimeRemaining() const { return timeRemaining; }  // milliseconds
  int64_t TimeInterval() const { return interval; }
  // Milliseconds since 1970, universal time.
  int64_t StartDateTime() const { return startDateTime; }
  int64_t EndDateTime() const { return endDateTime; }
  int64_t CurrentDateTime() const { return currentDateTime; }
  void SetCurrentDateTime(int64_t milliseconds) { currentDateTime = milliseconds; }
  /// The same time in seconds.
  int64_t CurrentDateTimeGMTInSec() const { return currentDateTimeGMTInSec; }
  void SetCurrentDateTimeGMTInSec(int64_t seconds) { currentDateTimeGMTInSec = seconds; }

  DateTime dCurrentDateTime() const { return FromUnixTime(static_cast<double>(currentDateTime)); }
  // For logs; empty for -1.
  std::string StartDateTimeString() const;
  std::string EndDateTimeString() const;
  std::string CurrentDateTimeString() const;
  std::string ToString() const;

  static DateTime FromUnixTime(double milliseconds);
  /// A date and time as the game's tables write them.
  static DateTime ToUnixTime(const std::string& date);

 private:
  int64_t timerId = -1;
  int64_t timeRemaining = -1;
  int64_t interval = -1;
  int64_t startDateTime = -1;
  int64_t endDateTime = -1;
  int64_t currentDateTime = -1;
  int64_t currentDateTimeGMTInSec = -1;
  std::string timezone;
};
