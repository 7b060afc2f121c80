#pragma once

#include <stdexcept>

namespace Game {

// An object can't be copied or sent, or what came makes no object.
struct SerializationError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

}  // namespace Game
