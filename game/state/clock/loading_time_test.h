#pragma once
#include <map>
#include <string>

#include "engine/core/date_time.h"

/// Measures how long parts of the start take, and logs it in every build.
class LoadingTimeTest {
 public:
  static LoadingTimeTest& Instance();

  void SetStartTime(const std::string& refName);
  /// The start stays, so that several steps can be measured from it.
  void LogEstimatedTime(const std::string& refName, const std::string& logIdentifier = {}) const;

  void SetStartTimeForGameLoad() { SetStartTime("GameLoadTime"); }
  void LogEstimatedGameLoadTime(const std::string& logIdentifier) const {
    LogEstimatedTime("GameLoadTime", logIdentifier);
  }

 private:
  std::map<std::string, DateTime> cacheDictForStartTime;
};
