#pragma once
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/enum_names.h"
#include "game/state/table_lines.h"

/// Each kind has a button and a look of its own.
NAMED_ENUM(TimedEventType, Generic, Special)

/// What the events of the home screen have in common, which run for some weeks: the calendar event and the reward
/// track. Each has a line in a list, and its days or nodes in a table. Times are those of the time service.
struct TimedEvent {
  /// The line begins with id and type. The start stands in that column, the end in the next one, both as
  /// "12-25-2026|10:30:00". Without the column of the table it is named after the id.
  TimedEvent(const TableLine& line, size_t columnOfStart, size_t columnOfTable);

  std::string eventId;  ///< names its values in the save
  std::string table;    ///< of its days or nodes; several events may share one
  TimedEventType eventType;
  DateTime startTime, endTime;

  bool IsEventActive() const;
  /// It has ended, and the next one may begin: no popup is open that may still show this one, with a reward to claim.
  bool GivesWay() const;
  /// As the menus write countdowns.
  std::string GetRemainingTime() const;
};

/// One record for each line of a table that can be read.
template <class Record>
std::vector<Record> ReadRecords(const std::string& table) {
  std::vector<Record> records;
  ReadTable(table, [&](const TableLine& line) { records.emplace_back(line); });
  return records;
}

/// The events of the list that run now, with what their tables say. One whose table lacks something isn't offered.
template <class Event>
std::vector<Event> ReadRunningEvents(const std::string& list) {
  std::vector<Event> events = ReadRecords<Event>(list);
  std::erase_if(events, [](Event& event) {
    if (event.IsEventActive()) event.ReadDailyRewardData();
    return !event.IsPlayable();
  });
  return events;
}
