/*
 * Answers the profile's question for the time from the shared ServerClock.
 */
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"

namespace Game {

Engine::DateTime PlayerProfileComponent::GetServerTime() const {
  return ServerClock::GetServerTime();
}

}  // namespace Game
