#pragma once
#include <cstdint>

#include "engine/core/date_time.h"
#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/shared_user.h"

namespace Fenwright {

enum class TimerType { TIMER_UNKNOWN, TIMER_ONE_SHOT, TIMER_PERIODIC };

/// The backend's clock, from which the facade makes the game's time, and the timers that it keeps for players.
struct Timer {
  SharedUser owner;
  std::string timer_id;
  int64_t timestamp = 0;  ///< when it fires, in seconds since 1970, by this device's clock
  TimerType type = TimerType::TIMER_ONE_SHOT;

  static void GetCurrentTime(const std::string& TAG);
  /// The interval is in seconds.
  static void AddTimer(const SharedUser& owner, int64_t interval, TimerType type, const std::string& TAG);
  void Cancel(const std::string& TAG) const;

  // Universal time; fractions of a second are cut off.
  static DateTime ConvertToDateTime(double seconds) { return DateTime::FromUnixSeconds(seconds); }
  static int64_t ConvertToUnixTime(DateTime time) { return static_cast<int64_t>(time.UnixSeconds()); }
};

namespace Events {
struct Timer {
  /// Seconds since 1970, and the same as universal time.
  static inline HubEvent<int64_t, DateTime> OnCurrentTimeRequestSuccess{"OnCurrentTimeRequestSuccess"};
  static inline HubEvent<FNException> OnCurrentTimeRequestFailed{"OnCurrentTimeRequestFailed"};
  static inline HubEvent<Fenwright::Timer> OnTimerAddSuccess{"OnTimerAddSuccess"};
  static inline HubEvent<FNException> OnTimerAddFailed{"OnTimerAddFailed"};
  static inline HubEvent<Fenwright::Timer> OnTimerCancelSuccess{"OnTimerCancelSuccess"};
  static inline HubEvent<FNException> OnTimerCancelFailed{"OnTimerCancelFailed"};
};
}  // namespace Events

}  // namespace Fenwright
