/*
 * Keeps a database in an SQLite file or in memory, and moves whole databases between the two.
 * Statements are prepared once for a connection, then bound, stepped and reset for each run, and
 * Check turns SQLite's result codes into exceptions that tell damage from other failures. A copy
 * into memory takes the plain bytes of the file when no write-ahead log holds anything, and
 * otherwise lets SQLite read both; the way back is SQLite's own backup. The functions at the end
 * use this to open, save and set aside files.
 */
#include <algorithm>
#include <fstream>
#include <sqlite3.h>
#include <unordered_map>

#include "engine/device/new_file.h"
#include "engine/device/private_file.h"
#include "server/storage/database.h"

namespace Server {

// Beside the file itself; SQLite finds them by their names.
static constexpr const char* endingsOfJournals[] = {"-wal", "-shm", "-journal"};

static std::filesystem::path WithEnding(std::filesystem::path file, const char* ending) {
  // Appends without a separator: "a.db" becomes "a.db-wal", where / would look inside a directory.
  return file += ending;
}

// Journals get the rights of the file, but those of a program that was killed may be older.
static void HideFromOthers(const std::filesystem::path& file) {
  Engine::MakePrivate(file);
  for (const char* ending : endingsOfJournals) {
    const std::filesystem::path journal = WithEnding(file, ending);
    if (std::error_code error; std::filesystem::exists(journal, error)) Engine::MakePrivate(journal);
  }
}

namespace {

class SqliteDatabase final : public Database {
 public:
  explicit SqliteDatabase(const std::filesystem::path& file) : file_(file.string()) {
    std::error_code toldByOpening;
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path(), toldByOpening);
    // Before the opening, as the journals that SQLite makes from then on take their rights from
    // the file.
    if (!file.empty()) HideFromOthers(file);
    sqlite3* opened = nullptr;
    const int result = sqlite3_open(file.empty() ? ":memory:" : file.c_str(), &opened);
    // SQLite hands out a connection even when opening fails. It has to be closed, and Fault reads
    // the message from it.
    connection_.reset(opened);
    if (result != SQLITE_OK) throw DatabaseError(Fault());
    // Without the right to write, SQLite quietly opens the file for reading, and only a later
    // change would fail.
    if (sqlite3_db_readonly(opened, "main") == 1) throw DatabaseError(file_ + " can only be read");
    // Comes before the first statement, which may already find the file locked by another
    // connection.
    sqlite3_busy_timeout(opened, busyMilliseconds);
    // Opening doesn't read the file yet, this does. So a damaged file can already throw
    // DatabaseIsDamaged here.
    Run("PRAGMA journal_mode = WAL");
    // With the write-ahead log, only FULL waits for the disk at each commit, as Begin's promise in
    // the base class needs.
    Run("PRAGMA synchronous = FULL");
  }

  // All or nothing.
  void TakeOver(sqlite3* other) {
    sqlite3_backup* copying = sqlite3_backup_init(connection_.get(), "main", other, "main");
    const int result = copying ? sqlite3_backup_step(copying, /*all pages*/ -1) : sqlite3_errcode(connection_.get());
    // Has to come before Check, which may throw. It undoes a copy that is incomplete, and accepts
    // null.
    sqlite3_backup_finish(copying);
    Check(result);
  }
  void TakeOver(const SqliteDatabase& other) { TakeOver(other.connection_.get()); }

  // After a kill, the newest is in a journal that only SQLite can read. Alone with the file it needs no room for that,
  // and otherwise no right to write.
  void CopyFrom(const std::filesystem::path& file) {
    std::error_code isMissing;
    const uintmax_t journalSize = std::filesystem::file_size(WithEnding(file, endingsOfJournals[0]), isMissing);
    // With no log, or an empty one, the file alone holds everything.
    if (isMissing || journalSize == 0) return CopyBytesOf(file);
    try {
      // In this mode SQLite keeps the index of the log in its own memory instead of the "-shm"
      // file. It fails while others have the file open; then the normal mode shares their index.
      CopyAllOf(file, "PRAGMA locking_mode = EXCLUSIVE");
    } catch (const DatabaseError&) {
      CopyAllOf(file, "PRAGMA locking_mode = NORMAL");
    }
  }

