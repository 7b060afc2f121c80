#include "engine/async/task.h"

#include "engine/async/completion_source.h"
#include "engine/base/game_static.h"
#include "engine/base/log.h"

namespace Engine {

TaskState::~TaskState() {
  if (!isDone_ || isSeen_ || outcome_ != TaskOutcome::Failed) return;
  try {
    std::rethrow_exception(error_);
  } catch (...) {
    Log::Error("Unhandled error: {0}", CaughtErrorText());
  }
}

void TaskState::SetError(std::exception_ptr error) {
  error_ = std::move(error);
  outcome_ = TaskOutcome::Failed;
  try {
    std::rethrow_exception(error_);
  } catch (const OperationCanceled&) {
    outcome_ = TaskOutcome::Cancelled;
  } catch (...) {
  }
}

void TaskState::Finish() {
  const TaskStatePointer kept(this);
  isDone_ = true;
  while (TaskWaiter* waiter = waiters_.PopFront()) waiter->waiting.resume();
}

void TaskOwner::EndTasks() {
  // All frames go before anybody hears of it: the coroutines await each other, and none may wake up for that.
  std::vector<TaskStatePointer> ended;
  while (Coroutine* coroutine = coroutines_.PopFront()) {
    if (coroutine->isRunning_) {
      coroutine->isEnding_ = true;
    } else {
      ended.push_back(coroutine->state_);
      coroutine->Destroy();
    }
  }
  for (const TaskStatePointer& state : ended) {  // who hears of it may destroy this owner
    state->SetError(std::make_exception_ptr(OperationCanceled()));
    state->Finish();
  }
}

void TaskOwner::EndTasksForGood() {
  hasEnded_ = true;
  EndTasks();
}

TaskOwner& TaskOwner::Game() {
  static GameStatic<TaskOwner> owner;
  return *owner;
}

void Coroutine::Destroy() {
  const auto kept = std::move(keepsAlive_);
  self_.destroy();
}

void Coroutine::Cancel() {
  const TaskStatePointer state = state_;
  Destroy();
  state->SetError(std::make_exception_ptr(OperationCanceled()));
  state->Finish();
}

#if defined(__has_feature)
#if __has_feature(address_sanitizer)
#define WITHOUT_FRAME_POOL  // the sanitizer must see each frame's own end
#endif
#endif

#ifdef WITHOUT_FRAME_POOL
void* Coroutine::AllocateFrame(size_t size) {
  return ::operator new(size);
}
void Coroutine::FreeFrame(void* frame, size_t) {
  ::operator delete(frame);
}
#else
// Frames come in steps of 64 bytes; each step keeps its free frames in a chain.
struct FreeFrameLink {
  FreeFrameLink* next;
};
static constexpr size_t frameStep = 64;
static FreeFrameLink* freeFrames[16];

void* Coroutine::AllocateFrame(size_t size) {
  const size_t steps = (size + frameStep - 1) / frameStep;
  if (steps >= std::size(freeFrames)) return ::operator new(size);
  if (FreeFrameLink* free = freeFrames[steps]) {
    freeFrames[steps] = free->next;
    return free;
  }
  return ::operator new(steps * frameStep);
}

void Coroutine::FreeFrame(void* frame, size_t size) {
  const size_t steps = (size + frameStep - 1) / frameStep;
  if (steps >= std::size(freeFrames)) return ::operator delete(frame);
  freeFrames[steps] = new (frame) FreeFrameLink{freeFrames[steps]};
}
#endif

Task<> WhenAll(std::vector<Task<>> tasks) {
  for (const Task<>& task : tasks) {
    try {
      co_await task;
    } catch (...) {  // asked again below, when all have ended
    }
  }
  for (const Task<>& task : tasks) task.Result();
}

static Task<> TellEnd(Task<> task, size_t place, std::shared_ptr<CompletionSource<size_t>> first) {
  try {
    co_await task;
  } catch (...) {  // ended is ended; who wants the error awaits the task itself
  }
  first->TrySetResult(place);
}

Task<size_t> WhenAny(std::vector<Task<>> tasks) {
  const auto first = std::make_shared<CompletionSource<size_t>>();
  for (size_t place = 0; place < tasks.size(); ++place) (void)TellEnd(tasks[place], place, first);
  co_return co_await first->Task();
}

}  // namespace Engine
