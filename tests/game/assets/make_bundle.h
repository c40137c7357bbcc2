#pragma once
#include <filesystem>
#include <map>

#include "engine/storage/database.h"

/// Writes an asset bundle with these files, by their paths.
inline void MakeBundle(const std::filesystem::path& file, const std::map<std::string, std::string>& files) {
  std::filesystem::create_directories(file.parent_path());
  std::filesystem::remove(file);
  Database archive(file);
  archive.Run("PRAGMA journal_mode = DELETE");
  archive.Run("CREATE TABLE sqlar (name TEXT PRIMARY KEY, mode INT, mtime INT, sz INT, data BLOB)");
  for (const auto& [path, text] : files) {
    archive.Run("INSERT INTO sqlar VALUES (?, 0, 0, ?, CAST(? AS BLOB))", std::string_view(path),
                static_cast<int64_t>(text.size()), std::string_view(text));
  }
}
