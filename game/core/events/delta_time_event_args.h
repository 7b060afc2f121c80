#pragma once

namespace Game::Event {

// For events that tell how much time has passed.
// Waiting: for programmers.
struct DeltaTimeEventArgs {
  float deltaTime;
};

}  // namespace Game::Event
