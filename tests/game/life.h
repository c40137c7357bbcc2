#pragma once
#include <gtest/gtest.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <functional>

#include "engine/storage/data_folder.h"

/// One life of the game on the same phone, in a process of its own that may be killed. Answers how it ended; 0 is well.
inline int Live(const std::function<void()>& life) {
  DataFolder();  // is the same for all
  const pid_t process = fork();
  if (process == 0) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);  // at the latest when the test itself ends
    life();
    std::_Exit(testing::Test::HasFailure() ? 1 : 0);
  }
  int status = -1;
  waitpid(process, &status, 0);
  return status;
}

[[noreturn]] inline void Kill() {
  if (testing::Test::HasFailure()) std::_Exit(1);  // or nobody would hear of what failed in this life
  raise(SIGKILL);
  std::abort();
}
