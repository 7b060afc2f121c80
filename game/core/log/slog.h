#pragma once

#include <exception>
#include <map>
#include <span>
#include <string>
#include <string_view>

#include "game/core/log/log_category.h"
#include "game/core/log/pretty_print.h"
#include "game/core/log/slog_scopes.h"

namespace Game {

// The game's log. A line belongs to a category and is written when its verbosity doesn't exceed the category's level:
//
//   SLog::Warning(LogCat::Quest, "{0} has no objective {1}", quest, index);
//
// Only a build with the option GAME_LOG writes. In others the calls do nothing, so hand values over as they are and
// leave their texts to the log. What the shipped game has to tell goes to Engine::Log.
class SLog {
 public:
#ifdef GAME_LOG
  static constexpr bool isWriting = true;
#else
  static constexpr bool isWriting = false;
#endif

  template <class... Values>
  static void Error(LogCat category, std::string_view message, const Values&... parameters) {
    Output(category, LogVerbosity::Error, message, parameters...);
  }
  template <class... Values>
  static void Warning(LogCat category, std::string_view message, const Values&... parameters) {
    Output(category, LogVerbosity::Warning, message, parameters...);
  }
  template <class... Values>
  static void Log(LogCat category, std::string_view message, const Values&... parameters) {
    Output(category, LogVerbosity::Log, message, parameters...);
  }
  template <class... Values>
  static void Verbose(LogCat category, std::string_view message, const Values&... parameters) {
    Output(category, LogVerbosity::Verbose, message, parameters...);
  }
  template <class... Values>
  static void VeryVerbose(LogCat category, std::string_view message, const Values&... parameters) {
    Output(category, LogVerbosity::VeryVerbose, message, parameters...);
  }
  template <class... Values>
  static void Trace(LogCat category, std::string_view message, const Values&... parameters) {
    Output(category, LogVerbosity::Trace, message, parameters...);
  }
  template <class... Values>
  static void PerformanceCheckpoint(std::string_view message, const Values&... parameters) {
    Output(LogCat::Performance, LogVerbosity::Log, message, parameters...);
  }
  static void Exception(LogCat category, const std::exception& exception, std::string_view message = {}) {
    Output(category, LogVerbosity::Error, message.empty() ? "{1}" : "{0} {1}", message, exception);
  }

  // The value as the rich text that log lines and the text forms of records are made of. With a class named, it has
  // the colour of that one: P<GameplayTag>(name).
  template <class T = void, class V>
  static std::string P(const V& value) {
    if constexpr (std::is_void_v<T>) {
      return PrettyPrint(value);
    } else {
      return Detail::InColorOfExactly(typeid(T), Detail::ExpandToString(value));
    }
  }

  [[nodiscard]] static SLogMuteHelper Mute() { return SLogMuteHelper(); }

  // Follows a method that takes long: auto trace = SLog::ScopeTrace(LogCat::Loading, *this, {scene});
  [[nodiscard]] static SLogTraceHelper ScopeTrace(LogCat category, const TraceOwner& owner,
                                                  TraceParameters parameters = {},
                                                  std::source_location caller = std::source_location::current());
  // Tells only that it was called.
  static void TraceCall(LogCat category, const TraceOwner& owner, TraceParameters parameters = {},
                        std::source_location caller = std::source_location::current());

  static bool IsCurrentlyLogging(LogCat category, LogVerbosity verbosity);
  static bool IsFocusing(LogCat category);

  // What an output call does in a build that writes.
  template <class... Values>
  static void ExecLog(LogCat category, LogVerbosity verbosity, std::string_view message, const Values&... parameters) {
    if (!IsCurrentlyLogging(category, verbosity)) return;
    const std::array<Engine::FormatArgument, sizeof...(Values)> texts{Engine::FormatArgument{P(parameters), {}}...};
    Instance().Write(category, verbosity, message, texts);
  }

  static constexpr LogVerbosity UnknownLogVerbosity = LogVerbosity::Warning;  // of a category without a level

  static bool PrettyLogging() { return Instance().prettyLogging_; }  // in colours
  static void SetPrettyLogging(bool pretty) { Instance().prettyLogging_ = pretty; }

  class Internals;  // slog_internals.h: what the debug console reads and changes

  SLog();

 private:
  template <class... Values>
  static void Output(LogCat category, LogVerbosity verbosity, std::string_view message, const Values&... parameters) {
    if constexpr (isWriting) ExecLog(category, verbosity, message, parameters...);
  }
  static SLog& Instance();
  void Write(LogCat category, LogVerbosity verbosity, std::string_view message,
             std::span<const Engine::FormatArgument> parameters) const;
  void ResetToDefaults();
  void LoadPreferences();

  std::map<LogCat, LogVerbosity> currentLogLevels_;
  std::map<LogCat, bool> focusLogs_;
  int muteCount_ = 0;
  bool prettyLogging_ = true;
};

}  // namespace Game
