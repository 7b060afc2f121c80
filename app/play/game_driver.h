#pragma once

#include <optional>

#include "app/play/arguments.h"
#include "app/play/frame_clock.h"
#include "engine/scene/frame_pace.h"
#include "engine/window/window.h"

namespace App {

// Drives the frames: in a window at the pace of the clock, or headless as fast as they go.
class GameDriver {
 public:
  explicit GameDriver(const Arguments& arguments);

  bool GoesOn() const;  // not after Ctrl-C, the closing of the window, or the frames that were asked for
  void RunFrame();
  void StandStill();  // for the moment that has passed since the last call: the window answers, the game doesn't move

 private:
  int UsefulFrameRate() const;
  bool TakeEvents();  // false while the game is paused

  std::optional<int64_t> lastFrame_;
  std::optional<FrameClock> clock_;
  std::optional<Engine::Window> window_;
  Engine::FramePace pace_;
};

}  // namespace App
