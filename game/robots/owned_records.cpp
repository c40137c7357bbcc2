#include "game/robots/owned_records.h"

#include "engine/core/log.h"
#include "game/state/labels/globals_text.h"

std::vector<std::string> ReadOwnedRecords(const std::string& list, const char* kind,
                                          const std::function<void(const std::string& record)>& read) {
  std::vector<std::string> unread;
  for (const std::string& record : Globals::Split(list, "|||")) {
    if (record.empty()) continue;
    try {
      read(record);
    } catch (const std::exception& error) {
      LogError("The save's {} \"{}\" is kept, but can't be used: {}", kind, record, error.what());
      unread.push_back(record);
    }
  }
  return unread;
}
