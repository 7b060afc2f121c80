#pragma once

#include "engine/base/date.h"

namespace Game {

// The "now" of every timer. It begins at the last time that the backend gave, and stands still until the backend has
// answered in this run; the profile keeps it going from then on.
class ServerClock {
 public:
  static Engine::DateTime GetServerTime();
  static double GetServerTimestamp();                 // milliseconds since 1970
  static void SkipServerTime(Engine::DateTime time);  // until the backend's next answer
};

}  // namespace Game
