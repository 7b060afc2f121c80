#include "server/storage/storage.h"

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

std::unique_ptr<Database> Storage::Open() const {
  if (!settings_.PostgresConnection.empty()) return OpenPostgres(settings_.PostgresConnection);
  return settings_.WorksOnCopy ? OpenCopyOfSqlite(settings_.SqliteFile) : OpenSqlite(settings_.SqliteFile);
}

void Storage::Serve(std::unique_ptr<Database> database, size_t jobsAtOnce) {
  while (true) {
    std::vector<Job> jobs = AwaitJobs(jobsAtOnce);
    if (jobs.empty()) return;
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

// A connection whose transaction has failed as a whole is given up; the next jobs open another.
void Storage::CarryOut(std::unique_ptr<Database>& database, std::span<Job> jobs) const {
  try {
    if (!database) database = Open();
    Transact(*database, jobs);
  } catch (...) {
    database.reset();
    for (Job& job : jobs) job.error = std::current_exception();
  }
  for (Job& job : jobs) job.done(job.error);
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
