#include "game/core/async/unique_task.h"

#include "game/core/async/more_async.h"

namespace Game {

Engine::Task<> UniqueTask::RunTask(std::function<Engine::Task<>(Engine::CancellationToken)> func,
                                   Engine::CancellationToken token) {
  const Source run = std::make_shared<Engine::CancellationSource>(std::initializer_list{token});
  Source previous = std::exchange(current_, run);
  // Whoever hears of this may begin a newer run, which then cancels this one.
  if (previous) MoreAsync::CancelAndDispose(previous);
  try {
    co_await func(run->Token());
  } catch (...) {
    End(run);
    throw;
  }
  End(run);
}

void UniqueTask::End(const Source& run) {
  if (current_ == run) Cancel();
}

void UniqueTask::Cancel() {
  if (current_) MoreAsync::CancelAndDispose(current_);
}

}  // namespace Game
