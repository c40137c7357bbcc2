#include "game/state/clock/loading_time_test.h"

#include "engine/app/device_clock.h"
#include "game/state/game_debug.h"

using QV::Debug::Debug::LogImportant;

LoadingTimeTest& LoadingTimeTest::Instance() {
  static LoadingTimeTest instance;
  return instance;
}

void LoadingTimeTest::SetStartTime(const std::string& refName) {
  if (refName.empty()) return;
  const DateTime now = DeviceClock::Now();
  cacheDictForStartTime[refName] = now;
  LogImportant("recording start time for refName:{0}, time:{1}", refName, now.Text());
}

void LoadingTimeTest::LogEstimatedTime(const std::string& refName, const std::string& logIdentifier) const {
  const auto start = cacheDictForStartTime.find(refName);
  if (start == cacheDictForStartTime.end()) {
    LogImportant("No start time recorded for RefName:{0}", refName);
    return;
  }
  const double seconds = (DeviceClock::Now() - start->second).TotalSeconds();
  if (logIdentifier.empty()) {
    LogImportant("RefName:{0}, TimeTaken:{1}", refName, seconds);
  } else {
    LogImportant("RefName:{0}, TimeTaken:{1}, LogIdentifier:{2}", refName, seconds, logIdentifier);
  }
}
