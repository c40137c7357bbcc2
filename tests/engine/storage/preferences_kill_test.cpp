#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>

#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"

namespace {

using Clock = std::chrono::steady_clock;

constexpr int kStores = 100;
constexpr int kRounds = 2;
constexpr int kMostChanges = 20'000;

/// When the writing process made its n-th change; it outlives that process.
struct Diary {
  std::atomic<int> count;
  std::array<std::atomic<Clock::rep>, kMostChanges> times;
};

/// Two values that always change together, until somebody ends the process.
[[noreturn]] void WriteForEver(const std::filesystem::path& file, Diary& diary) {
  Preferences preferences(file);
  for (int i = preferences.GetInt("number") + 1; i < kMostChanges; ++i) {
    diary.times[i] = Clock::now().time_since_epoch().count();
    diary.count = i;
    Preferences::Hold hold(preferences);
    preferences.SetInt("number", i);
    usleep(2000);
    preferences.SetString("text", std::string(1000, 'x') + std::to_string(i));
  }
  _exit(1);
}

TEST(Preferences, TwoHundredKillsLoseAtMostTheLastSecond) {
  void* shared = mmap(nullptr, sizeof(Diary) * kStores, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  ASSERT_NE(shared, MAP_FAILED);
  auto* diaries = static_cast<Diary*>(shared);
  auto file = [folder = DataFolder()](int store) { return folder / std::to_string(store) / "preferences.db"; };
  std::mt19937 random(1);
  double worstLoss = 0;

  for (int round = 0; round < kRounds; ++round) {
    std::multimap<Clock::time_point, std::pair<int, pid_t>> ends;
    for (int store = 0; store < kStores; ++store) {
      diaries[store].count = 0;
      pid_t process = fork();
      if (process == 0) WriteForEver(file(store), diaries[store]);
      auto life = std::chrono::milliseconds(std::uniform_int_distribution(0, 1500)(random));
      ends.emplace(Clock::now() + life, std::pair(store, process));
    }
    for (const auto& [time, victim] : ends) {
      auto [store, process] = victim;
      std::this_thread::sleep_until(time);
      kill(process, SIGKILL);
      auto killed = Clock::now().time_since_epoch();
      int status = 0;
      waitpid(process, &status, 0);
      ASSERT_TRUE(WIFSIGNALED(status));

      Preferences preferences(file(store));
      int number = preferences.GetInt("number");
      if (number > 0) {
        EXPECT_EQ(preferences.GetString("text"), std::string(1000, 'x') + std::to_string(number));
      }
      if (number < diaries[store].count) {
        std::chrono::duration<double> loss = killed - Clock::duration(diaries[store].times[number + 1]);
        worstLoss = std::max(worstLoss, loss.count());
      }
    }
  }
  EXPECT_LE(worstLoss, 1.0);
  RecordProperty("worst_loss_in_milliseconds", static_cast<int>(worstLoss * 1000));
  munmap(shared, sizeof(Diary) * kStores);
}

}  // namespace
