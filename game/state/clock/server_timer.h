#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "engine/app/device_clock.h"
#include "engine/core/component.h"
#include "engine/core/event.h"
#include "game/state/clock/timer_data.h"

struct HttpResponse;

/// The clock by which offers, events and repairs run, so that nobody gains from changing the clock of the phone: the
/// time of the time service's last answer, and what a stopwatch has measured since. It asks at the start, when the
/// service's timer has run out, and when the internet comes back. Before the first answer, or failure, it stands in
/// January 1970.
class ServerTimer : public Component {
 public:
  /// Made on first use; it outlives all scenes.
  static ServerTimer* Instance();
  static void Init() { Instance(); }

  /// Asks the time service, unless an answer is on its way. The events below tell how it went.
  void GetCurrentTimerDetails();

  /// The service has answered, or the device's time stands in for it.
  bool IsInitialized() const { return currentTimer.CurrentDateTimeGMTInSec() != -1; }
  /// The service has: the date below and its seconds count.
  bool IsDateKnown() const { return currentTimer.CurrentDateTime() != -1; }
  /// Seconds since 1970, universal time.
  int64_t GetEpochCurrentTime() const;
  DateTime GetEpochCurrentDateTime() const;
  /// Seconds since 2000, by the clock below.
  int64_t GetCurretTimeInSeconds() const;
  /// The service's own date.
  DateTime CurrentDateTime() const;

  static DateTime ConvertFromUnixTimestamp(double seconds) { return DateTime::FromUnixSeconds(seconds); }
  static int64_t ConvertToUnixTimestamp(DateTime dateTime);

  // ---- The timer that runs at the service ----
  const TimerData& CurrentTimer() const { return currentTimer; }
  int64_t CurrentTimerId() const { return currentTimerId; }
  double TimeRemaining() const { return timeRemaining; }  // milliseconds
  /// "02:05:09"
  const std::string& TimeReminingStr() const { return remainingTimeStr; }
  /// The last question failed.
  bool IsErrorOccured() const { return bError; }

  /// The service has another timer than before; the number is that of the old one.
  static inline Event<int64_t, const TimerData&> OnTimerExpiredEvent;
  /// The same timer as before, or the first one.
  static inline Event<const TimerData&> OnTimerUpdateEvent;
  /// The number of the current timer, and what went wrong.
  static inline Event<int64_t, std::string> OnTimerErrorEvent;
  /// The timer has run out, or the service is about to be asked.
  static inline Event<int64_t> OnTimeRemainingCheckEvent;

  /// Asks the server for trials.
  bool bTestingMode = false;

  void Created() override;
  void Enabled() override;
  void LateUpdate() override;
  void Disabled() override;

 private:
  static constexpr int latency = 5000;  // milliseconds that an answer may be late

  void OnInternetConnectivityStatusChange(bool isConnected);
  void OnResponse(const HttpResponse& response);
  void OnFailure(const std::string& error);
  void OnTimer(const std::string& json);
  void AskAgain(double seconds);

  TimerData currentTimer;
  int64_t currentTimerId = -1;
  double timeRemaining = -1;
  std::string remainingTimeStr;
  double prevTimeStamp = -1;  // of the last step of the countdown, by the device's uptime
  double dt = 0;              // since the text was made
  bool bError = false;
  bool bIsBusy = false;
  bool bIsTimeRemainingZero = false;
  Stopwatch m_stopwatch;  // since the time was told
};
