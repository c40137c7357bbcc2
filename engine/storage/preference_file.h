#pragma once
#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <variant>

class Database;

using PreferenceValue = std::variant<int, float, std::string>;
using PreferenceValues = std::map<std::string, PreferenceValue>;

/// What happened to the values since the last write.
struct PreferenceChanges {
  bool deleteAll = false;  ///< before the others
  std::map<std::string, std::optional<PreferenceValue>> values = {};

  bool IsEmpty() const { return !deleteAll && values.empty(); }
  void Append(PreferenceChanges later);
};

/// The disk side of `Preferences`: its one SQLite file, and what to do when the disk, the folder or the file is not
/// as it should be. Each start keeps a copy beside it, with which a damaged file is replaced. One thread at a time.
class PreferenceFile {
 public:
  explicit PreferenceFile(std::filesystem::path file);
  ~PreferenceFile();

  /// Everything that can be read; never fails.
  PreferenceValues Load();
  /// The copy of the last start stands in for what was saved.
  bool IsRestored() const { return m_isRestored; }
  /// All changes or, with false, none of them. Of failures in a row only the first is logged.
  bool Write(const PreferenceChanges& changes);
  /// Somebody has removed it since: the next write begins a new one, which needs all values.
  bool HasVanished() const;

 private:
  void Open();
  void KeepCopy();
  PreferenceValues ReadCopy() const;
  void SetDamagedFileAside();

  const std::filesystem::path m_file, m_copy;
  std::unique_ptr<Database> m_database;
  bool m_isUnreadable = false;  ///< writing beside values that nobody could read would mix two games
  bool m_isRestored = false;
  bool m_hasFailed = false;
};
