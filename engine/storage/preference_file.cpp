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

PreferenceFile::PreferenceFile(std::filesystem::path file)
    : m_file(std::move(file)), m_copy(m_file.native() + ".copy") {}
PreferenceFile::~PreferenceFile() = default;

void PreferenceFile::Open() {
  std::filesystem::create_directories(m_file.parent_path());
  m_database = std::make_unique<Database>(m_file);
  m_database->Run("CREATE TABLE IF NOT EXISTS preferences (name TEXT PRIMARY KEY, value) WITHOUT ROWID");
}

PreferenceValues PreferenceFile::Load() {
  PreferenceValues values;
  std::error_code ignored;
  const bool isGone = !std::filesystem::exists(m_file, ignored) || std::filesystem::is_empty(m_file, ignored);
  try {
    Open();
    ReadAll(*m_database, values);
    if (isGone && values.empty()) {
      values = ReadCopy();
      m_isRestored = !values.empty();
      if (m_isRestored) {
        LogError("The saved preferences were gone from {}. They go on as they were at the last start.",
                 m_file.native());
        Write({.values = {values.begin(), values.end()}});
      }
      return values;
    }
    if (!values.empty()) KeepCopy();
    return values;
  } catch (const std::exception& error) {
    m_database.reset();
    const std::string text = fmt::format("Can't open the saved preferences for writing. {}.", error.what());
    auto* databaseError = dynamic_cast<const DatabaseError*>(&error);
    if (databaseError && databaseError->IsDamage()) {
      LogError("{}", text);
      SetDamagedFileAside();
      // The copy as a whole: a mixture of two times could hold something twice.
      if (PreferenceValues copied = ReadCopy(); !copied.empty()) {
        LogError("The preferences go on as they were at the last start.");
        values = std::move(copied);
        m_isRestored = true;
      }
      Write({.values = {values.begin(), values.end()}});
      return values;
    }
    LogSaveError(text);
    m_hasFailed = true;
  }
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

void PreferenceFile::KeepCopy() {
  const std::filesystem::path unfinished = m_copy.native() + ".new";
  std::error_code ignored;
  std::filesystem::remove(unfinished, ignored);
  try {
    m_database->Run("VACUUM INTO ?", unfinished.native());
    std::filesystem::rename(unfinished, m_copy);
  } catch (const std::exception& error) {  // the older copy is still there
    std::filesystem::remove(unfinished, ignored);
    LogSaveError(fmt::format("Can't keep a copy of the saved preferences. {}.", error.what()));
  }
}

PreferenceValues PreferenceFile::ReadCopy() const {
  PreferenceValues values;
  std::error_code ignored;
  if (!std::filesystem::exists(m_copy, ignored)) return values;
  try {
    Database copy = Database::OpenForReading(m_copy);
    ReadAll(copy, values);
    return values;
  } catch (const DatabaseError& error) {
    LogError("The copy of the saved preferences can't be read. {}.", error.what());
    return {};
  }
}

void PreferenceFile::SetDamagedFileAside() {
  const auto aside = SetDatabaseAside(m_file);
  m_isUnreadable = !aside;
  if (aside) LogError("The damaged file is now {}; what can be saved of it goes on.", aside->native());
}

bool PreferenceFile::HasVanished() const {
  std::error_code error;
  return m_database && !std::filesystem::exists(m_file, error) && !error;
}

bool PreferenceFile::Write(const PreferenceChanges& changes) {
  if (m_isUnreadable) return false;
  if (HasVanished()) m_database.reset();  // SQLite would go on writing into the file without a name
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
