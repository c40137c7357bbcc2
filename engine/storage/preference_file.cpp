#include "engine/storage/preference_file.h"

#include <limits>

#include "engine/core/log.h"
#include "engine/storage/database.h"
#include "engine/storage/files.h"

namespace {

void ReadAll(Database& database, PreferenceValues& values) {
  // On a full disk a new file stays without its table.
  if (!database.Query("SELECT 1 FROM sqlite_master WHERE name = 'preferences'").Next()) return;
  Rows rows = database.Query("SELECT name, value FROM preferences");
  while (rows.Next()) {
    PreferenceValue& value = values[rows.Text(0)];
    if (rows.IsInt(1)) {
      value = static_cast<int>(rows.Int(1));
    } else if (rows.IsText(1)) {
      value = rows.Text(1);
    } else {  // SQLite keeps "not a number" as NULL
      value = rows.IsReal(1) ? static_cast<float>(rows.Real(1)) : std::numeric_limits<float>::quiet_NaN();
    }
  }
}

}  // namespace

void PreferenceChanges::Append(PreferenceChanges later) {
  if (later.deleteAll) {
    deleteAll = true;
    values.clear();
  }
  for (auto& [name, value] : later.values) values.insert_or_assign(name, std::move(value));
}

PreferenceFile::PreferenceFile(std::filesystem::path file) : m_file(std::move(file)) {}
PreferenceFile::~PreferenceFile() = default;

void PreferenceFile::Open() {
  std::filesystem::create_directories(m_file.parent_path());
  m_database = std::make_unique<Database>(m_file);
  m_database->Run("CREATE TABLE IF NOT EXISTS preferences (name TEXT PRIMARY KEY, value) WITHOUT ROWID");
}

PreferenceValues PreferenceFile::Load() {
  PreferenceValues values;
  try {
    Open();
    ReadAll(*m_database, values);
    return values;
  } catch (const std::exception& error) {
    m_database.reset();
    const std::string text = fmt::format("Can't open the saved preferences for writing. {}.", error.what());
    auto* databaseError = dynamic_cast<const DatabaseError*>(&error);
    if (databaseError && databaseError->IsDamage()) {
      LogError("{}", text);
      SetDamagedFileAside();
      Write({.values = {values.begin(), values.end()}});
      return values;
    }
    LogSaveError(text);
    m_hasFailed = true;
  }
  std::error_code ignored;
  if (!std::filesystem::exists(m_file, ignored)) return values;
  try {
    Database database = Database::OpenForReading(m_file);
    ReadAll(database, values);
  } catch (const DatabaseError& error) {
    LogError(
        "The saved preferences can't be read either. {}. This time nothing will be saved, so that they stay whole.",
        error.what());
    m_isUnreadable = true;
  }
  return values;
}

void PreferenceFile::SetDamagedFileAside() {
  std::error_code error;
  std::filesystem::path aside = m_file.native() + ".damaged";
  std::filesystem::rename(m_file, aside, error);
  m_isUnreadable = static_cast<bool>(error);
  // A new file must not meet the changes that waited for the old one.
  std::filesystem::rename(m_file.native() + "-wal", aside.native() + "-wal", error);
  std::filesystem::remove(m_file.native() + "-shm", error);
  if (!m_isUnreadable) LogError("The damaged file is now {}; what could be read of it goes on.", aside.native());
}

bool PreferenceFile::Write(const PreferenceChanges& changes) {
  if (m_isUnreadable) return false;
  try {
    if (!m_database) Open();
    Transaction transaction(*m_database);
    if (changes.deleteAll) m_database->Run("DELETE FROM preferences");
    for (const auto& [name, value] : changes.values) {
      if (value) {
        auto write = [&](const auto& v) { m_database->Run("REPLACE INTO preferences VALUES (?, ?)", name, v); };
        std::visit(write, *value);
      } else {
        m_database->Run("DELETE FROM preferences WHERE name = ?", name);
      }
    }
    transaction.Commit();
    if (m_hasFailed) {
      LogWarning("Preferences could not be saved for a while. Now they are.");
      SetSavingFails(false);
    }
    m_hasFailed = false;
  } catch (const std::exception& error) {
    if (!m_hasFailed) {
      LogSaveError(fmt::format(
          "Can't save preferences. {}. What was saved before is safe, the new changes wait in memory.", error.what()));
    }
    m_hasFailed = true;
  }
  if (m_hasFailed) m_database.reset();  // a folder that may be written again needs the file opened anew
  return !m_hasFailed;
}
