/*
 * Serves files out of an SQLite archive. The constructor reads the names into a map from
 * lower-case path to row; Read fetches the content of one row when asked, while Has answers from
 * the map alone.
 */
#include "game/assets/asset_bundle.h"

#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/storage/encoding.h"

namespace {

/// An archive compresses only what gets smaller by it.
std::string ContentOf(std::string data, int64_t size) {
  // 100 bytes stored for a size of 100 are taken as they are; 60 stored for 100 are unpacked and
  // must then come to 100.
  std::string bytes = size == static_cast<int64_t>(data.size()) ? std::move(data) : Unpack(data);
  if (size != static_cast<int64_t>(bytes.size())) throw std::runtime_error("it has another size than it should");
  return bytes;
}

}  // namespace

AssetBundle::AssetBundle(const std::filesystem::path& file) : m_archive(Database::OpenForReading(file)) {
  for (Rows rows = m_archive.Query("SELECT rowid, name FROM sqlar WHERE data IS NOT NULL"); rows.Next();) {
    m_rows.emplace(ToLower(rows.Text(1)), rows.Int(0));
  }
}

std::optional<std::string> AssetBundle::Read(const std::string& path) {
  const auto row = m_rows.find(path);
  if (row == m_rows.end()) return std::nullopt;
  std::optional<std::string> bytes;
  Guarded(path, [&] {
    // The threads share one database connection. The map needs no lock, as nothing changes it
    // after the constructor.
    std::lock_guard lock(m_mutex);
    Rows file = m_archive.Query("SELECT data, sz FROM sqlar WHERE rowid = ?", row->second);
    if (file.Next()) bytes = ContentOf(file.Text(0), file.Int(1));
    if (!bytes) throw std::runtime_error("this file of an asset pack is broken");
  });
  return bytes;
}

bool AssetBundle::Has(std::string_view path) const {
  const std::string name = ToLower(path);
  // The dot lets "ui/logo" find "ui/logo.png" but not "ui/logo2.png".
  const auto file = m_rows.lower_bound(name + ".");
  return m_rows.contains(name) || (file != m_rows.end() && file->first.starts_with(name + "."));
}
