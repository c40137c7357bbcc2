#include "engine/core/workers.h"

#include <condition_variable>
#include <list>
#include <mutex>

#include "engine/core/log.h"

namespace {

struct Worker {
  std::atomic<bool> isOver = false;
  std::jthread thread;  // destroyed first: that waits for the work
};

class Workers {
 public:
  static Workers& Get() {
    static Workers workers;
    return workers;
  }
  ~Workers() { End(); }

  void Run(std::function<void(const std::stop_token&)> work) {
    std::lock_guard lock(m_mutex);
    m_workers.remove_if([](const Worker& worker) { return worker.isOver.load(); });
    Worker& worker = m_workers.emplace_back();
    worker.thread = std::jthread([&worker, work = std::move(work)](const std::stop_token& stop) mutable {
      Guarded("worker", [&] { work(stop); });
      work = {};
      worker.isOver = true;
    });
  }

  void End() {
    std::list<Worker> ending;
    {
      std::lock_guard lock(m_mutex);
      ending.swap(m_workers);
    }
    for (Worker& worker : ending) worker.thread.request_stop();
  }

 private:
  std::mutex m_mutex;
  std::list<Worker> m_workers;
};

}  // namespace

void RunOnWorker(std::function<void(const std::stop_token&)> work) { Workers::Get().Run(std::move(work)); }
void EndWorkers() { Workers::Get().End(); }

bool SleepUntilStopped(std::chrono::milliseconds time, const std::stop_token& stop) {
  std::mutex mutex;
  std::unique_lock lock(mutex);
  std::condition_variable_any stopped;
  stopped.wait_for(lock, stop, time, [] { return false; });
  return !stop.stop_requested();
}
