#include "engine/app/device_clock.h"

#include <ctime>

#include "engine/core/clock.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"

namespace {

/// What the two clocks of the device say at one moment.
struct Moment {
  DateTime utc;
  double uptime = 0;
};

double ReadClock(clockid_t clock) {
  timespec time{};
  clock_gettime(clock, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

Moment ReadDevice() { return {DateTime::FromUnixSeconds(ReadClock(CLOCK_REALTIME)), ReadClock(CLOCK_BOOTTIME)}; }

/// A new one with each start of the device.
std::string BootName() {
  std::string name = "unknown";
  std::ifstream("/proc/sys/kernel/random/boot_id") >> name;
  return name;
}

struct Clocks {
  std::mutex mutex;
  bool followsFrames = true;
  std::optional<Moment> start;    // when the game's real time was 0
  TimeSpan playerShift;           // by which the device's clock was changed
  std::optional<Moment> trusted;  // a moment at which the trusted time was known

  Moment Now() {
    if (!followsFrames) return Shifted(ReadDevice());
    const double real = Time::Real();
    if (!start) {
      start = ReadDevice();
      start->utc = start->utc.AddSeconds(-real);
      start->uptime -= real;
    }
    return Shifted({start->utc.AddSeconds(real), start->uptime + real});
  }

  DateTime TrustedUtc() {
    const Moment now = Now();
    if (!trusted) trusted = LoadTrusted(now);
    return trusted->utc.AddSeconds(now.uptime - trusted->uptime);
  }

  static std::filesystem::path File() { return DataFolder() / "trusted_time"; }

 private:
  Moment Shifted(Moment moment) const { return {moment.utc + playerShift, moment.uptime}; }

  static Moment LoadTrusted(const Moment& now) {
    std::istringstream saved(ReadFile(File()).value_or(""));
    std::string boot;
    double uptime = 0;
    int64_t ticks = 0, deviceTicks = 0;
    if (!(saved >> boot >> uptime >> ticks)) return now;
    if (boot == BootName() && uptime <= now.uptime) return {DateTime(ticks), uptime};
    const DateTime last(ticks);
    if (now.utc >= last) return now;
    // The device's clock may have been years ahead and be right again: then only what passes by it counts.
    const TimeSpan passed = saved >> deviceTicks ? std::max(now.utc - DateTime(deviceTicks), TimeSpan()) : TimeSpan();
    return {last + passed, now.uptime};
  }
};

Clocks& TheClocks() {
  static auto* clocks = new Clocks;  // worker threads may outlive static objects
  return *clocks;
}

}  // namespace

DateTime DeviceClock::Now() { return UtcNow().UtcToLocal(); }

DateTime DeviceClock::UtcNow() {
  std::lock_guard lock(TheClocks().mutex);
  return TheClocks().Now().utc;
}

DateTime DeviceClock::TrustedUtcNow() {
  std::lock_guard lock(TheClocks().mutex);
  return TheClocks().TrustedUtc();
}

double DeviceClock::Uptime() {
  std::lock_guard lock(TheClocks().mutex);
  return TheClocks().Now().uptime;
}

void DeviceClock::SaveTrusted() {
  std::lock_guard lock(TheClocks().mutex);
  const int64_t ticks = TheClocks().TrustedUtc().Ticks();
  const Moment now = TheClocks().Now();
  WriteFile(Clocks::File(), fmt::format("{} {} {} {}\n", BootName(), now.uptime, ticks, now.utc.Ticks()));
}

void DeviceClock::FollowFrames(bool follow) {
  std::lock_guard lock(TheClocks().mutex);
  TheClocks().followsFrames = follow;
}

void DeviceClock::Set(DateTime local) {
  SetByPlayer(local);
  std::lock_guard lock(TheClocks().mutex);
  TheClocks().trusted.reset();  // without a saved one it begins as the device's
  std::error_code none;
  std::filesystem::remove(Clocks::File(), none);
}

void DeviceClock::SetByPlayer(DateTime local) {
  TrustedUtcNow();  // must be known before the change
  std::lock_guard lock(TheClocks().mutex);
  TheClocks().playerShift = TheClocks().playerShift + (local.LocalToUtc() - TheClocks().Now().utc);
}
