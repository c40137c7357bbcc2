/*
 * Polls a download every half second until it is over or the time is up, then answers through the
 * callback.
 */
#include "game/utils/qv_www_requester.h"

#include "engine/core/log.h"

Routine QVWWWRequester::wwwRequestWithTimeout(HttpCall www, int timeout, OnWWWRequestComplete callback) {
  // Counts its own waits, not the clock. A timeout of 1 allows waits at 0, 0.5 and 1, so three at
  // most.
  for (double elapsed = 0; elapsed <= timeout && !www.IsOver(); elapsed += 0.5) co_await Seconds(0.5);
  // A call that is still running is not awaited or aborted here; an empty response takes its
  // place.
  const HttpResponse answer = www.IsOver() ? co_await www : HttpResponse();
  if (!answer.error.empty()) LogError("QVPlugins: {}", answer.error);
  if (callback) callback(answer.IsSuccess() ? std::optional(answer.body) : std::nullopt);
}
