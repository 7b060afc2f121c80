#pragma once

#include <chrono>

namespace Engine {

// Holds frames to the pace of the device's clock.
class FramePace {
 public:
  double WaitForNext(double framesPerSecond);  // answers the seconds since the last one

 private:
  using Clock = std::chrono::steady_clock;
  Clock::time_point last_ = Clock::now();
  Clock::time_point due_ = last_;
};

}  // namespace Engine
