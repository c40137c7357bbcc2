#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/app/device_clock.h"
#include "engine/core/log.h"
#include "game/home/upper_home.h"
#include "game/menu/upper_menu.h"
#include "game/state/globals.h"

namespace {

bool PassesAlone(const testing::TestInfo& test) {
  std::string program = "/proc/self/exe";
  std::string filter = std::string("--gtest_filter=") + test.test_suite_name() + "." + test.name();
  char* const arguments[] = {program.data(), filter.data(), nullptr};
  pid_t process = 0;
  int status = -1;
  if (posix_spawn(&process, program.c_str(), nullptr, nullptr, arguments, environ) == 0) waitpid(process, &status, 0);
  return status == 0;
}

/// Tests leave their player, their scene and handlers with references to their locals behind. So each gets a process of
/// its own, also when the program is called by hand with a filter for several.
class ProcessForEach : public testing::EmptyTestEventListener {
  void OnTestIterationStart(const testing::UnitTest& all, int) override {
    if (all.test_to_run_count() < 2) return;
    std::string failed;
    for (int i = 0; i < all.total_test_suite_count(); ++i) {
      const testing::TestSuite& suite = *all.GetTestSuite(i);
      for (int j = 0; j < suite.total_test_count(); ++j) {
        const testing::TestInfo& test = *suite.GetTestInfo(j);
        if (test.should_run() && !PassesAlone(test)) failed += fmt::format("  {}.{}\n", suite.name(), test.name());
      }
    }
    fmt::print("{}\n{}", failed.empty() ? "All passed" : "Failed:", failed);
    std::exit(failed.empty() ? 0 : 1);
  }
};

}  // namespace

int main(int argc, char** argv) {
  KeepConsoleQuiet();  // or else the log would bury what failed
  setenv("ROBOT_BOXING_TIME_SERVERS", "http://services.localhost/date.txt", 1);  // tests ask nobody outside
  setenv("ROBOT_BOXING_SERVICES", "http://127.0.0.1:1", 1);  // nor the server of a game that someone plays meanwhile
  // Each test begins on the same day and in the same place, whoever runs it and when: or else some would fail on
  // Sundays, others in summer or where the desktop speaks German.
  setenv("TZ", "UTC", 1);
  tzset();
  setenv("LC_ALL", "C.UTF-8", 1);
  DeviceClock::Set({2026, 12, 23, 12});
  testing::InitGoogleTest(&argc, argv);
  testing::UnitTest::GetInstance()->listeners().Append(new ProcessForEach);
  // What would open by itself over what a test taps: a deal by chance, the login rewards, the calendar event, news of
  // the maker and the deals of the home screen.
  Globals::STARTER_PACK_PROBABILITY = -1;
  UpperMenu::IsDailyRewardAvailable = [] { return false; };
  UpperHome::HasCalendarNews = [] { return false; };
  UpperHome::GetPromotions = [] { return std::vector<ePromotionPopup>(); };
  UpperHome::GetTitleOffersToAutoShow = [] { return std::vector<int>(); };
  return RUN_ALL_TESTS();
}
