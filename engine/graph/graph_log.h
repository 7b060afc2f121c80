#pragma once

#include "engine/base/log.h"

namespace Engine {

struct GraphMessage {
  LogLevel level;
  std::string text;
  bool isTakenOver = false;  // a listener sets it to keep the message out of the engine's log
};

// What the behaviour graphs have to tell.
class GraphLog {
 public:
  static void Write(LogLevel level, std::string text);
  static Event<GraphMessage&>& Messages();
};

}  // namespace Engine
