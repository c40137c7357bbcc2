#pragma once
#include <functional>
#include <mutex>
#include <optional>

#include "engine/app/device_clock.h"
#include "engine/core/routine.h"

class ResponseHeader;

namespace QVPlugins::Internet {

/// A clock that the player can't set: the last time that a server told, and a stopwatch that runs since then. Until a
/// server has answered it shows the device's own time. All times are universal, in milliseconds since 1970. The game
/// asks the one `QVTimer`; the inbox has another. Any thread may ask and set it. It must live as long as the program.
class Timer {
 public:
  Timer() = default;
  Timer(const Timer&) = delete;
  Timer& operator=(const Timer&) = delete;

  /// A stopwatch runs.
  bool IsInitialized() const;
  /// A server has told the time since the start of the program.
  bool IsTimerReady() const;
  int64_t CurrentMilliSeconds() const;
  int64_t CurrentTimeInSeconds() const { return CurrentMilliSeconds() / 1000; }
  DateTime CurrentDateTime() const;
  /// What the connectivity monitor got in its last round: 0 without a connection.
  static int64_t CurrentRealTimeInMillis();

  void StartStopwatch(int64_t serverTimeInMillis);
  void StopStopwatch();
  /// Whether a server's time is one, and more than ten seconds away from this clock's.
  bool ShouldUpdate(int64_t currentMillisFromServer) const;
  void SetServerTimeInMillis(int64_t timeInMillis, bool shouldForceUpdate);
  /// By the date in an answer of any server.
  void SetServerTimeFromServerResponse(const ResponseHeader& response);
  /// Asks the time servers, `retryCount` times for up to `timeoutInSec` seconds. The callback gets the time, or 0, on
  /// the main thread.
  void RefreshCurrentTimeFromServer(std::function<void(int64_t)> callback, int retryCount, int timeoutInSec);

 private:
  Routine AskForTime(std::function<void(int64_t)> callback, int retryCount, int timeoutInSec);
  int64_t Now() const;

  mutable std::mutex m_mutex;
  std::optional<Stopwatch> m_stopwatch;
  int64_t m_initialServerTime = 0;
};

}  // namespace QVPlugins::Internet
