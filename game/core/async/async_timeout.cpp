/*
 * Yields a time limit as a span or a number, subject to one switch that all instances share.
 */
#include "game/core/async/async_timeout.h"

#include "engine/base/game_static.h"
#include "engine/base/log.h"

namespace Game {

struct TimeoutSetting {
  bool isEnabled = true;
};
static Engine::GameStatic<TimeoutSetting> setting;

// Reads the switch at each call, so that a change also reaches existing instances.
Engine::TimeSpan AsyncTimeout::TimeSpan() const {
  return TimeoutEnabled() ? timeSpan_ : std::chrono::milliseconds(-1);
}

AsyncTimeout::operator int() const {
  // Goes through TimeSpan(), so it is -1 when switched off.
  return Engine::RoundToInteger(std::chrono::duration<double, std::milli>(TimeSpan()).count());
}

bool AsyncTimeout::TimeoutEnabled() {
  return setting->isEnabled;
}
void AsyncTimeout::SetTimeoutEnabled(bool enabled) {
  Engine::Log::Information("{0} timeout for application", enabled ? "Enable" : "Disable");
  setting->isEnabled = enabled;
}

}  // namespace Game
