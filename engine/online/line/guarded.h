#pragma once

#include "engine/base/log.h"

namespace Engine {

// For the game's code that a message sets off: if it throws, it is logged and ends alone.
void Guarded(std::string_view what, const auto& call) {
  try {
    call();
  } catch (...) {
    Log::Error("{0}: {1}", what, CaughtErrorText());
  }
}

}  // namespace Engine
