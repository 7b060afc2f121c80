#pragma once

#include <optional>

#include "engine/base/date.h"

namespace App {

// The device's clock of a game whose frames don't wait for the real one: dates move with the frames.
// The data folder knows how far they have come, so that they never run backwards, however the last run has ended.
class FrameClock {
 public:
  explicit FrameClock(Engine::DateTime earliestStart);

  void Step(double seconds);  // runs one frame

 private:
  void MoveTo(Engine::DateTime date);

  Engine::DateTime nextStart_{};
  std::optional<Engine::DateTime> gameTimeAfterFrame_;
};

}  // namespace App
