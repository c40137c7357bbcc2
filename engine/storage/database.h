#pragma once
#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

/// Thrown by everything in this file. The text names the database's file and what to do next, where that is known.
class DatabaseError : public std::runtime_error {
 public:
  DatabaseError(const std::string& message, int code) : std::runtime_error(message), m_code(code) {}
  /// The content of the file is broken, so waiting will not help.
  bool IsDamage() const;

 private:
  int m_code;
};

/// The rows that a statement gives, read one after the other: `while (rows.Next()) use(rows.Text(0));`.
class Rows {
 public:
  bool Next();

  int64_t Int(int column) const;
  double Real(int column) const;
  std::string Text(int column) const;  ///< also for bytes; they may hold NULs
  bool IsInt(int column) const;
  bool IsReal(int column) const;
  bool IsText(int column) const;

 private:
  friend class Database;
  explicit Rows(sqlite3_stmt* statement) : m_statement(statement, Finish) {}
  static void Finish(sqlite3_stmt* statement);
  void Bind(int position, int64_t value);
  void Bind(int position, int value) { Bind(position, static_cast<int64_t>(value)); }
  void Bind(int position, double value);
  void Bind(int position, std::string_view value);

  std::unique_ptr<sqlite3_stmt, void (*)(sqlite3_stmt*)> m_statement;
};

/// One SQLite file: the preference store of the game and the data of the local server. Values always go in through
/// the "?" of a statement, never into its text. One thread at a time.
class Database {
 public:
  /// Opens or makes the file, in a form that survives the end of the program at any moment.
  explicit Database(const std::filesystem::path& file);
  /// For a folder or a disk that takes no writing.
  static Database OpenForReading(const std::filesystem::path& file);

  /// Statements that give no rows: `Run("DELETE FROM items WHERE id = ?", id)`.
  template <class... Values>
  void Run(std::string_view statement, const Values&... values) {
    Query(statement, values...).Next();
  }
  template <class... Values>
  Rows Query(std::string_view statement, const Values&... values) {
    Rows rows = Prepare(statement);
    int position = 0;
    (rows.Bind(++position, values), ...);
    return rows;
  }

 private:
  Database(const std::filesystem::path& file, int flags, std::string_view options);
  Rows Prepare(std::string_view statement);

  std::unique_ptr<sqlite3, int (*)(sqlite3*)> m_handle;
};

/// Changes of one database that count together or, without `Commit`, not at all.
class Transaction {
 public:
  explicit Transaction(Database& database) : m_database(&database) { database.Run("BEGIN IMMEDIATE"); }
  ~Transaction();
  Transaction(const Transaction&) = delete;
  Transaction& operator=(const Transaction&) = delete;

  void Commit();

 private:
  Database* m_database;
};

/// Renames a damaged file to "FILE.damaged", or "FILE.damaged2" if there is one already, so that a new one can begin in
/// its place. Nothing: it could not be renamed.
std::optional<std::filesystem::path> SetDatabaseAside(const std::filesystem::path& file);
