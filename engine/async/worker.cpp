/*
 * Runs work on background threads and reports its end to the main thread. Add queues a job, a
 * thread takes it and carries it out, then posts the completion, so the job's task ends in
 * RunPosted. One Workers object serves general jobs with up to four threads; the other has a
 * single thread, which keeps the jobs of WorkInTurn in order.
 */
#include "engine/async/worker.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/async/completion_source.h"
#include "engine/async/waits.h"
#include "engine/base/game_static.h"

namespace Engine {

struct Job {
  std::packaged_task<void()> work;
  CompletionSource<> done;  // for the main thread only
};

class Workers {
 public:
  explicit Workers(size_t mostThreads = std::clamp(std::thread::hardware_concurrency(), 1u, 4u))
      : mostThreads_(mostThreads) {}
  ~Workers();
  Task<> Add(std::packaged_task<void()> work);
  void Finish();

 private:
  void CarryOutJobs();

  size_t mostThreads_;
  std::mutex mutex_;
  std::condition_variable changed_, finished_;
  std::deque<std::unique_ptr<Job>> jobs_;
  size_t underWay_ = 0;
  bool isEnding_ = false;
  std::vector<std::thread> threads_;
};
static GameStatic<Workers> workers;

// A job under way is completed, but those still queued are dropped; TurnTaker calls Finish first
// so that its own are carried out.
Workers::~Workers() {
  {
    const std::lock_guard lock(mutex_);
    isEnding_ = true;
  }
  changed_.notify_all();
  for (std::thread& thread : threads_) thread.join();
}

void Workers::Finish() {
  std::unique_lock lock(mutex_);
  // Only the work is over by then; the tasks end later, when the posted completions run.
  finished_.wait(lock, [this] { return jobs_.empty() && underWay_ == 0; });
}

Task<> Workers::Add(std::packaged_task<void()> work) {
  auto job = std::make_unique<Job>(std::move(work));
  const Task<> done = job->done.Task();
  {
    const std::lock_guard lock(mutex_);
    jobs_.push_back(std::move(job));
  }
  changed_.notify_one();
  // threads_ is used outside the mutex, so calls to Add must not overlap.
  if (threads_.size() < mostThreads_) threads_.emplace_back([this] { CarryOutJobs(); });
  return done;
}

void Workers::CarryOutJobs() {
  while (true) {
    std::shared_ptr<Job> job;
    {
      std::unique_lock lock(mutex_);
      changed_.wait(lock, [this] { return isEnding_ || !jobs_.empty(); });
      if (isEnding_) return;
      job = std::move(jobs_.front());
      jobs_.pop_front();
      // Counted under the same lock as the pop, or Finish could see an empty queue while a job is
      // about to run.
      ++underWay_;
    }
    job->work();
    {
      const std::lock_guard lock(mutex_);
      --underWay_;
    }
    finished_.notify_all();
    // Moved, not copied: the last one to hold the job frees it, and that must be the main thread.
    Post([job = std::move(job)] { job->done.TrySetResult(); });
  }
}

Task<> CarryOutElsewhere(std::packaged_task<void()> work) {
  return workers->Add(std::move(work));
}

namespace {
struct TurnTaker {
  ~TurnTaker() { worker.Finish(); }
  Workers worker{/*mostThreads=*/1};
  bool hasThread = false;
};
}  // namespace
static GameStatic<TurnTaker> turnTaker;

void WorkInTurn::UseThread() {
  turnTaker->hasThread = true;
}

Task<> WorkInTurn::Run(std::function<void()> work) {
  std::packaged_task<void()> task(std::move(work));
  // An error stays in this future, and the job's own task ends without it; get() below throws it
  // to whoever awaits Run, with or without a thread.
  auto outcome = task.get_future();
  if (turnTaker->hasThread) {
    co_await turnTaker->worker.Add(std::move(task));
  } else {
    task();
  }
  outcome.get();
}

void WorkInTurn::Finish() {
  turnTaker->worker.Finish();
}

}  // namespace Engine
