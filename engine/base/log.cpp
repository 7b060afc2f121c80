/*
 * Prints each line unless quiet, then raises it to the listeners in either case. Both settings
 * live in one state, which ResetGameStatics drops.
 */
#include "engine/base/log.h"

#include <cstdio>

#include "engine/base/game_static.h"

namespace Engine {

struct LogState {
  Event<LogLevel, const std::string&> written;
  bool quiet = false;
};
static GameStatic<LogState> state;

void Log::Write(LogLevel level, const std::string& text) {
  if (!state->quiet) {
    const char* mark = level == LogLevel::Error ? "error: " : level == LogLevel::Warning ? "warning: " : "";
    std::fprintf(level == LogLevel::Information ? stdout : stderr, "%s%s\n", mark, text.c_str());
  }
  state->written.Raise(level, text);
}

Event<LogLevel, const std::string&>& Log::Written() {
  return state->written;
}
void Log::SetQuiet(bool quiet) {
  state->quiet = quiet;
}

std::string CaughtErrorText() {
  try {
    // Throws the current error again to sort it by type; with none being caught, this would end
    // the program.
    throw;
  } catch (const std::exception& error) {
    return error.what();
  } catch (...) {
    return "an error of an unknown kind";
  }
}

}  // namespace Engine
