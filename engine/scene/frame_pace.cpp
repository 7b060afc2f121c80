#include "engine/scene/frame_pace.h"

#include <algorithm>
#include <thread>
#include <utility>

namespace Engine {

// Counted from when the last one was due, since sleep always lasts a little longer. What is late is not made up for.
double FramePace::WaitForNext(double framesPerSecond) {
  const auto shortest = std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(1 / framesPerSecond));
  due_ = std::max(due_ + shortest, Clock::now());
  std::this_thread::sleep_until(due_);
  const Clock::time_point before = std::exchange(last_, Clock::now());
  return std::chrono::duration<double>(last_ - before).count();
}

}  // namespace Engine
