#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>

#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"

namespace {

using namespace std::chrono_literals;

// Few at a time: writers live on while they wait for their end, and too many of them would delay it further.
constexpr int kStores = 20;
constexpr int kRounds = 10;
constexpr auto kLongEnough = 60s;  ///< then a machine that is too busy for all rounds begins no further one

/// Between two changes. So a loss of time shows as a number of changes, also on a busy machine, where both the changes
/// and their way to the disk take longer.
constexpr auto kPause = 10ms;
constexpr int kChangesInASecond = 1s / kPause;

/// Two values that always change together, until somebody ends the process. `last` outlives it.
[[noreturn]] void WriteForEver(const std::filesystem::path& file, std::atomic<int>& last) {
  prctl(PR_SET_PDEATHSIG, SIGKILL);  // at the latest when the test itself ends
  Preferences preferences(file);
  for (int i = preferences.GetInt("number") + 1;; ++i) {
    last = i;
    Preferences::Hold hold(preferences);
    preferences.SetInt("number", i);
    std::this_thread::sleep_for(kPause);
    preferences.SetString("text", std::string(1000, 'x') + std::to_string(i));
  }
}

TEST(Preferences, TwoHundredKillsLoseAtMostTheLastSecond) {
  void* shared =
      mmap(nullptr, sizeof(std::atomic<int>) * kStores, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  ASSERT_NE(shared, MAP_FAILED);
  auto* last = static_cast<std::atomic<int>*>(shared);
  auto file = [folder = DataFolder()](int store) { return folder / std::to_string(store) / "preferences.db"; };
  std::mt19937 random(1);
  int kills = 0;
  int mostLost = 0;

  auto start = std::chrono::steady_clock::now();
  for (int round = 0; round < kRounds && std::chrono::steady_clock::now() - start < kLongEnough; ++round) {
    std::multimap<std::chrono::steady_clock::time_point, std::pair<int, pid_t>> ends;
    for (int store = 0; store < kStores; ++store) {
      last[store] = 0;
      pid_t process = fork();
      ASSERT_NE(process, -1);
      if (process == 0) WriteForEver(file(store), last[store]);
      auto life = std::uniform_int_distribution(0, 1200)(random) * 1ms;
      ends.emplace(std::chrono::steady_clock::now() + life, std::pair(store, process));
    }
    for (const auto& [time, victim] : ends) {
      auto [store, process] = victim;
      std::this_thread::sleep_until(time);
      kill(process, SIGKILL);
      int status = 0;
      waitpid(process, &status, 0);
      EXPECT_TRUE(WIFSIGNALED(status));
      ++kills;

      Preferences preferences(file(store));
      int number = preferences.GetInt("number");
      if (number > 0) {
        EXPECT_EQ(preferences.GetString("text"), std::string(1000, 'x') + std::to_string(number));
      }
      mostLost = std::max(mostLost, last[store] - number);
    }
  }
  EXPECT_LE(mostLost, kChangesInASecond);
  RecordProperty("kills", kills);
  RecordProperty("most_changes_lost", mostLost);
  munmap(shared, sizeof(std::atomic<int>) * kStores);
}

}  // namespace
