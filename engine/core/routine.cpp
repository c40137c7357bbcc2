#include "engine/core/routine.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/component.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/routine_scheduler.h"

struct RoutineRun {
  std::string name;
  Target::Handle owner;              // none: a task
  std::coroutine_handle<> root;      // of the routine that was started
  routine_detail::Promise* promise;  // of the same
  Wait* wait = nullptr;              // lives in the suspended coroutine
  std::coroutine_handle<> at;        // the innermost awaited routine, which waits
  uint64_t waitsSince = 0;           // a count of scheduler runs or frames
  bool isExecuting = false;
  bool isStopped = false;
};

namespace {

uint64_t s_endsOfFrame = 0;

}  // namespace

std::string routine_detail::ShortFunctionName(std::string_view name) {
  constexpr std::string_view kUnnamed = "(anonymous namespace)::";
  if (auto unnamed = name.rfind(kUnnamed); unnamed != name.npos) name = name.substr(unnamed + kUnnamed.size());
  name = name.substr(0, name.find('('));
  if (auto scope = name.rfind("::"); scope != name.npos) name = name.substr(scope + 2);
  if (auto space = name.rfind(' '); space != name.npos) name = name.substr(space + 1);
  return std::string(name);
}

void Wait::Suspend(RoutineRun& run, std::coroutine_handle<> routine) {
  run.wait = this;
  run.at = routine;
  run.waitsSince = IsAtEndOfFrame() ? s_endsOfFrame : Time::FrameCount();
}

bool RoutineHandle::IsRunning() const { return m_run && m_run->root && !m_run->isStopped; }
void RoutineHandle::Stop() {
  if (m_run) RoutineScheduler::Stop(*m_run);
}

Seconds::Seconds(double seconds) : m_end(Time::Game() + seconds) {}
bool Seconds::IsOver() { return Time::Game() >= m_end; }
RealSeconds::RealSeconds(double seconds) : m_end(Time::Real() + seconds) {}
bool RealSeconds::IsOver() { return Time::Real() >= m_end; }

Task BeginTask(std::coroutine_handle<> coroutine, routine_detail::Promise& promise) {
  return RoutineScheduler::Get().StartTask(coroutine, promise);
}

// ---- Scheduler ----

RoutineScheduler& RoutineScheduler::Get() {
  static auto* scheduler = new RoutineScheduler;
  return *scheduler;
}

RoutineHandle RoutineScheduler::Start(Component& owner, Routine routine) {
  if (!owner.object->IsActive()) {
    LogWarning("{} on {}: the routine {} can't start, since the object is not active", owner.ClassName(),
               owner.object->Name(), routine.m_promise->name);
    return {};
  }
  auto run = std::make_shared<RoutineRun>();
  run->name = routine.m_promise->name;
  run->owner = owner.GetHandle();
  run->promise = routine.m_promise;
  run->promise->run = run.get();
  run->root = std::exchange(routine.m_coroutine, {});
  m_runs.push_back(run);
  Resume(*run, run->root);
  return RoutineHandle(run);
}

Task RoutineScheduler::StartTask(std::coroutine_handle<> coroutine, routine_detail::Promise& promise) {
  auto run = std::make_shared<RoutineRun>();
  run->name = promise.name;
  run->promise = &promise;
  promise.run = run.get();
  run->root = coroutine;  // it runs to its first wait when this returns
  m_runs.push_back(run);
  return Task(run);
}

void RoutineScheduler::Resume(RoutineRun& run, std::coroutine_handle<> at) {
  run.wait = nullptr;
  run.isExecuting = true;
  at.resume();
  run.isExecuting = false;
  if (run.root.done() || run.isStopped) Finish(run);
}

void RoutineScheduler::Finish(RoutineRun& run) {
  if (run.promise->error) Guarded("routine " + run.name, [&] { std::rethrow_exception(run.promise->error); });
  run.isStopped = true;
  run.wait = nullptr;
  std::exchange(run.root, {}).destroy();
}

void RoutineScheduler::Stop(RoutineRun& run) {
  if (run.isStopped || !run.root) return;
  run.isStopped = true;
  if (!run.isExecuting) Finish(run);  // from inside, it runs on to its next wait
}

void RoutineScheduler::Stop(Component& owner, std::string_view name) {
  for (auto& run : std::vector(m_runs)) {
    if (run->name == name && run->owner.slot == owner.GetHandle().slot && run->owner.IsAlive()) Stop(*run);
  }
}

void RoutineScheduler::StopAll(Component& owner) {
  for (size_t i = 0; i < m_runs.size(); ++i) {
    auto run = m_runs[i];
    if (run->owner.slot == owner.GetHandle().slot && run->owner.IsAlive()) Stop(*run);
  }
}

void RoutineScheduler::Run(bool atEndOfFrame) {
  const uint64_t now = atEndOfFrame ? ++s_endsOfFrame : Time::FrameCount();
  for (size_t i = 0, count = m_runs.size(); i < count; ++i) {
    auto run = m_runs[i];
    if (run->isStopped || run->isExecuting || !run->root) continue;
    if (!run->wait) {  // a task that ended or was stopped in its first stretch
      if (run->root.done()) Finish(*run);
      continue;
    }
    if (run->wait->IsAtEndOfFrame() != atEndOfFrame || run->waitsSince >= now) continue;
    bool isOver = false;
    try {
      isOver = run->wait->IsOver();
    } catch (...) {
      LogCaughtException("routine " + run->name);
      Stop(*run);
    }
    if (isOver) Resume(*run, run->at);
  }
  std::erase_if(m_runs, [](const auto& run) { return run->isStopped && !run->root; });
}
