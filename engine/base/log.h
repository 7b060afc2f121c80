#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/base/text.h"

namespace Engine {

enum class LogLevel { Information, Warning, Error };

// The engine's log: everything that a developer must be able to read after a run.
class Log {
 public:
  // The texts are numbered formats: Log::Error("Missing prefab {0}", name).
  template <class... Args>
  static void Information(std::string_view format, const Args&... args) {
    Write(LogLevel::Information, Format(format, args...));
  }
  template <class... Args>
  static void Warning(std::string_view format, const Args&... args) {
    Write(LogLevel::Warning, Format(format, args...));
  }
  template <class... Args>
  static void Error(std::string_view format, const Args&... args) {
    Write(LogLevel::Error, Format(format, args...));
  }
  static void Write(LogLevel level, const std::string& text);

  // Hears every line, after it was written.
  static Event<LogLevel, const std::string&>& Written();
  // A run of the tests keeps its output readable and listens instead.
  static void SetQuiet(bool quiet);
};

// What went wrong, in words. To be called where an error is being caught.
std::string CaughtErrorText();

}  // namespace Engine
