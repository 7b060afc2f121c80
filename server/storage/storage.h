#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

#include "server/storage/database.h"

namespace Server {

struct StorageSettings {
  std::filesystem::path SqliteFile{};  // in memory when it is empty
  std::string PostgresConnection{};    // when there is one, it is used in place of SQLite
  bool OutlastsDisk = false;           // while the SQLite file can't be written, all goes on in memory
  bool HasThreads = true;              // without them, all happens inside the call: every run is the same
};

// Runs transactions on the threads of the database. What has gone on in memory is in the file with the first one for
// which there is room again, or at the end.
class Storage {
 public:
  // All of the work happens, or, when it throws, none.
  using Work = std::function<void(Database&)>;
  // Called once the work is on the disk, or with what went wrong. On a thread of the database.
  using Done = std::function<void(std::exception_ptr)>;

  explicit Storage(StorageSettings settings);  // throws DatabaseError when the database can't be had, or TablesAreNewer
  ~Storage();                                  // finishes what it was given, and what that leads to

  void Run(Work work, Done done);
  bool HasThreads() const { return settings_.HasThreads; }

 private:
  struct Job {
    Work work;
    Done done;
    std::exception_ptr error{};
  };

  std::unique_ptr<Database> Open();
  std::unique_ptr<Database> OpenInMemory();
  void ReturnIfPossible(std::unique_ptr<Database>& database);
  void Serve(std::unique_ptr<Database> database, size_t jobsAtOnce);
  std::vector<Job> AwaitJobs(size_t most);
  void CarryOut(std::unique_ptr<Database>& database, std::span<Job> jobs);
  bool TryToTransact(std::unique_ptr<Database>& database, std::span<Job> jobs);
  static void Transact(Database& database, std::span<Job> jobs);

  StorageSettings settings_;
  bool isCopy_ = false;                 // the database is one in memory, and goes back into the file
  std::unique_ptr<Database> database_;  // when there are no threads
  std::mutex mutex_;
  std::condition_variable changed_;
  std::deque<Job> jobs_;
  bool isEnding_ = false;
  std::vector<std::jthread> threads_;
};

}  // namespace Server
