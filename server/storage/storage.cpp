#include "server/storage/storage.h"

#include <cstdio>

#include "engine/device/new_file.h"
#include "server/storage/tables.h"

namespace Server {

// PostgreSQL works side by side. SQLite has one writer, whose jobs share a transaction and so the wait for the disk.
static constexpr size_t postgresConnections = 8;
static constexpr size_t jobsInSqliteTransaction = 64;

Storage::Storage(StorageSettings settings) : settings_(std::move(settings)), database_(Open()) {
  BringTablesUpToDate(*database_);
  if (!settings_.HasThreads) return;
  const bool isPostgres = !settings_.PostgresConnection.empty();
  for (size_t i = 0; i < (isPostgres ? postgresConnections : 1); ++i) {
    threads_.emplace_back(&Storage::Serve, this, std::move(database_), isPostgres ? 1 : jobsInSqliteTransaction);
  }
}

Storage::~Storage() {
  {
    const std::lock_guard lock(mutex_);
    isEnding_ = true;
  }
  changed_.notify_all();
  threads_.clear();
  ReturnIfPossible(database_);
}

void Storage::Run(Work work, Done done) {
  Job job{std::move(work), std::move(done)};
  if (!settings_.HasThreads) return CarryOut(database_, std::span(&job, 1));
  {
    const std::lock_guard lock(mutex_);
    jobs_.push_back(std::move(job));
  }
  changed_.notify_one();
}

// A file that opens can still lack the room for the next login.
static void CheckRoom(const std::filesystem::path& file) {
  constexpr size_t needed = 256 << 10;
  try {
    Engine::NewFile(file).Write(std::string(needed, ' '));  // gone again, as it is never finished
  } catch (const std::system_error& error) {
    throw DatabaseError(error.what());
  }
}

std::unique_ptr<Database> Storage::Open() {
  if (!settings_.PostgresConnection.empty()) return OpenPostgres(settings_.PostgresConnection);
  if (!settings_.OutlastsDisk) return OpenSqlite(settings_.SqliteFile);
  isCopy_ = false;
  try {
    CheckRoom(settings_.SqliteFile);
    return OpenSqlite(settings_.SqliteFile);
  } catch (const DatabaseError& error) {
    std::fprintf(stderr, "The server's database can't be written, so it goes on in memory: %s\n", error.what());
  }
  return OpenInMemory();
}

// What can't be read whole is never replaced.
std::unique_ptr<Database> Storage::OpenInMemory() {
  std::unique_ptr<Database> database;
  try {
    database = OpenCopyOfSqlite(settings_.SqliteFile);
    isCopy_ = true;
  } catch (const DatabaseError& error) {
    std::fprintf(stderr, "It begins anew there: %s\n", error.what());
    database = OpenSqlite({});
  }
  BringTablesUpToDate(*database);
  return database;
}

void Storage::ReturnIfPossible(std::unique_ptr<Database>& database) {
  if (!isCopy_ || !database) return;
  try {
    CheckRoom(settings_.SqliteFile);
    database = ReturnToSqlite(*database, settings_.SqliteFile);
    isCopy_ = false;
  } catch (const DatabaseError&) {
    // There is still no room.
  }
}

void Storage::Serve(std::unique_ptr<Database> database, size_t jobsAtOnce) {
  while (true) {
    std::vector<Job> jobs = AwaitJobs(jobsAtOnce);
    if (jobs.empty()) return ReturnIfPossible(database);
    CarryOut(database, jobs);
  }
}

std::vector<Storage::Job> Storage::AwaitJobs(size_t most) {
  std::unique_lock lock(mutex_);
  changed_.wait(lock, [this] { return isEnding_ || !jobs_.empty(); });
  std::vector<Job> jobs;
  for (; jobs.size() < most && !jobs_.empty(); jobs_.pop_front()) jobs.push_back(std::move(jobs_.front()));
  return jobs;
}

// The disk may have filled up since the last ones.
void Storage::CarryOut(std::unique_ptr<Database>& database, std::span<Job> jobs) {
  ReturnIfPossible(database);
  if (!TryToTransact(database, jobs) && settings_.OutlastsDisk) TryToTransact(database, jobs);
  for (Job& job : jobs) job.done(job.error);
}

// A connection whose transaction has failed as a whole is given up, and the next one is another.
bool Storage::TryToTransact(std::unique_ptr<Database>& database, std::span<Job> jobs) {
  for (Job& job : jobs) job.error = {};
  try {
    if (!database) database = Open();
    Transact(*database, jobs);
    return true;
  } catch (...) {
    database.reset();
    for (Job& job : jobs) job.error = std::current_exception();
    return false;
  }
}

void Storage::Transact(Database& database, std::span<Job> jobs) {
  const bool isShared = jobs.size() > 1;
  database.Begin();
  for (Job& job : jobs) {
    if (isShared) database.Run("SAVEPOINT job");
    try {
      job.work(database);
    } catch (...) {
      job.error = std::current_exception();
      if (!isShared) return database.RollBack();
      database.Run("ROLLBACK TO job");
    }
    if (isShared) database.Run("RELEASE job");
  }
  database.Commit();
}

}  // namespace Server
