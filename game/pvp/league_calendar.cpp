#include "game/pvp/league_calendar.h"

#include "game/online/qv_league.h"

using QV_Async::QV_League;

namespace {

constexpr int64_t kHour = 60 * 60, kDay = 24 * kHour;  // seconds

bool IsRunning(const QV_League& league) { return league.Status() == QV_AsyncMultiplayer::QV_LeagueStatus::Started; }

int64_t SecondsSince(int64_t timestamp) { return QV_AsyncMultiplayer::TimeInSeconds() - timestamp; }

}  // namespace

int LeagueCalendar::GetCurrentDay(const QV_League& league) {
  return IsRunning(league) ? static_cast<int>(SecondsSince(league.startTimeStamp) / kDay) : -1;
}

TimeSpan LeagueCalendar::GetDayRemainingTimeSpan(const QV_League& league) {
  if (!IsRunning(league)) return {};
  const auto left = static_cast<double>(kDay - SecondsSince(league.startTimeStamp) % kDay);
  return TimeSpan::Seconds(league.IsEndless() ? left : std::min(left, league.timeRemaining));
}

int LeagueCalendar::GetDaysAfterLeagueExpiered(const QV_League& league) {
  return static_cast<int>(SecondsSince(league.endTimeStamp) / kDay);
}

int LeagueCalendar::GetTotalLeagesDays(const QV_League& league) {
  const int64_t seconds = league.endTimeStamp - league.startTimeStamp;
  return static_cast<int>(seconds / kDay + (seconds % kDay >= kHour));
}
