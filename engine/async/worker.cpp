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
  ~Workers();
  void Add(std::unique_ptr<Job> job);

 private:
  void CarryOutJobs();

  std::mutex mutex_;
  std::condition_variable changed_;
  std::deque<std::unique_ptr<Job>> jobs_;
  bool isEnding_ = false;
  std::vector<std::thread> threads_;
};
static GameStatic<Workers> workers;

Workers::~Workers() {
  {
    const std::lock_guard lock(mutex_);
    isEnding_ = true;
  }
  changed_.notify_all();
  for (std::thread& thread : threads_) thread.join();
}

void Workers::Add(std::unique_ptr<Job> job) {
  static const size_t mostThreads = std::clamp(std::thread::hardware_concurrency(), 1u, 4u);
  {
    const std::lock_guard lock(mutex_);
    jobs_.push_back(std::move(job));
  }
  changed_.notify_one();
  if (threads_.size() < mostThreads) threads_.emplace_back([this] { CarryOutJobs(); });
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
    }
    job->work();
    // Moved, not copied: the last one to hold the job frees it, and that must be the main thread.
    Post([job = std::move(job)] { job->done.TrySetResult(); });
  }
}

Task<> CarryOutElsewhere(std::packaged_task<void()> work) {
  auto job = std::make_unique<Job>(std::move(work));
  const Task<> done = job->done.Task();
  workers->Add(std::move(job));
  return done;
}

}  // namespace Engine