  void CopyAllOf(const std::filesystem::path& file, const char* lockingMode) {
    sqlite3* opened = nullptr;
    const int result = sqlite3_open(file.c_str(), &opened);
    const Connection source(opened, &sqlite3_close);
    Check(result);
    // Must come before the first read, which settles how the log is opened.
    Check(sqlite3_exec(opened, lockingMode, nullptr, nullptr, nullptr));
    TakeOver(opened);
  }

  // Without a journal, SQLite would make one.
  void CopyBytesOf(const std::filesystem::path& file) {
    std::error_code error;
    // A file that is missing leaves the memory empty. One that can't be looked up goes on to the
    // checks below.
    if (!std::filesystem::exists(file, error) && !error) return;
    const uintmax_t fileSize = std::filesystem::file_size(file, error);
    std::ifstream stream(file, std::ios::binary);
    std::string image(std::istreambuf_iterator<char>(stream), {});
    // The stream doesn't throw when it can't open or stops midway, it just yields fewer bytes than
    // the file has.
    if (error || image.size() != fileSize) throw DatabaseError(file.string() + " can't be read");
    // Below 20 bytes there is nothing to replace at 18 and 19, and the memory stays empty. To
    // SQLite, an empty file is an empty database.
    if (image.size() < journalKindOffset + 2) return;
    image.replace(journalKindOffset, 2, 2, '\1');  // memory has no write-ahead log

    const auto size = std::ssize(image);
    // SQLite takes over this buffer, resizes it and frees it, also when the call below fails. So
    // it must come from SQLite's own allocator.
    auto* bytes = static_cast<unsigned char*>(sqlite3_malloc64(image.size()));
    if (!bytes) throw std::bad_alloc();
    std::ranges::copy(image, bytes);
    Check(sqlite3_deserialize(connection_.get(), "main", bytes, size, size,
                              SQLITE_DESERIALIZE_FREEONCLOSE | SQLITE_DESERIALIZE_RESIZEABLE));
  }

  // Stops at the first fault. Damage can also show as an exception from Run, so callers must
  // expect both.
  bool IsSound() { return Run("PRAGMA quick_check(1)").at(0).Text(0) == "ok"; }

  // Takes the right to write at once, waiting for it if need be. A plain BEGIN would take it at
  // the first change, which fails if another has written since this one read.
  void Begin() override { Run("BEGIN IMMEDIATE"); }
  void Lock(const std::string&) override {}  // a transaction has the whole file to itself

 private:
  static constexpr int busyMilliseconds = 20'000;
  static constexpr size_t journalKindOffset = 18;  // in the header of a file: for writing, then for reading
  using Connection = std::unique_ptr<sqlite3, decltype(&sqlite3_close)>;
  using Statement = std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)>;

  Rows Execute(Sql sql, std::span<const SqlValue> values) override {
    // Resets the statement instead of finalizing it, also when something throws: it stays in
    // statements_ for the next run, and holds no lock until then.
    const Statement running(Prepare(sql), &sqlite3_reset);
    int number = 0;
    for (const SqlValue& value : values) Check(Bind(running.get(), ++number, value));
    Rows rows;
    while (Check(sqlite3_step(running.get())) == SQLITE_ROW) rows.push_back(ReadRow(running.get()));
    return rows;
  }

  sqlite3_stmt* Prepare(Sql sql) {
    if (const auto known = statements_.find(sql.Text); known != statements_.end()) return known->second.get();
    std::string text = sql.Text;
    // This replaces each '$', even inside quoted text, so a statement can't contain one of its
    // own.
    std::ranges::replace(text, '$', '?');  // it would number "$2 ... $1" in the order in which they stand
    sqlite3_stmt* statement = nullptr;
    Check(sqlite3_prepare_v2(connection_.get(), text.c_str(), -1, &statement, nullptr));
    statements_.emplace(sql.Text, Statement(statement, &sqlite3_finalize));
    return statement;
  }

  static int Bind(sqlite3_stmt* statement, int number, const SqlValue& value) {
    const auto* text = std::get_if<std::string_view>(&value);
    if (!text) return sqlite3_bind_int64(statement, number, std::get<int64_t>(value));
    // An empty view may point to null, which SQLite would store as NULL instead of as empty text.
    // The text isn't copied, so it must outlive the run; the caller's values do.
    return sqlite3_bind_text64(statement, number, text->empty() ? "" : text->data(), text->size(), SQLITE_STATIC,
                               SQLITE_UTF8);
  }

