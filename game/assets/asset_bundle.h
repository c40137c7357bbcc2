#pragma once
#include <filesystem>
#include <map>
#include <mutex>
#include <optional>
#include <string>

#include "engine/storage/database.h"

/// The file of an asset pack, open for reading. It is an SQLite archive: `sqlite3 NAME.bundle -Ac FOLDERS` makes one,
/// with the same paths as below content/. Any thread may read.
class AssetBundle {
 public:
  /// Throws DatabaseError for a file that is no archive.
  explicit AssetBundle(const std::filesystem::path& file);

  /// The path in lower case, with its extension. Nothing when the bundle doesn't have it, or has it broken.
  std::optional<std::string> Read(const std::string& path);
  /// The path in any letter case, with or without its extension.
  bool Has(std::string_view path) const;

 private:
  std::mutex m_mutex;
  Database m_archive;
  std::map<std::string, int64_t> m_rows;  // by path in lower case
};
