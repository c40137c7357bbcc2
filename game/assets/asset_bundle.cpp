#include "game/assets/asset_bundle.h"

#include <zlib.h>

#include "engine/core/log.h"
#include "engine/core/text.h"

namespace {

constexpr int64_t kLargestFile = 256 << 20;

/// An archive compresses only what gets smaller by it.
std::optional<std::string> Unpack(std::string packed, int64_t size) {
  if (size == static_cast<int64_t>(packed.size())) return packed;
  if (size < 0 || size > kLargestFile) return std::nullopt;
  std::string bytes(static_cast<size_t>(size), '\0');
  uLongf length = bytes.size();
  const int result = uncompress(reinterpret_cast<Bytef*>(bytes.data()), &length,
                                reinterpret_cast<const Bytef*>(packed.data()), packed.size());
  return result == Z_OK && length == bytes.size() ? std::optional(std::move(bytes)) : std::nullopt;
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
    std::lock_guard lock(m_mutex);
    Rows file = m_archive.Query("SELECT data, sz FROM sqlar WHERE rowid = ?", row->second);
    if (file.Next()) bytes = Unpack(file.Text(0), file.Int(1));
    if (!bytes) throw std::runtime_error("this file of an asset pack is broken");
  });
  return bytes;
}

bool AssetBundle::Has(std::string_view path) const {
  const std::string name = ToLower(path);
  const auto file = m_rows.lower_bound(name + ".");
  return m_rows.contains(name) || (file != m_rows.end() && file->first.starts_with(name + "."));
}
