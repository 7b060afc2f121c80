/*
 * Changes the levels and focus of the shared log and keeps the stored preferences in step. A
 * change takes effect in memory at once, and the keys written here are the ones that
 * SLog::LoadPreferences reads when the log is next built. Each method that stores something ends
 * with a single Save.
 */
#include "game/core/log/slog_internals.h"

#include "engine/device/preferences.h"

namespace Game {

std::vector<LogCat> SLog::Internals::AllCategories() {
  std::vector<LogCat> categories;
  for (const auto& member : Engine::NamesOf<LogCat>().Members()) {
    categories.push_back(static_cast<LogCat>(member.value));
  }
  return categories;
}

LogVerbosity SLog::Internals::GetLogLevel(LogCat category) {
  // Looks without adding an entry, unlike IsCurrentlyLogging, so that a query doesn't change the
  // map.
  const auto level = Instance().currentLogLevels_.find(category);
  return level == Instance().currentLogLevels_.end() ? UnknownLogVerbosity : level->second;
}

void SLog::Internals::SetLogLevel(LogCat category, LogVerbosity verbosity, SaveLogPrefBehavior saveBehavior) {
  Instance().currentLogLevels_[category] = verbosity;
  if (saveBehavior == SaveLogPrefBehavior::Manual) return;
  Engine::Preferences::SetText(VerbosityKey(category), ToText(verbosity));
  Engine::Preferences::Save();
}

void SLog::Internals::SetAllLogLevels(LogVerbosity verbosity) {
  for (const LogCat category : AllCategories()) {
    // Manual keeps SetLogLevel from saving for each category; the one Save after the loop covers
    // them together.
    SetLogLevel(category, verbosity, SaveLogPrefBehavior::Manual);
    Engine::Preferences::SetText(VerbosityKey(category), ToText(verbosity));
  }
  Engine::Preferences::Save();
}

void SLog::Internals::ResetAllLogLevels() {
  Instance().ResetToDefaults();
  for (const LogCat category : AllCategories()) {
    // With the keys left in place, the next start would bring the old levels and focus back over
    // the defaults.
    Engine::Preferences::Delete(VerbosityKey(category));
    Engine::Preferences::Delete(FocusKey(category));
  }
  Engine::Preferences::Save();
}

void SLog::Internals::FocusLog(LogCat category, bool isFocused) {
  Instance().focusLogs_[category] = isFocused;
  // Losing the focus is stored as 0, and LoadPreferences takes nothing but 1 as focused.
  Engine::Preferences::SetInteger(FocusKey(category), isFocused ? 1 : 0);
  Engine::Preferences::Save();
}

}  // namespace Game
