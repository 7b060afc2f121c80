#pragma once

#include "game/core/log/slog.h"

namespace Game {

// What the debug console reads and changes. What it stores is in force again after a restart.
class SLog::Internals {
 public:
  static std::map<LogCat, LogVerbosity> GetLogLevels() { return Instance().currentLogLevels_; }
  static LogVerbosity GetLogLevel(LogCat category);

  // Like SLog::Mute, without a scope.
  static void BeginMute() { ++Instance().muteCount_; }
  static void EndMute() { --Instance().muteCount_; }
};

}  // namespace Game