  static Row ReadRow(sqlite3_stmt* statement) {
    Row row;
    for (int column = 0; column < sqlite3_column_count(statement); ++column) {
      // The pointer holds only until the next step, hence the copy into the row.
      const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
      row.Columns.emplace_back(text ? text : "");
    }
    return row;
  }

  // Hands back what isn't a failure, so that Execute can tell a row from the end.
  int Check(int result) const {
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return result;
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB) throw DatabaseIsDamaged(Fault());
    throw DatabaseError(Fault());
  }
  std::string Fault() const { return (file_.empty() ? "In memory" : file_) + ": " + sqlite3_errmsg(connection_.get()); }

  std::string file_;
  Connection connection_{nullptr, &sqlite3_close};
  // Declared after connection_ and so destroyed before it: SQLite refuses to close a connection
  // that still has statements.
  std::unordered_map<const char*, Statement> statements_;
};

}  // namespace

std::unique_ptr<Database> OpenSqlite(const std::filesystem::path& file) {
  return std::make_unique<SqliteDatabase>(file);
}

std::unique_ptr<Database> OpenCopyOfSqlite(const std::filesystem::path& file) {
  auto copy = std::make_unique<SqliteDatabase>(std::filesystem::path());
  copy->CopyFrom(file);
  if (!copy->IsSound()) throw DatabaseIsDamaged(file.string() + " is damaged");
  return copy;
}

std::unique_ptr<Database> ReturnToSqlite(Database& copy, const std::filesystem::path& file) {
  auto original = std::make_unique<SqliteDatabase>(file);
  // Only reads the copy, so when this throws, the caller still has it whole. A database of another
  // kind throws std::bad_cast.
  original->TakeOver(dynamic_cast<const SqliteDatabase&>(copy));
  return original;
}

void CopySqlite(const std::filesystem::path& file, const std::filesystem::path& copy) {
  if (!std::filesystem::exists(file)) throw DatabaseError(file.string() + " isn't there");
  if (std::filesystem::exists(copy)) throw DatabaseError(copy.string() + " is there already");
  const auto database = OpenSqlite(file);
  Engine::NewFile whole(std::filesystem::absolute(copy));  // nobody may take a half for it
  try {
    database->Run("VACUUM INTO $1", whole.Unfinished());
  } catch (const DatabaseIsDamaged&) {
    // Here the fault lies in the file that was read, so its name stays in the message.
    throw;
  } catch (const DatabaseError& fault) {
    // Fault begins with the file's name. Cutting off that length turns "a.db: no room" into "b.db:
    // no room" for a copy called b.db.
    std::error_code isMissing;
    for (const char* ending : endingsOfJournals) {
      std::filesystem::remove(WithEnding(whole.Unfinished(), ending), isMissing);
    }
    // It names the file that was read, but what lacks room is the copy.
    throw DatabaseError(copy.string() + std::string(fault.what()).substr(file.string().size()));
  }
  whole.Finish();
}

// Other failures, such as a file that stays locked, pass through as DatabaseError, so they don't
// count as damage. The connection is closed again before this returns, and so before any renaming.
static bool IsDamaged(const std::filesystem::path& file) {
  try {
    return !SqliteDatabase(file).IsSound();
  } catch (const DatabaseIsDamaged&) {
    return true;
  }
}

std::optional<std::filesystem::path> SetAsideIfDamaged(const std::filesystem::path& file) {
  std::error_code error;
  if (!std::filesystem::exists(file, error) || !IsDamaged(file)) return {};
  std::filesystem::path kept;
  // Takes the first free number: "a.db.damaged-1", or "a.db.damaged-2" if that exists.
  for (int number = 1; kept.empty() || std::filesystem::exists(kept); ++number) {
    kept = WithEnding(file, (".damaged-" + std::to_string(number)).c_str());
  }
  std::filesystem::rename(file, kept, error);
  if (error) return {};
  // The journals have to go along: left behind, they would be taken for those of the new file
  // under the old name.
  for (const char* ending : endingsOfJournals) {  // there may be none
    std::filesystem::rename(WithEnding(file, ending), WithEnding(kept, ending), error);
  }
  return kept;
}

}  // namespace Server
