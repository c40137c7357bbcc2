/*
 * Keeps put-off calls in one unsorted list. Add stamps each with its due moment in game time and
 * the current frame. Run drops those whose owner is gone, then takes out the earliest due call
 * again and again until none is left.
 */
#include "engine/core/delayed_calls.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/component.h"
#include "engine/core/log.h"

DelayedCalls& DelayedCalls::Get() {
  static auto* calls = new DelayedCalls;
  return *calls;
}

void DelayedCalls::Add(Call call) {
  const double time = Time::Game() + std::max(call.seconds, 0.0);
  m_waiting.push_back({std::move(call), time, Time::FrameCount()});
}

bool DelayedCalls::IsWaiting(const Component& owner, std::string_view name) const {
  return std::any_of(m_waiting.begin(), m_waiting.end(),
                     [&](const Waiting& call) { return call.owner.Get() == &owner && call.name == name; });
}

void DelayedCalls::Cancel(const Component& owner, std::string_view name) {
  std::erase_if(m_waiting, [&](const Waiting& call) { return call.owner.Get() == &owner && call.name == name; });
}

void DelayedCalls::CancelAll(const Component& owner) {
  std::erase_if(m_waiting, [&](const Waiting& call) { return call.owner.Get() == &owner; });
}

void DelayedCalls::Run() {
  std::erase_if(m_waiting, [](const Waiting& call) { return !call.owner; });
  for (;;) {
    // One at a time, since each call may add and cancel others.
    auto next = m_waiting.end();
    for (auto call = m_waiting.begin(); call != m_waiting.end(); ++call) {
      // Calls added during this run carry the current frame, so they wait for a later one and the
      // loop can end.
      const bool isDue = call->frame < Time::FrameCount() && call->time <= Time::Game();
      if (isDue && (next == m_waiting.end() || call->time < next->time)) next = call;
    }
    if (next == m_waiting.end()) return;
    Waiting call = *next;
    m_waiting.erase(next);
    if (call.period > 0) {
      // Queued before it runs, so the call can cancel its own repetition. The next moment counts
      // from the due one, not from now, so delays don't add up.
      Waiting again = call;
      again.time += again.period;
      again.frame = Time::FrameCount();
      m_waiting.push_back(std::move(again));
    }
    Guarded(call.name, call.call);
  }
}
