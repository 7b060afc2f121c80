#pragma once

#include <functional>
#include <future>

#include "engine/async/task.h"

namespace Engine {

Task<> CarryOutElsewhere(std::packaged_task<void()> work);

// Runs the work on another thread; its result or error arrives on the main thread in a later frame step.
//
//   const Image image = co_await RunElsewhere([bytes] { return Decode(bytes); });
//
// The work has what it carries to itself: no objects of the scenes, references, tasks, tokens, statics or the log.
// The end of the game waits for work that has begun and drops the rest.
template <class Work>
Task<std::invoke_result_t<Work&>> RunElsewhere(Work work) {
  std::packaged_task<std::invoke_result_t<Work&>()> task(std::move(work));
  auto outcome = task.get_future();
  co_await CarryOutElsewhere(std::packaged_task<void()>(std::move(task)));
  co_return outcome.get();
}

// Carries out what can't be dropped and must happen in the order of the calls, such as saves. A game that a player
// watches lets another thread do so, and no frame waits for a disk. Else it happens inside the call, so that a run can
// be repeated frame for frame.
class WorkInTurn {
 public:
  static void UseThread();  // from now on. The end of the game waits for all that it was given.
  // Like that for RunElsewhere, the work has all to itself. The task ends with it.
  static Task<> Run(std::function<void()> work);
  static void Finish();  // waits for all of it here
};

}  // namespace Engine
