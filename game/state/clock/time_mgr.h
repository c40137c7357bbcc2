#pragma once
#include <map>
#include <string>

/// Collects the times of named places in the code, the first one of each, for a developer to look at.
class TimeMgr {
 public:
  static TimeMgr& Instance();

  void SetTime(const std::string& a_location, float a_time);
  void LogTime() const;
  const std::string& DisplayTime() const { return txt; }

 private:
  std::map<std::string, float> m_allTimeValues;
  std::string txt;
};
