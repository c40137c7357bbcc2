#include "game/state/clock/time_mgr.h"

#include "game/utils/debug.h"

TimeMgr& TimeMgr::Instance() {
  static TimeMgr instance;
  return instance;
}

void TimeMgr::SetTime(const std::string& a_location, float a_time) {
  if (m_allTimeValues.emplace(a_location, a_time).second) txt += fmt::format("||{} = {:.7G}", a_location, a_time);
}

void TimeMgr::LogTime() const {
  if (QVPluginsLogs::DebugLogEnabled()) LogInfo("TIME VALUE{}", txt);
}
