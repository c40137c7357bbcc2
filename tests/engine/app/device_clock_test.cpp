#include "engine/app/device_clock.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"

namespace {

const DateTime kNoon(2026, 3, 1, 12);

TEST(DeviceClock, RunsWithTheFramesAndCanBeSet) {
  DeviceClock::Set(kNoon);
  Stopwatch stopwatch;
  for (int i = 0; i < 30; ++i) World::Get().RunFrame(0.5);
  EXPECT_NEAR((DeviceClock::Now() - kNoon).TotalSeconds(), 15, 0.01);
  EXPECT_NEAR((DeviceClock::TrustedUtcNow().UtcToLocal() - kNoon).TotalSeconds(), 15, 0.01);

  DeviceClock::SetByPlayer(kNoon.AddDays(3));
  EXPECT_EQ(DeviceClock::Now().Day(), 4);
  EXPECT_NEAR((DeviceClock::TrustedUtcNow().UtcToLocal() - kNoon).TotalSeconds(), 15, 0.01)
      << "the player can't move it";
  EXPECT_NEAR(stopwatch.Seconds(), 15, 0.01);
}

TEST(DeviceClock, KeepsTheTrustedTimeOverRestarts) {
  std::string boot;
  std::ifstream("/proc/sys/kernel/random/boot_id") >> boot;
  const double uptime = DeviceClock::Uptime();
  struct Case {
    std::string saved;
    DateTime expected;
  };
  const DateTime device = DeviceClock::UtcNow(), later = device.AddDays(2), earlier = device.AddDays(-2);
  const Case cases[] = {
      // The program ran a minute ago, and its trusted time was not the device's.
      {fmt::format("{} {} {}", boot, uptime - 60, later.Ticks()), later.AddMinutes(1)},
      {fmt::format("{} {} {}", boot, uptime - 60, earlier.Ticks()), earlier.AddMinutes(1)},
      // The device was restarted.
      {fmt::format("other {} {}", 5, earlier.Ticks()), device},
      {fmt::format("other {} {}", 5, later.Ticks()), later},
      // A day before this restart its clock had been put right.
      {fmt::format("other {} {} {}", 5, later.Ticks(), device.AddDays(-1).Ticks()), later.AddDays(1)},
      // Before this one its clock had been years behind.
      {fmt::format("other {} {} {}", 5, earlier.Ticks(), device.AddDays(-4000).Ticks()), device},
      {"scribble", device},
  };
  for (const Case& c : cases) {
    WriteFile(DataFolder() / "trusted_time", c.saved);
    // Only a process that asks for the first time reads the file.
    EXPECT_EXIT(
        {
          const double off = (DeviceClock::TrustedUtcNow() - c.expected).TotalSeconds();
          std::_Exit(std::abs(off) < 5 ? 0 : 1);
        },
        testing::ExitedWithCode(0), "")
        << c.saved;
  }
}

}  // namespace
