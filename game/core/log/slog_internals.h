#pragma once

#include <vector>

#include "game/core/log/slog.h"

namespace Game {

// What the debug console reads and changes. Stored changes are in force again after a restart.
class SLog::Internals {
 public:
  static std::vector<LogCat> AllCategories();
  static std::map<LogCat, LogVerbosity> GetLogLevels() { return Instance().currentLogLevels_; }
  static LogVerbosity GetLogLevel(LogCat category);

  enum class SaveLogPrefBehavior { Automatic, Manual };  // whether the new level is stored
  static void SetLogLevel(LogCat category, LogVerbosity verbosity, SaveLogPrefBehavior saveBehavior);
  static void SetAllLogLevels(LogVerbosity verbosity);
  static void ResetAllLogLevels();  // takes the focus away too
  static void FocusLog(LogCat category, bool isFocused);

  // Under which the level and the focus of a category are stored.
  static std::string VerbosityKey(LogCat category) { return "Log." + ToText(category); }
  static std::string FocusKey(LogCat category) { return "FocusLog." + ToText(category); }

  // Like SLog::Mute, without a scope.
  static void BeginMute() { ++Instance().muteCount_; }
  static void EndMute() { --Instance().muteCount_; }
};

}  // namespace Game
