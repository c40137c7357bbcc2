/*
 * Asks the backend for its time and has it add or cancel timers, each result going out through
 * `Events::Timer`. A timer is described before its request is sent and gets its id from the reply;
 * `Cancel` needs that id.
 */
#include "game/backend/timer.h"

#include "game/backend/framework/base_request.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

using Hub = Events::Timer;

void Timer::GetCurrentTime(const std::string& TAG) {
  BaseRequest("timer/current_time", {}, TAG)
      .Execute(Hub::OnCurrentTimeRequestSuccess, Hub::OnCurrentTimeRequestFailed, [](const Reply& reply) {
        const int64_t timestamp = reply["timestamp"].Int();
        return std::tuple(timestamp, ConvertToDateTime(static_cast<double>(timestamp)));
      });
}

void Timer::AddTimer(const SharedUser& owner, int64_t interval, TimerType type, const std::string& TAG) {
  BaseRequest request("timer/{0}/{1}/add", {owner->mode, owner->id}, TAG);
  // TIMER_UNKNOWN sends neither field. The owner must not be null.
  if (type == TimerType::TIMER_ONE_SHOT) request.AddField("timeout", std::to_string(interval));
  if (type == TimerType::TIMER_PERIODIC) request.AddField("period", std::to_string(interval));
  // The time is reckoned here, not read from the reply: at 1000 an interval of 60 gives 1060.
  const Timer timer{.owner = owner, .timestamp = ConvertToUnixTime(DateTime::UtcNow()) + interval, .type = type};
  request.Execute(Hub::OnTimerAddSuccess, Hub::OnTimerAddFailed, [timer](const Reply& reply) {
    Timer added = timer;
    added.timer_id = reply["timer_id"].Text();
    return added;
  });
}

void Timer::Cancel(const std::string& TAG) const {
  BaseRequest("timer/{0}/cancel", {timer_id}, TAG)
      .Execute(Hub::OnTimerCancelSuccess, Hub::OnTimerCancelFailed, [timer = *this](const Reply&) { return timer; });
}

}  // namespace Fenwright
