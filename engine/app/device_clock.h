#pragma once
#include "engine/core/date_time.h"

/// The time of day, as the device tells it. Any thread may ask. With `--speed` and in tests the clocks run with the
/// frames of the game instead of the wall clock.
namespace DeviceClock {

/// Local time. The player can change it at will.
DateTime Now();
DateTime UtcNow();

/// Universal time, but changes of the device's clock don't move it: timers of the game that must not be cheated run by
/// it. It also holds over restarts of the program. Over a restart of the device it can only refuse to run backwards.
DateTime TrustedUtcNow();
/// Keeps the trusted time for the next start. For the main loop.
void SaveTrusted();

/// Seconds since the device was started, also those in which it slept.
double Uptime();

/// With false the clocks run with the wall clock. For the main loop, before anybody asks.
void FollowFrames(bool follow);

// ---- For tests ----
/// It is this local time now, on both clocks.
void Set(DateTime local);
/// The player changes the device's clock.
void SetByPlayer(DateTime local);

}  // namespace DeviceClock

/// Measures time whatever happens to the device's clock, and goes on while the device sleeps.
class Stopwatch {
 public:
  void Restart() { m_start = DeviceClock::Uptime(); }
  double Seconds() const { return DeviceClock::Uptime() - m_start; }

 private:
  double m_start = DeviceClock::Uptime();
};
