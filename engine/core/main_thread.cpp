/*
 * Collects actions from several threads under a lock and runs them in one batch per
 * RunQueuedActions call.
 */
#include "engine/core/main_thread.h"

#include <mutex>
#include <vector>

#include "engine/core/log.h"

namespace {

struct Queue {
  std::mutex mutex;
  std::vector<std::function<void()>> actions;
};

Queue& TheQueue() {
  static auto* queue = new Queue;  // worker threads may outlive static objects
  return *queue;
}

}  // namespace

void QueueOnMainThread(std::function<void()> action) {
  std::lock_guard lock(TheQueue().mutex);
  TheQueue().actions.push_back(std::move(action));
}

void RunQueuedActions() {
  std::vector<std::function<void()>> actions;
  {
    std::lock_guard lock(TheQueue().mutex);
    // Taken out first, so the lock is free while the actions run and they can queue more.
    actions.swap(TheQueue().actions);
  }
  for (auto& action : actions) Guarded("queued action", action);
}
