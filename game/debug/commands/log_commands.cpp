// The commands for what is logged, and how much of it.
#include <limits>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/reflect/commands.h"
#include "game/core/log/slog_internals.h"
#include "game/debug/commands/suggestions.h"

namespace Game {
namespace {

// Exists to fix the third argument, so that the command itself needs only a category and a level.
void SLog_SetCategoryLevel(LogCat category, LogVerbosity newLevel) {
  SLog::Internals::SetLogLevel(category, newLevel, SLog::Internals::SaveLogPrefBehavior::Automatic);
}

void SLog_List() {
  for (const LogCat category : SLog::Internals::AllCategories()) {
    Engine::Log::Information("\t{0}\t{1}", category, SLog::Internals::GetLogLevel(category));
  }
}

void Debug_ThrowException() {
  // Puts an infinite float through the log's formatting before the throw, so one command exercises
  // both.
  Engine::Log::Information("{0}", std::numeric_limits<float>::infinity());
  throw std::runtime_error("DebugMenu test exception please ignore");
}

std::span<const Engine::Command> LogCommands() {
  using Engine::CommandFor;
  // Shared by the rows below: the category by "slog" and "focus.slog", the level by "slog" and
  // "all.slog". Both take their suggestions from the members of the enum, so a new member is
  // offered without a change here.
  const Engine::CommandParameter category{"category", &Engine::SuggestMembers<LogCat>};
  const Engine::CommandParameter level{"newLevel", &Engine::SuggestMembers<LogVerbosity>};
  // The rows that need no fixed arguments point straight at the functions of SLog::Internals, so a
  // change to one of those signatures changes what the command expects.
  static const Engine::Command commands[] = {
      CommandFor<&SLog_SetCategoryLevel>("slog", "Change logging level for a category.", {category, level}),
      CommandFor<&SLog::Internals::SetAllLogLevels>("all.slog", "Changing logging level of all categories", {level}),
      CommandFor<&SLog::Internals::FocusLog>("focus.slog", "Focus this log true/false",
                                             {category, {"isFocused", &BoolAutoComplete}}),
      CommandFor<&SLog::Internals::ResetAllLogLevels>("reset.slog", "Resets all log levels back to the defaults"),
      CommandFor<&SLog_List>("list.slog", "Lists all the categories and their current log level"),
      CommandFor<&Debug_ThrowException>("ThrowException"),
  };
  return commands;
}
const Engine::CommandList logCommandList(&LogCommands);

}  // namespace
}  // namespace Game
