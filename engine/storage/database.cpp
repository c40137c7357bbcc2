#include "engine/storage/database.h"

#include <fmt/core.h>
#include <sqlite3.h>

namespace {

[[noreturn]] void Fail(std::string_view file, const char* reason, int code) {
  const char* advice = "";
  switch (code) {
    case SQLITE_FULL:
      advice = " (free some space)";
      break;
    case SQLITE_READONLY:
    case SQLITE_PERM:
    case SQLITE_CANTOPEN:
      advice = " (check that the folder exists and may be written)";
      break;
    case SQLITE_BUSY:
      advice = " (another program is using it)";
      break;
    default:
      break;
  }
  throw DatabaseError(fmt::format("{}: {}{}", file, reason, advice), code);
}

[[noreturn]] void Fail(sqlite3* handle) {
  Fail(sqlite3_db_filename(handle, "main"), sqlite3_errmsg(handle), sqlite3_errcode(handle));
}

void Check(int code, sqlite3* handle) {
  if (code != SQLITE_OK) Fail(handle);
}

}  // namespace

bool DatabaseError::IsDamage() const { return m_code == SQLITE_CORRUPT || m_code == SQLITE_NOTADB; }

void Rows::Finish(sqlite3_stmt* statement) { sqlite3_finalize(statement); }

bool Rows::Next() {
  int code = sqlite3_step(m_statement.get());
  if (code != SQLITE_ROW && code != SQLITE_DONE) Fail(sqlite3_db_handle(m_statement.get()));
  return code == SQLITE_ROW;
}

int64_t Rows::Int(int column) const { return sqlite3_column_int64(m_statement.get(), column); }
double Rows::Real(int column) const { return sqlite3_column_double(m_statement.get(), column); }
std::string Rows::Text(int column) const {
  auto* text = static_cast<const char*>(sqlite3_column_blob(m_statement.get(), column));
  return text ? std::string(text, static_cast<size_t>(sqlite3_column_bytes(m_statement.get(), column))) : "";
}
bool Rows::IsInt(int column) const { return sqlite3_column_type(m_statement.get(), column) == SQLITE_INTEGER; }
bool Rows::IsReal(int column) const { return sqlite3_column_type(m_statement.get(), column) == SQLITE_FLOAT; }
bool Rows::IsText(int column) const { return sqlite3_column_type(m_statement.get(), column) == SQLITE_TEXT; }

void Rows::Bind(int position, int64_t value) {
  Check(sqlite3_bind_int64(m_statement.get(), position, value), sqlite3_db_handle(m_statement.get()));
}
void Rows::Bind(int position, double value) {
  Check(sqlite3_bind_double(m_statement.get(), position, value), sqlite3_db_handle(m_statement.get()));
}
void Rows::Bind(int position, std::string_view value) {
  const char* text = value.data() ? value.data() : "";  // SQLite takes a null pointer for NULL
  Check(sqlite3_bind_text64(m_statement.get(), position, text, value.size(), SQLITE_TRANSIENT, SQLITE_UTF8),
        sqlite3_db_handle(m_statement.get()));
}

Database::Database(const std::filesystem::path& file) : Database(file, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, "") {
  Query("PRAGMA journal_mode = WAL").Next();
  Run("PRAGMA synchronous = FULL");  // a written change also survives the power going off
}

Database Database::OpenForReading(const std::filesystem::path& file) {
  try {
    Database database(file, SQLITE_OPEN_READONLY, "");
    database.Query("SELECT count(*) FROM sqlite_master").Next();  // opening alone reads nothing
    return database;
  } catch (const DatabaseError&) {
    // In a folder without writing SQLite can't make the two files that it keeps beside the database. It can do
    // without, as long as no changes wait in one of them.
    std::error_code ignored;
    std::filesystem::path changes = file.native() + "-wal";
    if (std::filesystem::exists(changes, ignored) && std::filesystem::file_size(changes, ignored) > 0) throw;
    return Database(file, SQLITE_OPEN_READONLY, "?immutable=1");
  }
}

Database::Database(const std::filesystem::path& file, int flags, std::string_view options)
    : m_handle(nullptr, sqlite3_close_v2) {
  std::string name = file.native();
  if (!options.empty()) {  // only then the name is read as an address, in which some characters mean something else
    name = "file:";
    const std::filesystem::path whole = std::filesystem::absolute(file);
    for (char c : whole.native()) {
      bool isPlain = c != '%' && c != '?' && c != '#';
      name += isPlain ? std::string(1, c) : fmt::format("%{:02X}", c);
    }
    name += options;
    flags |= SQLITE_OPEN_URI;
  }
  sqlite3* handle = nullptr;
  int code = sqlite3_open_v2(name.c_str(), &handle, flags, nullptr);
  m_handle.reset(handle);
  if (code != SQLITE_OK) Fail(file.native(), sqlite3_errstr(code), code);
  sqlite3_busy_timeout(handle, 5000);
}

Rows Database::Prepare(std::string_view statement) {
  sqlite3_stmt* prepared = nullptr;
  Check(sqlite3_prepare_v2(m_handle.get(), statement.data(), static_cast<int>(statement.size()), &prepared, nullptr),
        m_handle.get());
  return Rows(prepared);
}

Transaction::~Transaction() {
  if (!m_database) return;
  try {
    m_database->Run("ROLLBACK");
  } catch (const DatabaseError&) {
    // some errors have already rolled it back
  }
}

void Transaction::Commit() {
  m_database->Run("COMMIT");
  m_database = nullptr;
}

std::optional<std::filesystem::path> SetDatabaseAside(const std::filesystem::path& file) {
  std::error_code error;
  std::filesystem::path aside = file.native() + ".damaged";
  for (int i = 2; std::filesystem::exists(aside, error); ++i) aside = fmt::format("{}.damaged{}", file.native(), i);
  std::filesystem::rename(file, aside, error);
  const bool isAside = !error;
  // A new file must not meet the changes that waited for the old one.
  std::filesystem::rename(file.native() + "-wal", aside.native() + "-wal", error);
  std::filesystem::remove(file.native() + "-shm", error);
  return isAside ? std::optional(aside) : std::nullopt;
}
