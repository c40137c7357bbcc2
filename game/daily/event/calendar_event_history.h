#pragma once
#include <string>

class DateTime;

/// What a calendar event keeps in the save: its id, and one of these.
namespace CalendarEventKeys {

inline constexpr char kStatus[] = "_status";  ///< "C-UC-T-L": of all days
// {"1":10,"2":3}: by the number of the day.
inline constexpr char kObjectiveProgress[] = "_ObjectiveProgress";
inline constexpr char kObjectiveWatchAdCount[] = "_ObjectiveWatchAdCount";
inline constexpr char kDayUnlockTokenCount[] = "_DayUnlockTokenCount";
// "12/25/2023 10:30:00 PM"
inline constexpr char kParticipationTime[] = "_ParticipationTime";
inline constexpr char kLastParticipateDate[] = "_Calendar_Last_Participate_Date";

}  // namespace CalendarEventKeys

/// Takes out of the save what events have left there that are over.
namespace CalendarEventHistory {

/// The player has joined this one, which ends at that time. Those that are over by now are cleared away.
void AddData(const std::string& eventId, DateTime endTime);

}  // namespace CalendarEventHistory
