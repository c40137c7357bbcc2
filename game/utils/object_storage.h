#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

#include "game/utils/object_file.h"
#include "game/utils/qv_json_helper.h"

// Files in which plugins keep tables of settings or records: preferences, currency rates, purchases.
namespace Util {

/// Replaces the whole file. False after a logged error; the old file stays.
bool WriteObjectToStorage(const ObjectTable& obj, const std::filesystem::path& fileName);
/// Nothing, and one log line, for a file that can't be read; nothing for a missing one.
std::optional<ObjectTable> ReadObjectFromStorage(const std::filesystem::path& fileName);
std::optional<ObjectTable> ReadObject(std::string_view bytes);

/// Records by their keys; each is kept as its JSON.
template <class T>
bool WriteObjectToStorage(const std::map<std::string, T>& obj, const std::filesystem::path& fileName) {
  ObjectTable table;
  for (const auto& [key, record] : obj) table[key] = QVJsonHelper::Serialize(record);
  return WriteObjectToStorage(table, fileName);
}
template <class T>
std::optional<std::map<std::string, T>> ReadObjectFromStorage(const std::filesystem::path& fileName) {
  const std::optional<ObjectTable> table = ReadObjectFromStorage(fileName);
  if (!table) return std::nullopt;
  std::map<std::string, T> records;
  for (const auto& [key, value] : *table) {
    const auto* json = std::get_if<std::string>(&value);
    if (std::optional<T> record = json ? QVJsonHelper::Deserialize<T>(*json) : std::nullopt) {
      records.emplace(key, std::move(*record));
    }
  }
  return records;
}

}  // namespace Util
