#pragma once
#include <map>
#include <string>

class TableLine;

/// What the tables say of one live event, as they have it: its line of live_events/event_list.txt and its own file.
/// `LiveEvent` makes sense of it.
class LECustomConfig {
 public:
  LECustomConfig() = default;
  /// Also reads the event's file. Throws when there are too few values.
  explicit LECustomConfig(const TableLine& line);

  std::map<std::string, std::string> data;  ///< "eventName", "startTime", "UnlockCondition", ...
  /// Whoever takes an event's file away switches the event off.
  bool isEventFileAvailable = false;
  /// Of all its difficulties; default ones take the places of those that are missing.
  bool isDifficultyFileAvailable = false;

 private:
  void LoadData(const std::string& eventFile);
};
