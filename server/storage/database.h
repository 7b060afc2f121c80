#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Server {

struct DatabaseError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Its file is no longer what was written.
struct DatabaseIsDamaged : DatabaseError {
  using DatabaseError::DatabaseError;
};

// A statement that both SQLite and PostgreSQL understand, with $1, $2, ... for its values. Only a literal can be one:
// nothing that a client sends ever becomes SQL.
struct Sql {
  consteval Sql(const char* text) : Text(text) {}
  const char* Text;
};
using SqlValue = std::variant<int64_t, std::string_view>;

// NULL reads as the empty text, and as 0.
struct Row {
  std::vector<std::string> Columns;

  const std::string& Text(size_t column) const { return Columns.at(column); }
  int64_t Number(size_t column) const;
  int32_t Integer(size_t column) const;  // the nearest that fits
};
using Rows = std::vector<Row>;

// One connection, for one thread at a time. All its failures are DatabaseError.
class Database {
 public:
  virtual ~Database() = default;

  template <class... Values>
  Rows Run(Sql sql, const Values&... values) {
    return Execute(sql, std::initializer_list<SqlValue>{SqlValue(values)...});
  }
  // The first row; for a change with RETURNING, whether it happened.
  template <class... Values>
  std::optional<Row> Find(Sql sql, const Values&... values) {
    Rows rows = Run(sql, values...);
    return rows.empty() ? std::nullopt : std::optional(std::move(rows.front()));
  }
  template <class... Values>
  int64_t Number(Sql sql, const Values&... values) {
    return Run(sql, values...).at(0).Number(0);
  }

  // What is committed is on the disk.
  virtual void Begin() = 0;
  void Commit() { Run("COMMIT"); }
  void RollBack() { Run("ROLLBACK"); }
  // Until this transaction ends, no other one gets past a lock of the same name: for reading first and writing then.
  virtual void Lock(const std::string& name) = 0;

 private:
  virtual Rows Execute(Sql sql, std::span<const SqlValue> values) = 0;
};

std::unique_ptr<Database> OpenSqlite(const std::filesystem::path& file);  // in memory when the path is empty
std::unique_ptr<Database> OpenPostgres(const std::string& connectionString);

// In memory, with all that the file holds; empty without a file. Throws when it can't be read whole.
std::unique_ptr<Database> OpenCopyOfSqlite(const std::filesystem::path& file);
// Puts what is in such a copy into the file, in place of all that it holds. Throws when it can't; then nothing changes.
std::unique_ptr<Database> ReturnToSqlite(Database& copy, const std::filesystem::path& file);

// Saves what is in an SQLite file at one moment, also while others write it. Refuses to replace another file.
void CopySqlite(const std::filesystem::path& file, const std::filesystem::path& copy);

// Renames an SQLite file that is damaged, so that a new one can begin in its place. Answers what it is called then.
std::optional<std::filesystem::path> SetAsideIfDamaged(const std::filesystem::path& file);

}  // namespace Server
