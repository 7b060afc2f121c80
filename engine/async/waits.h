#pragma once

#include <functional>
#include <map>
#include <memory_resource>

#include "engine/async/task.h"

namespace Engine {

class FrameWait;
using WaitsByTime = std::pmr::multimap<double, FrameWait*>;  // by when they are due

// A coroutine that waits for a later moment of the frame loop. A cancelled token ends the wait at once, by an
// OperationCanceled.
class FrameWait : public Link {
 public:
  bool await_ready() const { return token_.IsCancelled(); }
  void await_suspend(std::coroutine_handle<> self);
  void await_resume() const { token_.ThrowIfCancelled(); }

 protected:
  explicit FrameWait(CancellationToken token) : token_(std::move(token)) {}
  ~FrameWait() { LeaveTimetable(); }

 private:
  friend class FrameWaits;
  friend struct WaitLists;
  virtual void Join() = 0;
  void LeaveTimetable();

  CancellationToken token_;
  CancellationRegistration registration_;
  std::coroutine_handle<> waiting_;
  uint64_t frame_ = 0;  // in which it began
  WaitsByTime* timetable_ = nullptr;
  WaitsByTime::iterator entry_;
};

// co_await NextFrame{};
class NextFrame final : public FrameWait {
 public:
  explicit NextFrame(CancellationToken token = {}) : FrameWait(std::move(token)) {}

 private:
  void Join() override;
};

// The moment after all hooks of this frame.
class EndOfFrame final : public FrameWait {
 public:
  explicit EndOfFrame(CancellationToken token = {}) : FrameWait(std::move(token)) {}

 private:
  void Join() override;
};

// Game time: it stands still while the time scale is 0. At least until the next frame.
class Seconds final : public FrameWait {
 public:
  explicit Seconds(double seconds, CancellationToken token = {}) : FrameWait(std::move(token)), seconds_(seconds) {}

 private:
  void Join() override;
  double seconds_;
};

// The same on the player's own clock.
class RealSeconds final : public FrameWait {
 public:
  explicit RealSeconds(double seconds, CancellationToken token = {}) : FrameWait(std::move(token)), seconds_(seconds) {}

 private:
  void Join() override;
  double seconds_;
};

// The frame loop's side of the waits: it calls these in its order.
class FrameWaits {
 public:
  static void BeginFrame(double scaledSeconds, double realSeconds);
  static void ResumeDue();
  static void ResumeEndOfFrame();
  static void RunPosted();
  static void DropPosted();  // at the end of the game

 private:
  friend class FrameWait;
  friend class NextFrame;
  friend class EndOfFrame;
  friend class Seconds;
  friend class RealSeconds;

  static void JoinByTime(WaitsByTime& waits, FrameWait& wait, double due);
  static void ResumeNextFrame();
  static void ResumeUntil(WaitsByTime& waits, double now);
  static void Resume(FrameWait& wait);
};

// Runs the action on the main thread in the next frame step. The one call that any thread may make.
void Post(std::function<void()> action);

}  // namespace Engine
