#pragma once
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/enum_names.h"
#include "game/state/table_lines.h"

/// Each kind has a button and a look of its own.
NAMED_ENUM(TimedEventType, Generic, Special)

/// What the events of the home screen have in common, which run for some weeks: the calendar event and the reward
/// track. Each has a line in a table, which names another one with its days or nodes. Times are those of the time
/// service.
struct TimedEvent {
  /// The line begins with id and type. The start stands in that column, the end in the next one, both as
  /// "12-25-2026|10:30:00". A line without the column of the table means one that is named after the id.
  TimedEvent(const TableLine& line, size_t columnOfStart, size_t columnOfTable);

  std::string eventId;  ///< names its values in the save
  std::string table;    ///< of its days or nodes; several events may share one
  TimedEventType eventType;
  DateTime startTime, endTime;

  bool IsEventActive() const;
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

/// A list of events as the build has it, whatever the online services have brought.
std::string ReadListOfBuild(const std::string& list);

/// Its days or nodes. A table of its own, which is named after the id, comes first: the online services may have
/// changed it. They may also have an older list, which doesn't name the tables that events share; then that of the
/// build does.
template <class Event>
void ReadTableOf(Event& event, const std::string& list) {
  std::vector<std::string> tables = {event.eventId, event.table};
  ReadTable(list, ReadListOfBuild(list), [&](const TableLine& line) {
    if (line.Text(0) == event.eventId) tables.push_back(Event(line).table);
  });
  for (const std::string& table : tables) {
    event.table = table;
    event.ReadDailyRewardData();
    if (event.IsPlayable()) return;
  }
}

/// The events of the list that run now, with what their tables say. One whose table lacks something isn't offered.
template <class Event>
std::vector<Event> ReadRunningEvents(const std::string& list) {
  std::vector<Event> events = ReadRecords<Event>(list);
  std::erase_if(events, [&list](Event& event) {
    if (event.IsEventActive()) ReadTableOf(event, list);
    return !event.IsPlayable();
  });
  return events;
}

/// The first one, which the player sees, has ended since they were read. Others may still run.
template <class Event>
bool IsFirstOver(const std::vector<Event>& events) {
  return !events.empty() && !events.front().IsEventActive();
}
