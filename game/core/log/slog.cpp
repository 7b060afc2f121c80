/*
 * Decides which log lines are written and gives them their final form. Output calls in the header
 * first ask IsCurrentlyLogging, and turn their values into text only if the answer is yes; Write
 * then fills in the message, adds category, colour and frame, and passes it to the engine's log.
 * Levels, focus and the mute count live in one shared instance, which starts from the defaults and
 * the stored preferences.
 */
#include "game/core/log/slog.h"

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/device/preferences.h"
#include "engine/scene/frame_loop.h"
#include "game/core/log/slog_internals.h"

namespace Game {

SLog& SLog::Instance() {
  static Engine::GameStatic<SLog> instance;
  return *instance;
}

SLog::SLog() {
  // The defaults come first, because the stored preferences overwrite them one category at a time.
  ResetToDefaults();
  LoadPreferences();
}

void SLog::ResetToDefaults() {
  currentLogLevels_ = {
      {LogCat::Temp, LogVerbosity::Warning},    {LogCat::GameplayEffect, LogVerbosity::Warning},
      {LogCat::Friends, LogVerbosity::Warning}, {LogCat::Backend, LogVerbosity::Warning},
      {LogCat::Store, LogVerbosity::Warning},   {LogCat::Season, LogVerbosity::Warning},
  };
  focusLogs_.clear();
}

void SLog::LoadPreferences() {
  for (const LogCat category : Internals::AllCategories()) {
    const std::string level = Engine::Preferences::Text(Internals::VerbosityKey(category));
    // A text that names no verbosity leaves the category at its default, or without an entry.
    if (const auto verbosity = Engine::ParseEnumeration<LogVerbosity>(level)) currentLogLevels_[category] = *verbosity;
    if (Engine::Preferences::Integer(Internals::FocusKey(category)) == 1) focusLogs_[category] = true;
  }
}

bool SLog::IsCurrentlyLogging(LogCat category, LogVerbosity verbosity) {
  SLog& log = Instance();
  // Errors and warnings get through a mute, but still have to pass the category's level below.
  if (verbosity > LogVerbosity::Warning && log.muteCount_ > 0) return false;
  // A category without a level gets an entry here at its first unmuted query, so it then shows up
  // in GetLogLevels too.
  const auto [level, isNew] = log.currentLogLevels_.try_emplace(category, UnknownLogVerbosity);
  // A category at Warning lets Error and Warning pass and holds back Log and whatever is more
  // detailed.
  return level->second >= verbosity;
}

bool SLog::IsFocusing(LogCat category) {
  return Instance().focusLogs_[category];
}

// A message that is no valid format for its values is written as it is: logging must not fail its caller.
static std::string FilledIn(const std::string& text, std::span<const Engine::FormatArgument> parameters) {
  // Without values the braces in a message are plain text and stay as they are. The trace helpers
  // rely on this, since their messages already contain printed values.
  if (parameters.empty()) return text;
  try {
    return Engine::FormatArguments(text, parameters);
  } catch (const Engine::FormatError&) {
    return text;
  }
}

void SLog::Write(LogCat category, LogVerbosity verbosity, std::string_view message,
                 std::span<const Engine::FormatArgument> parameters) const {
  // None would pass the test of every level, even of a category set to None.
  if (verbosity == LogVerbosity::None) return;
  std::string text = FilledIn(ToText(category) + ": " + std::string(message), parameters);
  if (prettyLogging_ && IsFocusing(category)) text = "<color='#92b4f2'>" + text + "</color>";
  // Added after the colour tags and the formatting, so the frame stands outside both.
  text += Engine::Format(" [@{0}]", Engine::Time::Frame());
  Engine::Log::Write(verbosity == LogVerbosity::Error     ? Engine::LogLevel::Error
                     : verbosity == LogVerbosity::Warning ? Engine::LogLevel::Warning
                                                          : Engine::LogLevel::Information,
                     text);
}

}  // namespace Game
