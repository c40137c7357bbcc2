#pragma once
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <cstdio>
#include <span>
#include <stdexcept>
#include <type_traits>
#include <vector>

/// Does `task(i)` for each i below `count` and returns the results in their order. The game's world is there once in
/// each process, so two processes share the work: as many as a developer can spare beside the compiler. Results are
/// plain values without pointers.
template <class Task>
auto SideBySide(size_t count, const Task& task) {
  using Result = decltype(task(size_t()));
  static_assert(std::is_trivially_copyable_v<Result>);
  constexpr int kProcesses = 2;
  const size_t size = sizeof(std::atomic<size_t>) + alignof(Result) + count * sizeof(Result);
  void* shared = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  if (shared == MAP_FAILED) throw std::runtime_error("there is no memory for the results");
  auto* next = new (shared) std::atomic<size_t>(0);
  void* place = next + 1;
  size_t space = size - sizeof *next;
  const std::span results(static_cast<Result*>(std::align(alignof(Result), count * sizeof(Result), place, space)),
                          count);
  std::fflush(nullptr);  // or each process would write what waits
  std::vector<pid_t> processes;
  for (int i = 0; i < kProcesses; ++i) {
    const pid_t process = fork();
    if (process == 0) {
      try {
        for (size_t own; (own = (*next)++) < count;) results[own] = task(own);
        _exit(0);
      } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        _exit(1);
      }
    }
    if (process > 0) processes.push_back(process);
  }
  bool isDone = !processes.empty();
  for (const pid_t process : processes) {
    int status = 0;
    isDone &= waitpid(process, &status, 0) == process && status == 0;
  }
  const std::vector<Result> copy(results.begin(), results.end());
  munmap(shared, size);
  if (!isDone) throw std::runtime_error("a process has ended before its work was done");
  return copy;
}
