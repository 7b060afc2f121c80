#pragma once

#include <string>

#include "engine/json/json.h"

namespace Game {

// One of the services that hear what the player does.
class TrackingConsumer {
 public:
  virtual ~TrackingConsumer() = default;

  std::string Name;
  virtual void TrackEvent(const std::string& eventName, Engine::Json& parameters) = 0;
};

}  // namespace Game
