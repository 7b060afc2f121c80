/*
 * Keeps a list of functions for each phase of a frame, sorted by their order, and runs them in
 * turn; an error in one doesn't stop the next.
 */
#include "engine/scene/frame_system.h"

#include <map>

#include "engine/base/log.h"

namespace Engine {

static std::multimap<int, void (*)()>& SystemsOf(FramePhase phase) {
  // Made at the first call, since static objects in other files may register before this file's
  // own are set up.
  static std::map<FramePhase, std::multimap<int, void (*)()>> systems;
  return systems[phase];
}

FrameSystem::FrameSystem(FramePhase phase, void (*step)(), int order) {
  SystemsOf(phase).emplace(order, step);
}

void FrameSystem::Run(FramePhase phase) {
  for (const auto& [order, step] : SystemsOf(phase)) {
    try {
      step();
    } catch (...) {
      Log::Error("Unhandled error: {0}", CaughtErrorText());
    }
  }
}

}  // namespace Engine
