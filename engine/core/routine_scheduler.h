#pragma once
#include <memory>
#include <string_view>
#include <vector>

#include "engine/core/ref.h"
#include "engine/core/routine.h"

class Component;

/// Keeps the running routines and tasks and resumes each one when its wait is over. Components reach it through
/// `StartRoutine` and its kin.
class RoutineScheduler {
 public:
  static RoutineScheduler& Get();

  RoutineHandle Start(Component& owner, Routine routine);
  Task StartTask(std::coroutine_handle<> coroutine, routine_detail::Promise& promise);
  void Stop(Component& owner, std::string_view name);
  void StopAll(Component& owner);
  static void Stop(RoutineRun& run);
  /// Resumes what is due: before the late updates, and once more at the end of the frame.
  void Run(bool atEndOfFrame);

 private:
  static void Resume(RoutineRun& run, std::coroutine_handle<> at);
  static void Finish(RoutineRun& run);
  std::vector<std::shared_ptr<RoutineRun>> m_runs;
};
