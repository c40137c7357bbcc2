#pragma once
#include "engine/core/date_time.h"

namespace QV_Async {
class QV_League;
}

/// The days of a league, by the backend's clock. They begin at the time of its start, not at midnight.
namespace LeagueCalendar {

/// From 0; -1 unless the league runs.
int GetCurrentDay(const QV_Async::QV_League& league);
/// Until the next day or the league's end; nothing unless it runs.
TimeSpan GetDayRemainingTimeSpan(const QV_Async::QV_League& league);
/// Whole ones since its end.
int GetDaysAfterLeagueExpiered(const QV_Async::QV_League& league);
/// How many it has. A rest of an hour or more is one.
int GetTotalLeagesDays(const QV_Async::QV_League& league);

}  // namespace LeagueCalendar
