#pragma once
#include <utility>

#include "game/state/save/custom_player_pref.h"

/// For the `Instance()` of a record that keeps in memory what it has read from the save. When another save has come,
/// `read` takes everything from that one before anybody sees the record, so records may ask each other while they read.
template <class Record>
Record& UpToDate(Record& record, void (Record::*read)()) {
  static int readSave = 0;
  const int save = CustomPlayerPref::SaveNumber();
  const int lastSave = std::exchange(readSave, save);
  if (lastSave == 0) {  // the record was made just now
    CustomPlayerPref::OnSaveReplaced.Add([&record, read] { UpToDate(record, read); });
  } else if (lastSave != save) {
    (record.*read)();
  }
  return record;
}
