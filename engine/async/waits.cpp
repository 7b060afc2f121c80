/*
 * Parks coroutines until a later moment of the frame loop and resumes them from there. A wait
 * notes the current frame and joins a list or a map sorted by due time; BeginFrame advances the
 * frame number and both clocks, and the Resume functions then wake what is due. Posted actions
 * take a separate way, through a queue under a mutex.
 */
#include "engine/async/waits.h"

#include <mutex>

#include "engine/base/game_static.h"
#include "engine/base/log.h"

namespace Engine {

struct WaitLists {
  uint64_t frame = 1;
  double gameTime = 0;
  double realTime = 0;
  LinkedList<FrameWait> nextFrame, endOfFrame;
  std::pmr::unsynchronized_pool_resource entries;  // so that a loop of waits allocates nothing
  WaitsByTime byGameTime{&entries}, byRealTime{&entries};

  // A wait may outlive the maps; with its pointer cleared it doesn't try to erase itself from a
  // destroyed one.
  ~WaitLists() {
    for (WaitsByTime* waits : {&byGameTime, &byRealTime}) {
      for (const auto& [due, wait] : *waits) wait->timetable_ = nullptr;
    }
  }
};
static GameStatic<WaitLists> lists;

void FrameWait::await_suspend(std::coroutine_handle<> self) {
  waiting_ = self;
  frame_ = lists->frame;
  Join();
  if (token_.CanBeCancelled()) registration_ = token_.Register([this] { FrameWaits::Resume(*this); });
}

void FrameWait::LeaveTimetable() {
  if (timetable_) std::exchange(timetable_, nullptr)->erase(entry_);
}

void NextFrame::Join() {
  lists->nextFrame.Add(*this);
}
void EndOfFrame::Join() {
  lists->endOfFrame.Add(*this);
}
void Seconds::Join() {
  // Begun at game time 2.0, a wait of 0.5 is due at 2.5. A negative one counts as 0 and is due
  // now, yet ResumeUntil holds it back until the next frame.
  FrameWaits::JoinByTime(lists->byGameTime, *this, lists->gameTime + std::max(0.0, seconds_));
}
void RealSeconds::Join() {
  FrameWaits::JoinByTime(lists->byRealTime, *this, lists->realTime + std::max(0.0, seconds_));
}

void FrameWaits::JoinByTime(WaitsByTime& waits, FrameWait& wait, double due) {
  wait.timetable_ = &waits;
  wait.entry_ = waits.emplace(due, &wait);
}

void FrameWaits::Resume(FrameWait& wait) {
  // Both come before resume(), which may destroy the wait.
  wait.Leave();
  wait.LeaveTimetable();
  wait.waiting_.resume();
}

void FrameWaits::BeginFrame(double scaledSeconds, double realSeconds) {
  ++lists->frame;
  lists->gameTime += scaledSeconds;
  lists->realTime += realSeconds;
}

// What is due leaves the list first, so that waits which begin meanwhile stay for a later frame.
void FrameWaits::ResumeNextFrame() {
  LinkedList<FrameWait> due;
  LinkedList<FrameWait>& waits = lists->nextFrame;
  while (waits.Front() && waits.Front()->frame_ < lists->frame) due.Add(*waits.Front());
  while (FrameWait* wait = due.Front()) Resume(*wait);
}

void FrameWaits::ResumeUntil(WaitsByTime& waits, double now) {
  // Collecting leaves the map as it is, so the iterator stays valid; Resume erases each entry
  // later.
  LinkedList<FrameWait> due;
  for (auto entry = waits.begin(); entry != waits.end() && entry->first <= now; ++entry) {
    if (entry->second->frame_ < lists->frame) due.Add(*entry->second);
  }
  while (FrameWait* wait = due.Front()) Resume(*wait);
}

void FrameWaits::ResumeDue() {
  ResumeNextFrame();
  ResumeUntil(lists->byGameTime, lists->gameTime);
  ResumeUntil(lists->byRealTime, lists->realTime);
}

void FrameWaits::ResumeEndOfFrame() {
  LinkedList<FrameWait> due;
  due.Take(lists->endOfFrame);
  while (FrameWait* wait = due.Front()) Resume(*wait);
}

struct PostedActions {
  std::mutex mutex;
  std::vector<std::function<void()>> actions;
};
static PostedActions& Posted() {
  static PostedActions posted;  // other threads use it, so it isn't part of what a new game drops
  return posted;
}

void Post(std::function<void()> action) {
  const std::lock_guard lock(Posted().mutex);
  Posted().actions.push_back(std::move(action));
}

static std::vector<std::function<void()>> TakePosted() {
  const std::lock_guard lock(Posted().mutex);
  // Swapped out under the lock and run without it, so an action may call Post itself; what it adds
  // waits for the next RunPosted.
  return std::exchange(Posted().actions, {});
}
void FrameWaits::RunPosted() {
  for (const auto& action : TakePosted()) {
    try {
      action();
    } catch (...) {
      Log::Error("Unhandled error: {0}", CaughtErrorText());
    }
  }
}
void FrameWaits::DropPosted() {
  TakePosted();
}

}  // namespace Engine
