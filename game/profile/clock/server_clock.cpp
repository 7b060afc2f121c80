/*
 * Stores one time for the whole game and hands it out, as it is or in milliseconds, until
 * SkipServerTime replaces it.
 */
#include "game/profile/clock/server_clock.h"

#include "engine/base/game_static.h"

namespace Game {

static Engine::GameStatic<Engine::DateTime> serverTime;

Engine::DateTime ServerClock::GetServerTime() {
  return *serverTime;
}

double ServerClock::GetServerTimestamp() {
  return std::chrono::duration<double, std::milli>(*serverTime - Engine::DateOf(1970, 1, 1)).count();
}

void ServerClock::SkipServerTime(Engine::DateTime time) {
  *serverTime = time;
}

}  // namespace Game
