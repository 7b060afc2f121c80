#pragma once

#include <functional>
#include <memory>

#include "engine/async/task.h"

namespace Game {

// Keeps only the latest run: each new one cancels the one before.
// Waiting: for programmers.
class UniqueTask : public Engine::TaskOwner {
 public:
  ~UniqueTask() { Cancel(); }

  // Ends as the work does; work that was cancelled ends as it sees fit.
  Engine::Task<> RunTask(std::function<Engine::Task<>(Engine::CancellationToken)> func,
                         Engine::CancellationToken token = {});
  void Cancel();

 private:
  using Source = std::shared_ptr<Engine::CancellationSource>;
  void End(const Source& run);

  Source current_;
};

}  // namespace Game
